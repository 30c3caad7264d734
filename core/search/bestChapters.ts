import type { BestVerse } from './bestVerses';
import type { VerseNumbers } from './verseNumbers';

/** A chapter of two verses is seldom the one. */
const FEW_VERSES = 4;
/** What the best verse counts beside the share of the chapter. */
const BEST = 0.5;

/**
 * The best verse of each chapter, or the passage that begins there. The chapter of which the most is on
 * the subject comes first.
 */
export function findBestChapters(found: readonly BestVerse[], verses: VerseNumbers): BestVerse[] {
  const scores = new Float32Array(verses.total);
  const chapters = new Map<number, { best: BestVerse; end: number }>();
  for (const each of found) {
    const { verse, last = verse, score } = each;
    for (let at = verse; at <= last; at++) scores[at] = Math.max(scores[at] ?? 0, score);
    const { bookId, chapter } = verses.placeOf(verse);
    const { first, end } = verses.chapterRange(bookId, chapter);
    const best = chapters.get(first)?.best;
    if (!best || score > best.score) chapters.set(first, { best: each, end });
  }
  return [...chapters]
    .map(([first, { best, end }]) => {
      const total = scores.subarray(first, end).reduce((sum, score) => sum + score, 0);
      return { best, rank: total / (end - first + FEW_VERSES) + BEST * best.score };
    })
    .sort((a, b) => b.rank - a.rank)
    .map(({ best }) => best);
}
