/*
 * Draws a star at a verse that has notes or points which the present layout doesn't show, and
 * opens the notes dialog for it. When both are hidden, the label speaks of the notes.
 */
import { isPhoneWidth } from '@/kit/phoneWidth';
import type { VerseText } from '@/scripture/bibleService';
import { useReader } from '../reader';
import styles from './marginNotes.module.css';

/** Leads to the notes and points of a verse, where they don't stand at it. */
export function MarginStar({ verse: { num } }: { verse: VerseText }) {
  const { marginNotes, points, layers } = useReader();
  // On a phone's width the notes count as hidden even with the margins layer on.
  const hidesNotes = marginNotes.byVerse.has(num) && (isPhoneWidth() || !layers.margins);
  const hidesPoints = points.of(num) && !layers.points;
  if (!hidesNotes && !hidesPoints) return null;
  return (
    <button
      type="button"
      className={styles.star}
      data-testid="mn-star"
      title={hidesNotes ? 'Margin note' : '20 Points'}
      aria-label={`${hidesNotes ? 'Margin notes' : 'Points'} on verse ${num}`}
      onClick={() => marginNotes.openDialog({ name: 'notes', verse: num })}
    >
      ★
    </button>
  );
}
