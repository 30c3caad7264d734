import Button from '@mui/material/Button';
import { VersePointsRows } from '../points/VersePointsRows';
import { useReader } from '../reader';
import styles from './marginNotes.module.css';
import { NoteBody } from './NoteBody';
import { VerseMarginNotes } from './VerseMarginNotes';

/** A verse's notes and points, where there is no room beside it. */
export function MarginNotePopup({ verse }: { verse: number }) {
  const { marginNotes } = useReader();
  const isEmpty = !marginNotes.byVerse.has(verse) && marginNotes.draft?.verse !== verse;
  return (
    <>
      {isEmpty && <p className={styles.none}>No notes yet for this verse.</p>}
      <VerseMarginNotes
        verse={verse}
        drawNote={(note, edit) => (
          <div key={note.id} className={styles.note}>
            <NoteBody note={note} onEdit={edit} />
            <small>tap to edit</small>
          </div>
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
