/*
 * Shows the gallery's maps beside a drawer of links to other screens and below a strip of the open
 * tabs. The categories, cards and viewer work through useMaps as on the other map screen, but with
 * the longer descriptions. Whether the drawer is open follows from the width of the pane and the
 * split screen until the user decides it. Links and tabs both go through openScreen, while closing
 * a tab or going back is left to the callbacks in the props.
 */
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import BibleIcon from '@mui/icons-material/AutoStories';
import CloseIcon from '@mui/icons-material/Close';
import DebatesIcon from '@mui/icons-material/Forum';
import HomeIcon from '@mui/icons-material/Home';
import LibraryIcon from '@mui/icons-material/LocalLibrary';
import MapIcon from '@mui/icons-material/Map';
import MenuIcon from '@mui/icons-material/Menu';
import SermonIcon from '@mui/icons-material/RecordVoiceOver';
import SearchIcon from '@mui/icons-material/Search';
import TimelineIcon from '@mui/icons-material/Timeline';
import LanguagesIcon from '@mui/icons-material/Translate';
import VerseIcon from '@mui/icons-material/Verified';
import { Button, IconButton } from '@mui/material';
import { useRef, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { usePaneWidth } from '@/kit/paneWidth';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useOpenTabs } from '@/kit/screenProps';
import { GALLERY_MAP_CATEGORIES } from './bibleMaps';
import { CategoryBar, MapCards } from './MapCards';
import styles from './MapsGalleryScreen.module.css';
import { MapViewer } from './MapViewer';
import { useMaps } from './useMaps';

/**
 * The label is what the user reads, the key is what openScreen gets, and the two can differ:
 * 'Timeline' opens 'APOLOGETICS'. The keys are plain strings here and are cast in go, so a new one
 * must be spelt exactly as its ModuleKey.
 */
const galleryNavItems = [
  { icon: SearchIcon, label: 'Search', key: 'SEARCH' },
  { icon: DebatesIcon, label: 'Debates', key: 'DEBATES' },
  { icon: TimelineIcon, label: 'Timeline', key: 'APOLOGETICS' },
  { icon: BibleIcon, label: 'Bible', key: 'BIBLE TEXTS' },
  { icon: LibraryIcon, label: 'Library', key: 'LIBRARY' },
  { icon: LanguagesIcon, label: 'Original Languages', key: 'ORIGINAL LANGUAGES' },
  { icon: SermonIcon, label: 'Sermon Creator', key: 'SERMON CREATOR' },
  { icon: VerseIcon, label: 'Darezov & Uvure', key: 'CHAPTER_AND_VERSE' },
];

/** In less, the drawer lies over the maps, and is closed at first. */
const ROOM_FOR_DRAWER = 640;

/**
 * With Partial the screen can also be shown without any props. The callbacks may then be
 * undefined, which is why onCloseTab is called with a question mark.
 */
type Props = Partial<ScreenProps<'MAPS GALLERY'>>;

/** The Bible maps in a frame of their own, with a way to other screens. */
export default function MapsGalleryScreen(props: Props) {
  const { inSplitScreen = false, currentModule, onBack, onCloseTab } = props;
  // One key may occur several times, so the list items add the index to their React key. A tab is
  // marked as current by its key alone, so all the tabs of the current module get the mark.
  const openTabs = useOpenTabs();
  const screen = useRef<HTMLDivElement>(null);
  // The pane is measured, not the window, since in a split screen the two differ.
  const width = usePaneWidth(screen);
  // A width of 0 does not count as narrow. 639 is narrow, 640 is not.
  const isNarrow = width > 0 && width < ROOM_FOR_DRAWER;
  // Undefined until the user presses the menu button or the backdrop. From then on the choice
  // holds while the screen is mounted, even if the pane changes its width.
  const [asked, setOpen] = useState<boolean>();
  // It must be ?? and not ||, or a drawer that the user closed, with asked at false, would open
  // again in a wide pane. Without a choice, a pane of 500 starts closed and one of 1000 starts
  // open, unless it is in a split screen. The backdrop needs a narrow pane as well, so a drawer
  // opened in a wide split pane has none.
  const isOpen = asked ?? !(inSplitScreen || isNarrow);
  // The drawer and the chosen category are separate states, so opening or closing the one leaves
  // the other as it was.
  const { category, setCategoryId, openMap, viewer } = useMaps(GALLERY_MAP_CATEGORIES);
  // Shared by the drawer and the tab strip, whose keys are both cast here to the type that
  // openScreen takes.
  const go = (key: string) => openScreen(key as ModuleKey);

  return (
    <div ref={screen} className={styles.screen} data-narrow={isNarrow}>
      {isOpen && isNarrow && (
        <div className={styles.backdrop} aria-hidden onClick={() => setOpen(false)} />
      )}
      {isOpen && (
        <nav className={styles.drawer} aria-label="Screens">
          <button type="button" className={`${styles.product} qm-noinvert`} onClick={onBack}>
            <strong>Quillmeridian</strong>
            <span>Restoration Movement research</span>
          </button>
          <ul>
            {galleryNavItems.map(({ icon: Icon, label, key }) => (
              <li key={key}>
                <button type="button" onClick={() => go(key)}>
                  <Icon /> {label}
                </button>
              </li>
            ))}
          </ul>
          <Button fullWidth variant="outlined" startIcon={<HomeIcon />} onClick={onBack}>
            Back to Home
          </Button>
        </nav>
      )}
      <div className={styles.main} {...{ [marks.headerFixed]: '' }}>
        {openTabs.length > 0 && (
          <ul className={styles.tabs} aria-label="Open tabs">
            {openTabs.map((key, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: one screen may have several tabs.
              <li key={`${key} ${index}`} data-current={key === currentModule}>
                <button type="button" onClick={() => go(key)}>
                  {key}
                </button>
                <IconButton
                  size="small"
                  aria-label={`Close ${key}`}
                  onClick={() => onCloseTab?.(key as ModuleKey)}
                >
                  <CloseIcon fontSize="inherit" />
                </IconButton>
              </li>
            ))}
          </ul>
        )}
        <ScreenHead
          back={
            <>
              <IconButton
                aria-label={isOpen ? 'Close the drawer' : 'Open the drawer'}
                onClick={() => setOpen(!isOpen)}
              >
                <MenuIcon />
              </IconButton>
              <MapIcon className={styles.glyph} />
            </>
          }
          title="Bible Maps"
        >
          <CategoryBar
            categories={GALLERY_MAP_CATEGORIES}
            chosen={category}
            chosenClass="qm-noinvert"
            onChoose={setCategoryId}
          />
        </ScreenHead>
        <div className={styles.page}>
          <MapCards category={category} separator="" onOpen={openMap} />
        </div>
      </div>
      <MapViewer {...viewer} accent="#8B4513" />
    </div>
  );
}
