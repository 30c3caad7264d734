/*
 * Draws the bar at the top of the window: menu button, home, logo, search and shortcuts to
 * screens. Buttons that lead to a screen go through the sidebar's closeAndRun, which is handed the
 * navigation as a callback. Search, the tabs button and the shortcuts depend on canOpenModule, so
 * a module that can't be opened gets no button here. The header's element is also passed to
 * publishHeight's callback under the name --qm-header-h.
 */
import { emit } from '@contract/events';
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import TabsIcon from '@mui/icons-material/FilterNone';
import HomeIcon from '@mui/icons-material/Home';
import MenuIcon from '@mui/icons-material/Menu';
import type { ReactElement } from 'react';
import { HEADER_BUTTONS } from '../menus';
import { canOpenModule } from '../moduleRegistry';
import type { Navigation } from '../navigation/navigation';
import styles from './AppHeader.module.css';
import logo from './logo.svg?inline';
import { publishHeight } from './publishHeight';
import { TopSearch } from './TopSearch';
import type { Sidebar } from './useSidebar';

interface Props {
  current: ModuleKey | null;
  navigation: Navigation;
  sidebar: Sidebar;
  isPhone: boolean;
  onLibrarySearch: (text: string) => void;
}

/**
 * Made once, outside the component: a new ref function at each render would make React detach and
 * attach it every time.
 */
const measure = publishHeight('--qm-header-h');

export function AppHeader({ current, navigation, sidebar, isPhone, onLibrarySearch }: Props) {
  // The reason tells navigation which control was used, the button or the logo.
  const goHome = (reason: string) => sidebar.closeAndRun(() => navigation.goHome(reason));
  const show = (key: ModuleKey) => sidebar.closeAndRun(() => navigation.showModule(key));

  // With no current screen, the library is shown first. The event waits for a later task, so it
  // goes out after showModule has returned.
  function openTabs() {
    if (!current) navigation.showModule('LIBRARY');
    setTimeout(() => emit('qm-open-tabs'));
  }

  return (
    <header ref={measure} className={`qm-app-header ${styles.header}`}>
      <MenuButton {...sidebar} />
      {current && (
        <HeaderButton name="Home" onClick={() => goHome('header-home-button')}>
          <HomeIcon />
        </HeaderButton>
      )}
      <button type="button" className={styles.logo} onClick={() => goHome('header-logo')}>
        <img src={logo} alt="Quillmeridian" width="241" height="44" />
      </button>
      {canOpenModule('SEARCH') && (
        <TopSearch isOnCall={isPhone} onCall={sidebar.onClose} onLibrarySearch={onLibrarySearch} />
      )}
      <div className={styles.end}>
        <div id="qm-header-draw" {...{ [marks.headerDraw]: '' }} className={styles.slot} />
        {sidebar.narrow && (current || canOpenModule('LIBRARY')) && (
          <HeaderButton name="Open tabs" onClick={() => sidebar.closeAndRun(openTabs)}>
            <TabsIcon fontSize="small" />
          </HeaderButton>
        )}
        {HEADER_BUTTONS.filter(({ key }) => canOpenModule(key)).map(({ key, label, icon }) => (
          <HeaderButton key={key} name={label} onClick={() => show(key)}>
            {icon}
          </HeaderButton>
        ))}
      </div>
    </header>
  );
}

/**
 * A narrow window has a drawer to open and close, a wide one a rail to expand and collapse. The
 * name says what the next click will do.
 */
function MenuButton({ narrow, open, rail, onToggleDrawer, onToggleRail }: Sidebar) {
  const drawerName = open ? 'Close menu' : 'Open menu';
  const railName = rail ? 'Expand sidebar' : 'Collapse sidebar';
  return (
    <HeaderButton
      name={narrow ? drawerName : railName}
      onClick={narrow ? onToggleDrawer : onToggleRail}
    >
      <MenuIcon />
    </HeaderButton>
  );
}

/**
 * The icon has no text, so name serves as both tooltip and accessible label. The rest, onClick and
 * the icon as children, is spread onto the button.
 */
function HeaderButton(props: { name: string; onClick: () => void; children: ReactElement }) {
  const { name, ...button } = props;
  return (
    <button type="button" title={name} aria-label={name} className={styles.button} {...button} />
  );
}
