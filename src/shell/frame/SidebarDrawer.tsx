/*
 * Renders the module navigation as a drawer in a narrow window, and as a rail or an expanded
 * column in a wider one. The parent owns the open and rail states and passes them in; clicks here
 * change nothing themselves but report through the callbacks. While the drawer is open, a hook
 * moves the focus to the current item, listens for Escape and hands the focus back at the end.
 */
import { marks } from '@contract/marks';
import CollapseIcon from '@mui/icons-material/ChevronLeft';
import ExpandIcon from '@mui/icons-material/ChevronRight';
import { useEffect, useEffectEvent, useRef } from 'react';
import { bringIntoView } from '@/kit/bringIntoView';
import { isDesktopHost } from '@/store/platform';
import type { MenuItem, SidebarSection } from '../menus';
import { SidebarButton } from './SidebarButton';
import styles from './SidebarDrawer.module.css';
import { UpdateCheckButton } from './UpdateCheckButton';
import type { Sidebar } from './useSidebar';

interface Props extends Sidebar {
  sections: SidebarSection[];
  activeKey: string | null;
  onPick: (entry: MenuItem) => void;
}

export function SidebarDrawer(props: Props) {
  const { sections, activeKey, onPick, narrow, open, onClose, onToggleRail } = props;
  // A narrow window overrides the rail setting, so the drawer keeps its headings and labels even
  // when `props.rail` is true.
  const rail = props.rail && !narrow;
  const form = narrow ? 'drawer' : rail ? 'rail' : 'expanded';
  // Widening the window while the drawer is open also turns this condition false, so the key
  // listener goes and the focus returns just as on closing.
  const surface = useDrawerFocus(narrow && open, onClose);

  return (
    <>
      {narrow && open && <div aria-hidden className={styles.backdrop} onClick={onClose} />}
      <nav
        ref={surface}
        aria-label="Modules"
        {...{ [marks.sidebar]: form }}
        className={`${styles.sidebar} ${styles[form]}`}
        inert={narrow && !open}
      >
        {sections.map(({ title, modules }) => (
          // biome-ignore lint/a11y/useSemanticElements: a fieldset is for the fields of a form.
          <div key={title} role="group" aria-label={title} className={styles.group}>
            {!rail && <h2>{title}</h2>}
            {modules.map((entry) => (
              <SidebarButton
                key={entry.key}
                {...{ [marks.sidebarItem]: entry.key }}
                label={entry.label}
                icon={entry.icon}
                rail={rail}
                aria-current={entry.key === activeKey ? 'page' : undefined}
                onClick={() => onPick(entry)}
              />
            ))}
          </div>
        ))}
        <div className={styles.foot}>
          {isDesktopHost() && <UpdateCheckButton key={form} rail={rail} />}
          {!narrow && (
            <SidebarButton
              data-testid="sidebar-toggle"
              label={rail ? 'Expand sidebar' : 'Collapse sidebar'}
              icon={rail ? <ExpandIcon /> : <CollapseIcon />}
              rail={rail}
              aria-expanded={!rail}
              onClick={onToggleRail}
            />
          )}
        </div>
      </nav>
    </>
  );
}

/** An open drawer takes the keyboard, closes on Escape, and gives the keyboard back. */
function useDrawerFocus(isOpen: boolean, onClose: () => void) {
  const surface = useRef<HTMLElement>(null);
  // The effect event calls the latest `onClose`, which lets the effect depend on `isOpen` alone.
  // With `onClose` as a dependency, a new callback from the parent would run the effect again and
  // pull the focus back to the current item.
  const onKey = useEffectEvent(({ key }: KeyboardEvent) => key === 'Escape' && onClose());

  useEffect(() => {
    if (!isOpen) return;
    // This has to be read before `focusCurrent` moves the focus, or the drawer's own item would be
    // remembered as the opener.
    const opener = document.activeElement as HTMLElement | null;
    const closeOnEscape = (event: KeyboardEvent) => void onKey(event);
    if (surface.current) focusCurrent(surface.current);
    document.addEventListener('keydown', closeOnEscape);
    return () => {
      document.removeEventListener('keydown', closeOnEscape);
      opener?.focus({ preventScroll: true });
    };
  }, [isOpen]);

  return surface;
}

/** The item of the current screen, or else the first, wherever the drawer was scrolled to. */
function focusCurrent(drawer: HTMLElement): void {
  // When no entry matches `activeKey`, no button carries `aria-current`, and the first button in
  // document order is taken.
  const item =
    drawer.querySelector<HTMLElement>('[aria-current]') ?? drawer.querySelector('button');
  if (!item) return;
  // The browser's own scrolling on focus is switched off, so that `bringIntoView` alone decides
  // how far the drawer moves.
  item.focus({ preventScroll: true });
  bringIntoView(drawer, item, 'nearest');
}
