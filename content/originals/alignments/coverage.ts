/*
 * Keeps running totals for both sides in a closure; share can be read after any add, for the sums
 * so far.
 */
import type { LinkedShare, WordLink } from '@contract/interlinear';

/** Counts the words of a version, and those that its links reach. */
export function createCoverage() {
  const [english, original] = [
    { all: 0, linked: 0 },
    { all: 0, linked: 0 },
  ];
  return {
    add(englishWords: number, originalWords: number, links: WordLink[]): void {
      english.all += englishWords;
      original.all += originalWords;
      // A word in several links counts once, so links on [0, 1] and [1] add 2.
      english.linked += new Set(links.flatMap(([indexes]) => indexes)).size;
      original.linked += new Set(links.flatMap(([, indexes]) => indexes)).size;
    },
    share: (): LinkedShare => ({
      origAlignedPct: percent(original),
      englishAlignedPct: percent(english),
    }),
  };
}

function percent({ all, linked }: { all: number; linked: number }): number {
  // Rounds to one decimal: 2 of 3 gives 667 / 10 = 66.7.
  return Math.round((1000 * linked) / all) / 10;
}
