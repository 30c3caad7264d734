/*
 * Draws the margin beside one verse: its notes, the buttons for adding one, and a handle that sets
 * the margin's width. A press on a note either unfolds it or opens it for editing, through the
 * reader's shared margin-note state. During a drag the width lives in a style variable on the page
 * and reaches that state once, at the end.
 */
import { type CSSProperties, type PointerEvent, useRef, useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import type { VerseText } from '@/scripture/bibleService';
import { getMarginNotes, type MarginNote, updateMarginNote } from '@/store/notes/marginNotes';
import { isDesktopApp } from '@/store/platform';
import { useReader } from '../reader';
import styles from './marginNotes.module.css';
import { NoteBlock, NoteBody } from './NoteBody';
import { ScanPicture } from './scan/ScanPicture';
import { deleteScanImage } from './scan/scanImages';
import { MARGIN_WIDTHS } from './useMarginNotes';
import { MarginNoteEditor, VerseMarginNotes } from './VerseMarginNotes';

/** The user's notes to the right of a verse. */
export function MarginNotesColumn({ verse: { num } }: { verse: VerseText }) {
  const { marginNotes } = useReader();
  // Handed to the stylesheet as a variable, and also decides whether the column is marked as
  // noted; a draft at this verse marks it even at a count of 0.
  const count = marginNotes.byVerse.get(num)?.length ?? 0;
  return (
    <aside
      className={styles.column}
      style={{ '--notes': count } as CSSProperties}
      data-noted={count > 0 || marginNotes.draft?.verse === num ? '' : undefined}
      aria-label={`Notes on verse ${num}`}
      onPointerEnter={MarginNoteEditor.preload}
      onFocus={MarginNoteEditor.preload}
    >
      <div
        aria-hidden
        className={styles.handle}
        title="Drag to resize the margin"
        onPointerDown={(event) => dragWidth(event, marginNotes)}
      />
      <VerseMarginNotes
        verse={num}
        compact
        drawNote={(note, edit) => <ColumnNote key={note.id} note={note} onEdit={edit} />}
      >
        <div className={styles.adding}>
          <button type="button" data-testid="mn-add-inline" onClick={() => marginNotes.edit(num)}>
            + note
          </button>
          {isDesktopApp() && (
            <button
              type="button"
              data-testid="mn-scan-inline"
              title="Scan a handwritten note from a photo"
              onClick={() => marginNotes.openDialog({ name: 'scan', verse: num })}
            >
              + scan
            </button>
          )}
        </div>
      </VerseMarginNotes>
    </aside>
  );
}

/**
 * Both the click on the block and the Enter key in its text lead to press, so the two unfold a
 * long note in the same way.
 */
function ColumnNote({ note, onEdit }: { note: MarginNote; onEdit(): void }) {
  const { reference, marginNotes } = useReader();
  const { book, chapter } = reference;
  const { verse, image } = note;
  const text = useRef<HTMLDivElement>(null);
  const [isWhole, setWhole] = useState(false);

  /** A note that has been cut short is first shown whole. */
  function press(): void {
    // Content taller than its box means the fold hides something. With 180 in a box of 96 the
    // first press unfolds and the second edits; with 60 in 60 the first press edits. Without an
    // element both are 0, which also edits.
    const { scrollHeight = 0, clientHeight = 0 } = text.current ?? {};
    if (isWhole || scrollHeight <= clientHeight) onEdit();
    else setWhole(true);
  }

  async function removeScan(path: string): Promise<void> {
    // A refusal ends here, with the picture and the note both untouched.
    if (!(await askToConfirm('Remove scan', 'Remove this scan? The note text is kept.'))) return;
    await deleteScanImage(path);
    // The text may have been written on meanwhile.
    const { text } = getMarginNotes(book, chapter, verse).find(({ id }) => id === note.id) ?? note;
    // The path is replaced only after the picture's deletion has been awaited, together with the
    // text just read again: the one from the last render could undo newer words.
    updateMarginNote(book, chapter, note.id, text, '');
  }

  return (
    <NoteBlock onEdit={press}>
      <b>v{verse}</b>
      {image && (
        <div className={styles.scan}>
          <button
            type="button"
            aria-label="Show the scan large"
            onClick={() => marginNotes.openDialog({ name: 'picture', path: image })}
          >
            <ScanPicture path={image} alt={`Scanned margin note for verse ${verse}`} />
          </button>
          <button
            type="button"
            className="qm-scan-del"
            title="Remove this scan"
            aria-label="Remove this scan"
            onClick={() => removeScan(image)}
          >
            ×
          </button>
        </div>
      )}
      <div ref={text} className={isWhole ? undefined : styles.folded}>
        <NoteBody note={note} onEdit={press} />
      </div>
    </NoteBlock>
  );
}

/**
 * Derived from the reader's own type, so the drag follows any change to these two members.
 */
type Width = Pick<ReturnType<typeof useReader>['marginNotes'], 'width' | 'setWidth'>;

/** The page follows a style variable meanwhile: no verse is drawn again until the drag ends. */
function dragWidth(event: PointerEvent<HTMLElement>, { width, setWidth }: Width): void {
  const { currentTarget: handle, pointerId, clientX: start } = event;
  const page = handle.closest<HTMLElement>('[data-margin-width]');
  // Without a marked ancestor there is nothing to carry the variable, so no drag begins.
  if (!page) return;
  event.preventDefault();
  // The handle keeps receiving the moves when the pointer leaves its narrow strip, and losing the
  // capture later marks the end of the drag.
  handle.setPointerCapture(pointerId);
  // Starts at the present width, so a press without a move hands back the same value.
  let dragged = width;

  handle.onpointermove = ({ clientX }) => {
    const { min, max } = MARGIN_WIDTHS;
    // The margin is on the right, so moving left widens it: at width 240, from 900 to 860, it is
    // 240 + 900 - 860 = 280, then held between min and max. Counting from the start of the drag
    // keeps rounding from adding up.
    dragged = Math.min(max, Math.max(min, Math.round(width + start - clientX)));
    page.style.setProperty('--margin-width', `${dragged}px`);
  };
  handle.onlostpointercapture = () => {
    // Both handlers are taken off first, so moves after the drag no longer change the page.
    handle.onpointermove = null;
    handle.onlostpointercapture = null;
    setWidth(dragged);
  };
}
