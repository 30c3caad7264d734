/*
 * Shows a verse's margin notes and its points together in the body of a dialog. The list itself,
 * with the editor in place of a note being edited, comes from VerseMarginNotes; here it is told
 * how to draw a note and what button to offer for a new one.
 */
import Button from '@mui/material/Button';
import { VersePointsRows } from '../points/VersePointsRows';
import { useReader } from '../reader';
import styles from './marginNotes.module.css';
import { NoteBlock, NoteBody } from './NoteBody';
import { VerseMarginNotes } from './VerseMarginNotes';

/** A verse's notes and points, where there is no room beside it. */
export function MarginNotePopup({ verse }: { verse: number }) {
  const { marginNotes } = useReader();
  // A draft counts as a note, so the line for an empty verse goes as soon as one is begun, before
  // anything is stored.
  const isEmpty = !marginNotes.byVerse.has(verse) && marginNotes.draft?.verse !== verse;
  return (
    <>
      {isEmpty && <p className={styles.none}>No notes yet for this verse.</p>}
      <VerseMarginNotes
        verse={verse}
        drawNote={(note, edit) => (
          <NoteBlock key={note.id} onEdit={edit}>
            <NoteBody note={note} onEdit={edit} />
            <small>tap to edit</small>
          </NoteBlock>
        )}
      >
        <Button
          variant="outlined"
          size="small"
          data-testid="mn-add-popup"
          onClick={() => marginNotes.edit(verse)}
        >
          + Add note
        </Button>
      </VerseMarginNotes>
      <section className={styles.points}>
        <h3>20 POINTS</h3>
        <VersePointsRows verse={verse} />
      </section>
    </>
  );
}
