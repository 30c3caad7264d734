/*
 * Draws the badges of one verse from its analysis and keeps no state itself: the open badge lies
 * in the reader, so opening one replaces the one open before, in this verse or another. A category
 * without findings gets no button.
 */
import type { VerseText } from '@/scripture/bibleService';
import { useReader } from '../reader';
import type { CeniCategory } from './analyzeCeni';
import { CENI_CATEGORIES } from './categories';
import styles from './ceni.module.css';
import { useCeniAnalysis } from './useCeniAnalysis';

/** After the verse, one for each kind of authority found in it. A click tints the words found. */
export function CeniBadges({ verse }: { verse: VerseText }) {
  const { badge, setBadge } = useReader().ceni;
  const analysis = useCeniAnalysis(verse);

  function toggle(category: CeniCategory, isOpen: boolean): void {
    // Both ends count, so findings at 1–2, 3–3 and 5–5 become the indexes 1, 2, 3 and 5.
    const words = analysis[category].flatMap(({ startWord, endWord }) =>
      Array.from({ length: endWord - startWord + 1 }, (_, offset) => startWord + offset),
    );
    setBadge(isOpen ? undefined : { verse: verse.num, category, words: new Set(words) });
  }

  return CENI_CATEGORIES.filter(({ key }) => analysis[key].length > 0).map(
    ({ key, letter, finding }) => {
      // The verse must match too, as other verses can have a badge of the same category.
      const isOpen = badge?.verse === verse.num && badge.category === key;
      return (
        <button
          key={key}
          type="button"
          className={styles.verseBadge}
          data-ceni-badge="1"
          data-category={key}
          title={finding}
          aria-label={finding}
          aria-pressed={isOpen}
          onClick={() => toggle(key, isOpen)}
        >
          {letter}
        </button>
      );
    },
  );
}
