/*
 * Draws the button that stands for the notes citing one verse or the whole chapter, and loads the
 * windows behind it on demand. The two exported clips take their lists from the reader's
 * verseNotes and share one button. A click hands verse, notes and the button itself to openNotes,
 * so the window has an element to stand at.
 */
import ClipIcon from '@mui/icons-material/AttachFile';
import { LoadingField } from '@/kit/LoadingField';
import { onDemand } from '@/kit/onDemand';
import type { VerseText } from '@/scripture/bibleService';
import type { Backlink } from '@/store/noteText/backlinkIndex';
import { useReader } from '../reader';
import styles from './verseNotes.module.css';

export const VerseNoteWindows = onDemand(() => import('./VerseNoteWindows'), <LoadingField />);

export function VerseNoteClip({ verse }: { verse: VerseText }) {
  const notes = useReader().verseNotes.byVerse[verse.num];
  // Tests for a missing entry, not an empty list: an empty array is truthy and would draw a clip
  // titled "0 notes on this verse".
  return notes ? <NoteClip verse={verse.num} notes={notes} /> : null;
}

export function ChapterNoteClip() {
  const { layers, verseNotes } = useReader();
  const notes = verseNotes.ofChapter;
  return layers.notes && notes.length > 0 ? <NoteClip verse={null} notes={notes} /> : null;
}

/** Opens the notes that cite a verse, or the whole chapter. */
function NoteClip({ verse, notes }: { verse: number | null; notes: readonly Backlink[] }) {
  const { verseNotes } = useReader();
  const place = verse === null ? 'chapter' : 'verse';
  const count = notes.length;
  // One note lends its own title; three give "3 notes on this verse".
  const title = count === 1 ? notes[0]?.noteTitle : `${count} notes on this ${place}`;
  return (
    <button
      type="button"
      className={styles.clip}
      data-testid={`${place}-note-clip`}
      data-verse={verse ?? undefined}
      data-count={count}
      title={title}
      aria-label={count === 1 ? `Note on this ${place}: ${title}` : title}
      onClick={({ currentTarget }) => verseNotes.openNotes(verse, notes, currentTarget)}
    >
      <ClipIcon fontSize="inherit" />
      {count > 1 && <span data-testid={`${place}-note-count`}>{count}</span>}
    </button>
  );
}
