/*
 * Draws the button for a verse's Pauline parallels; the open verse is kept in the context, so
 * button and panel agree.
 */
import type { VerseText } from '@/scripture/bibleService';
import styles from './Parallels.module.css';
import { useParallels } from './ParallelsProvider';

/** Opens and closes the parallels of a verse that has some. */
export function PaulineDot({ verse: { num } }: { verse: VerseText }) {
  const parallels = useParallels();
  // Also the case while the list is still loading.
  if (!parallels?.paulineOf(num)) return null;
  return (
    <button
      type="button"
      className={styles.dot}
      title="Pauline parallel"
      aria-label="Pauline parallel"
      aria-expanded={parallels.open === num}
      onClick={() => parallels.toggle(num)}
    />
  );
}
