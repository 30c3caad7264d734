/*
 * Draws the toolbar above the text and holds the one piece of state that says which menu is open
 * and at which button. A button that opens a menu only sets that state; the menus below the
 * toolbar read it and clear or replace it through the same setter. The other buttons act on the
 * reader at once, and what the toolbar shows comes from the reader's state on each render.
 */
import { marks } from '@contract/marks';
import { shortBookName } from '@core/bible/books';
import { getVersionInfo } from '@core/bible/versions';
import DropIcon from '@mui/icons-material/ArrowDropDown';
import BackIcon from '@mui/icons-material/ChevronLeft';
import ForwardIcon from '@mui/icons-material/ChevronRight';
import BookIcon from '@mui/icons-material/MenuBook';
import MoreIcon from '@mui/icons-material/MoreHoriz';
import ToolsIcon from '@mui/icons-material/Tune';
import { type MouseEvent, useState } from 'react';
import { onDemand } from '@/kit/onDemand';
import { paneWidthClass } from '@/kit/paneWidth';
import { refHeading, refLabel } from '@/scripture/verseRef';
import { textBasis } from '../model/textBasis';
import { layersOnCount } from '../model/useLayers';
import { useReader } from '../reader';
import { SearchField } from '../search/SearchField';
import { ChapterNoteClip } from '../verseNotes/NoteClip';
import styles from './Header.module.css';
import type { MenuName, OpenMenu } from './Menus';

/** Loaded beside the first chapter, which does not wait for it. */
const Menus = onDemand(() => import('./Menus'));

/**
 * From this pane width on, the book's name is written in full.
 */
const FULL_NAME_FROM_PX = 560;

export function Header() {
  const { reference, version, view, layers, paneWidth, actions } = useReader();
  const [menu, setMenu] = useState<OpenMenu>();
  // Props for a button that opens a menu. A button counts as expanded only while its own menu is
  // the open one, so none does when a menu that has no button here, such as 'print', has taken the
  // place of another.
  const opens = (name: MenuName) => ({
    'aria-haspopup': true,
    'aria-expanded': menu?.name === name,
    // A click often lands on an icon or a label inside the button. The handler takes
    // currentTarget, the button itself, so that the menu lines up with the whole button.
    onClick: ({ currentTarget }: MouseEvent<HTMLElement>) =>
      setMenu({ name, anchor: currentTarget }),
  });

  const layout = paneWidthClass(paneWidth);
  // A width of 0 or less keeps the full name, so the short one appears only for a real narrow
  // pane: 559 shortens it, 560 does not.
  const book =
    paneWidth > 0 && paneWidth < FULL_NAME_FROM_PX ? shortBookName(reference.book) : reference.book;
  const { label, name } = getVersionInfo(version);
  // False while the basis layer is off; the button's title then holds the version's name alone.
  const basis = layers.basis && textBasis(version, reference.book);
  // Shown as the badge and spoken in the title: with 3 layers on, the button is called "Study
  // tools (3 on)". With none, both the count and the badge are left out.
  const layersOn = layersOnCount(layers);

  return (
    <>
      <header
        className={`${styles.header} qm-module-toolbar`}
        data-testid="bible-header"
        data-pane-layout={layout}
        {...{ [marks.moduleHeader]: '' }}
      >
        <button
          type="button"
          className={styles.reference}
          data-testid="bible-ref-button"
          title="Choose a book and chapter"
          aria-label={`${refLabel(reference)}, choose a book and chapter`}
          {...opens('books')}
        >
          <span className={`${styles.square} ${styles.wideOnly}`}>
            <BookIcon fontSize="inherit" />
          </span>
          <span className={styles.label}>{refHeading({ ...reference, book })}</span>
          <DropIcon className={styles.wideOnly} fontSize="small" />
        </button>
        <ChapterNoteClip />
        <button
          type="button"
          {...titled('Previous chapter')}
          onClick={() => actions.stepChapter(-1)}
        >
          <BackIcon fontSize="small" />
        </button>
        <button type="button" {...titled('Next chapter')} onClick={() => actions.stepChapter(1)}>
          <ForwardIcon fontSize="small" />
        </button>
        {view === 'single' && (
          <button
            type="button"
            className={styles.version}
            data-testid="bible-version"
            title={basis ? `${name} · ${basis}` : name}
            aria-label={`${label} (${name}), change version`}
            {...opens('version')}
          >
            <span className={styles.label}>{label}</span>
            <DropIcon fontSize="small" />
          </button>
        )}
        <SearchField layout={layout} />
        <button
          type="button"
          className={styles.tools}
          data-testid="bible-study-tools"
          {...titled(layersOn > 0 ? `Study tools (${layersOn} on)` : 'Study tools')}
          {...opens('tools')}
        >
          <span className={styles.toolsLabel}>
            <ToolsIcon fontSize="small" /> <span className={styles.wideOnly}>Study tools</span>
          </span>
          {layersOn > 0 && (
            <span className={styles.badge} data-testid="bible-study-badge" data-count={layersOn} />
          )}
          <DropIcon className={styles.wideOnly} fontSize="small" />
        </button>
        <button
          type="button"
          data-testid="bible-more"
          aria-keyshortcuts="Control+P"
          {...titled('More')}
          {...opens('more')}
        >
          <MoreIcon fontSize="small" />
        </button>
      </header>
      <Menus menu={menu} onChange={setMenu} />
    </>
  );
}

/**
 * Gives a button the same words as tooltip and as accessible name, since an icon alone has no text
 * to read out. Where the button also has visible text, the label replaces it for screen readers.
 */
function titled(title: string) {
  return { title, 'aria-label': title };
}
