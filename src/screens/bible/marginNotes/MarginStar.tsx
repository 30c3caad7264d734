import type { VerseText } from '@/scripture/bibleService';
import { useReader } from '../reader';
import styles from './marginNotes.module.css';

/** Leads to the notes of a verse that has some, where they don't stand beside it. */
export function MarginStar({ verse: { num } }: { verse: VerseText }) {
  const { marginNotes } = useReader();
  if (!marginNotes.byVerse.has(num)) return null;
  return (
    <button
      type="button"
      className={styles.star}
      data-testid="mn-star"
      title="Margin note"
      aria-label={`Margin notes on verse ${num}`}
      onClick={() => marginNotes.openDialog({ name: 'notes', verse: num })}
    >
      ★
    </button>
  );
}
