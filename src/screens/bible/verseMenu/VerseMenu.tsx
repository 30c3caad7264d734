/*
 * Builds the menu for one verse from what the reader shows, which screens can be opened and what
 * the library holds. It is placed by the verse's position in the window, above or below it. Most
 * entries pass their action through one helper that closes the menu first, and the actions then go
 * to the reader, to another screen or to a store. The library entry looks up its count by itself,
 * so the rest of the menu does not wait for it.
 */
import { marks } from '@contract/marks';
import { oneLine } from '@core/text/oneLine';
import { plural } from '@core/text/plural';
import Divider from '@mui/material/Divider';
import Menu from '@mui/material/Menu';
import MenuItem, { type MenuItemProps } from '@mui/material/MenuItem';
import { useEffect, useMemo } from 'react';
import { flushSync } from 'react-dom';
import { useContentStatus } from '@/kit/ContentGate';
import { closeThen } from '@/kit/closeThen';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useSettled } from '@/kit/useSettled';
import type { VerseText } from '@/scripture/bibleService';
import { originalReader, READERS } from '@/scripture/navigation';
import { refHeading, refLabel } from '@/scripture/verseRef';
import { booksForVerse, VERSE_INDEX } from '@/shared/library/libraryVerseIndex';
import { isPhoneApp } from '@/store/platform';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { countVersePoints } from '@/store/versePoints';
import { failedTo } from '@/utils/errorReports';
import { MarginNoteEditor } from '../marginNotes/VerseMarginNotes';
import { useReader } from '../reader';
import type { Deletable } from '../selection/FloatingCards';
import { VerseNoteWindows } from '../verseNotes/NoteClip';
import { closestRow } from '../verses/elements';
import { shownText } from '../verses/tokens';
import { addToMemory } from './addToMemory';
import { SermonEntry } from './SermonEntry';
import styles from './VerseMenu.module.css';

/**
 * What the menu was opened on; the parent keeps it and mounts the menu only while it is open, as
 * the menu has no closed state of its own.
 */
export interface VerseMenuTarget {
  verse: VerseText;
  /** The verse's words, which the menu leaves in sight. */
  anchor: HTMLElement;
  /** Where the pointer was, from the window's left edge. */
  x: number;
  /** What can't be clicked: a highlight that leaves no word of the verse free, or all for the keyboard. */
  deletables: Deletable[];
}

/** With less room below the verse, the menu stands above it if there is more. */
const ROOM_PX = 440;

const PAPER = {
  className: styles.paper,
  [marks.overlay]: 'bible-menu',
  [marks.noAutolink]: '1',
};

