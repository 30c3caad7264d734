/** A verse of a translation with the Greek that it renders, each word as a lemma or the like. */
export interface VersePair {
  words: string[];
  greek: string[];
}

export interface Partner {
  /** The index of the Greek word. */
  index: number;
  /** How sure the partner is, from 0 to 1. */
  certainty: number;
}

const ROUNDS = 6;
/** How strongly a translation keeps to the order of the Greek. */
const ORDER = 8;
/** The weight of a word that renders no Greek one. */
const NO_PARTNER = 0.001;

/**
 * Finds the Greek word that each word of a translation renders, from nothing but the verses: words
 * that often stand in the same verses, at about the same place, belong together (IBM's first model
 * with a preference for the diagonal).
 */
export function findGreekPartners(verses: VersePair[]): (Partner | undefined)[][] {
  let chances = new Map<string, Map<string, number>>();
  for (let round = 0; round < ROUNDS; round++) chances = countAgain(verses, chances);
  return verses.map((verse) =>
    verse.words.map((_, at) => {
      const weights = weigh(verse, at, chances);
      const certainty = Math.max(0, ...weights.shares);
      const index = weights.shares.indexOf(certainty);
      return certainty > weights.none ? { index, certainty } : undefined;
    }),
  );
}

function countAgain(verses: VersePair[], chances: Map<string, Map<string, number>>) {
  const counts = new Map<string, Map<string, number>>();
  for (const verse of verses) {
    for (const [at, word] of verse.words.entries()) {
      const { shares } = weigh(verse, at, chances);
      for (const [index, greek] of verse.greek.entries()) {
        const ofGreek = counts.get(greek) ?? new Map<string, number>();
        ofGreek.set(word, (ofGreek.get(word) ?? 0) + (shares[index] ?? 0));
        counts.set(greek, ofGreek);
      }
    }
  }
  for (const ofGreek of counts.values()) {
    const total = [...ofGreek.values()].reduce((sum, count) => sum + count, 0);
    for (const [word, count] of ofGreek) ofGreek.set(word, count / total);
  }
  return counts;
}

/** How likely each Greek word of the verse is behind the word, and that none is. */
function weigh({ words, greek }: VersePair, at: number, chances: Map<string, Map<string, number>>) {
  const word = words[at] ?? '';
  const place = (at + 0.5) / words.length;
  const weights = greek.map((lemma, index) => {
    const distance = Math.abs(place - (index + 0.5) / greek.length);
    const chance = chances.size > 0 ? (chances.get(lemma)?.get(word) ?? 0) : 1;
    return chance * Math.exp(-ORDER * distance);
  });
  const total = weights.reduce((sum, weight) => sum + weight, NO_PARTNER);
  return { shares: weights.map((weight) => weight / total), none: NO_PARTNER / total };
}
