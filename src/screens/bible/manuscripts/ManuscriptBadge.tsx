/*
 * Draws the button that toggles a verse's evidence and tells the number of its readings, both
 * through the manuscripts context.
 */
import type { VerseText } from '@/scripture/bibleService';
import styles from './Manuscripts.module.css';
import { useManuscripts } from './ManuscriptsProvider';

export interface VerseProps {
  verse: Pick<VerseText, 'num'>;
}

/** Opens and closes the evidence of a verse of which there is more than one reading. */
export function ManuscriptBadge({ verse: { num } }: VerseProps) {
  const manuscripts = useManuscripts();
  // A missing context or a verse without readings counts as 0, so one comparison with 2 covers
  // them and the verse with a single reading.
  const count = manuscripts?.readingsOf(num)?.r.length ?? 0;
  if (!manuscripts || count < 2) return null;
  const title = `${count} manuscript readings — click to compare`;
  return (
    <button
      type="button"
      className={styles.badge}
      title={title}
      aria-label={title}
      aria-expanded={manuscripts.open.has(num)}
      data-testid="ms-badge"
      onClick={() => manuscripts.toggle(num)}
    >
      m<sup>{count}</sup>
    </button>
  );
}