/** All that can be done with one verse. */
export default function VerseMenu(props: VerseMenuTarget & Closing) {
  const { verse, anchor, x, deletables, onClose } = props;
  const reader = useReader();
  const { reference, version, layers, verseNotes, marginNotes, points, actions } = reader;
  // The verse of the menu replaces the one in the reader's reference, which may be null or another
  // verse.
  const place = { ...reference, verse: verse.num };
  // The plain words go to sheets, notes, memory and the assistant. The sermon entry gets
  // verse.text instead, since it needs the markup.
  const text = oneLine(shownText(verse.text));
  const { top, bottom } = anchor.getBoundingClientRect();
  const roomBelow = innerHeight - bottom;
  // In a window 800 px high, a verse from 460 to 500 leaves 300 below and 460 above, so the menu
  // opens upwards. A verse from 200 to 240 in a window of 500 leaves 260 below and only 200 above,
  // so it opens downwards although the room is short.
  const opensUp = roomBelow < ROOM_PX && top > roomBelow;
  const wordReader = originalReader(reference.book);

  // Zero or undefined, with the layer off or no debates on this verse, leaves the entry out.
  const debates = layers.debates ? reader.debates.ofChapter[verse.num]?.length : 0;
  const filled = countVersePoints(reference.book, reference.chapter, verse.num);

  // So that the editor of a note is there as soon as it is chosen.
  useEffect(() => {
    MarginNoteEditor.preload();
    VerseNoteWindows.preload();
  }, []);

  // Every path ends in edit; what differs is how the place for the note is brought into view
  // first, by a dialog on the phone or by the margin layer elsewhere. A margin layer that is
  // already on needs neither.
  function addMarginNote(): void {
    // The telephone has no margin.
    if (isPhoneApp()) marginNotes.openDialog({ name: 'notes', verse: verse.num });
    else if (!layers.margins) {
      actions.showLayer('margins');
      // The text wraps again, and would take the verse out of a low window.
      actions.showPassage(reference, verse.num);
    }
    marginNotes.edit(verse.num);
  }

  // Opens the points of this verse and clicks the first one still empty, so that the user can fill
  // it in at once. If none is empty, nothing is clicked. The entry is disabled while the layer of
  // points is on, so the toggle is not used then.
  function showPoints(): void {
    // The points must be in the page before the next line looks for them; an ordinary state update
    // could render only after the query had run.
    flushSync(() => points.toggleVerse(verse.num));
    closestRow(anchor)?.querySelector<HTMLElement>('[data-point]:empty')?.click();
  }

  // Wraps an action as the props of an entry, so that no entry has to close the menu itself.
  // Spread it onto a MenuItem; an onClick written after it would replace the closing too.
  const entry = (act: () => void): MenuItemProps => ({ onClick: () => closeThen(onClose, act) });

  return (
    <Menu
      open
      onClose={onClose}
      className={styles.layer}
      data-testid="verse-menu"
      anchorReference="anchorPosition"
      anchorPosition={{ top: opensUp ? top : bottom, left: x }}
      transformOrigin={{ vertical: opensUp ? 'bottom' : 'top', horizontal: 'left' }}
      slotProps={{
        paper: PAPER,
        // Who scrolls on reads on.
        backdrop: { onWheel: onClose },
      }}
    >
      <li role="presentation" className={styles.head}>
        {refHeading(place)}
      </li>
      <MenuItem {...entry(() => actions.openVerseStudy(verse.num, 'all'))}>
        Verse Study — cross-references &amp; commentaries
      </MenuItem>
      {canOpenScreen('STUDY SHEETS') && (
        <MenuItem
          data-testid="verse-add-sheet"
          data-tour="verse-add-sheet"
          {...entry(() =>
            requestAddToSheet({
              kind: 'verse',
              ref: refLabel(place),
              ...place,
              translation: version,
              text,
            }),
          )}
        >
          Add to a study sheet
        </MenuItem>
      )}
      {canOpenScreen(wordReader) && (
        <MenuItem {...entry(() => openScreen(wordReader, place, 'beside'))}>
          {`Word by word — ${wordReader === READERS.hebrew ? 'Hebrew' : 'Greek'}`}
        </MenuItem>
      )}
      <MenuItem {...entry(() => actions.askAssistant({ reference: refLabel(place), text }))}>
        Ask ZA Riv about this verse
      </MenuItem>
      <LibraryEntry
        reference={refLabel(place)}
        {...entry(() => actions.openVerseStudy(verse.num, 'library'))}
      />
      {!!debates && (
        <MenuItem {...entry(() => actions.openVerseStudy(verse.num, 'all'))}>
          Debates — {debates}
        </MenuItem>
      )}
      <Divider component="li" />
      <MenuItem data-testid="verse-add-margin-note" {...entry(addMarginNote)}>
        Add a margin note
      </MenuItem>
      {canOpenScreen('NOTES') && (
        <MenuItem
          data-testid="verse-add-to-note"
          {...entry(() => void verseNotes.startVerseNote({ verse: verse.num, text }, anchor))}
        >
          Add verse to note
        </MenuItem>
      )}
      <MenuItem
        data-testid="verse-add-memory"
        {...entry(() => addToMemory([{ ref: refLabel(place), text, version }]))}
      >
        Add to memory
      </MenuItem>
      {/* With their layer on, the points of every verse are on view. */}
      <MenuItem disabled={layers.points} {...entry(showPoints)}>
        20 Points{filled > 0 && ` — ${filled} filled`}
      </MenuItem>
      {deletables.map(({ label, remove }) => (
        <MenuItem key={label} className={styles.delete} {...entry(remove)}>
          Delete {label}
        </MenuItem>
      ))}
      {canOpenScreen('SERMON CREATOR') && <Divider component="li" />}
      {canOpenScreen('SERMON CREATOR') && (
        <SermonEntry
          reference={refHeading(place)}
          text={verse.text}
          onStart={(startOn) => closeThen(onClose, () => openScreen('SERMON CREATOR', { startOn }))}
        />
      )}
    </Menu>
  );
}

interface Closing {
  onClose(): void;
}

/** How often the library's books cite the verse. */
function LibraryEntry({ reference, ...props }: { reference: string } & MenuItemProps) {
  // A text from here takes the place of the whole label, whatever the lookup finds.
  const missing = useContentStatus()(VERSE_INDEX);
  // The memo keeps one promise for each reference. Without it, every render would begin a new
  // lookup and hand useSettled another promise.
  const books = useSettled(
    useMemo(
      () => booksForVerse(reference).catch(failedTo('find the books that cite the verse', [])),
      [reference],
    ),
  );
  // Undefined until the lookup has settled, and 0 for an empty list; both leave the entry
  // disabled. Only the label tells them apart, with "checking…" for the first and "none found" for
  // the second.
  const passages = books?.reduce((total, { count }) => total + count, 0);
  // Books with counts of 2 and 3 give 5 passages in 2 books.
  const found = passages
    ? `${plural(passages, 'passage')} in ${plural(books?.length ?? 0, 'book')}`
    : 'none found';
  return (
    <MenuItem disabled={!passages} {...props}>
      {missing ?? `In the library — ${books ? found : 'checking…'}`}
    </MenuItem>
  );
}
