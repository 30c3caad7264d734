import type { LemmaRow } from '@contract/lexicons';
import type { Folder } from '../../step';

/** Rarer renderings are often chance neighbours of the word. */
const LEAST_SHARE = 0.15;
const MOST_WORDS = 3;
/** Words that stand beside every other: the article, pronouns, prepositions and conjunctions. */
const SMALL_WORDS = /article|pronoun|preposition|conjunction|particle/;

/** For a Hebrew number the Greek words of the New Testament by which the Septuagint renders it. */
export function readGreekEquivalents(source: Folder, greek: LemmaRow[]): Map<string, string> {
  // The list begins with the commonest, which gives a number its name.
  const lemmas = new Map(greek.toReversed().map((row) => [row[1], row]));
  const pairs = new Map<string, [row: LemmaRow, count: number][]>();
  for (const line of source.text('resources/lxx_bridge.tsv').trim().split('\n').slice(1)) {
    const [hebrew = '', number = '', count] = line.split('\t');
    const row = lemmas.get(number);
    if (!row || SMALL_WORDS.test(row[3])) continue;
    const key = hebrew.replace(/^H0+/, 'H');
    pairs.set(key, [...(pairs.get(key) ?? []), [row, Number(count)]]);
  }
  return new Map(
    [...pairs].map(([hebrew, found]) => {
      const total = found.reduce((sum, [, count]) => sum + count, 0);
      const usual = found
        .filter(([, count]) => count / total >= LEAST_SHARE)
        .slice(0, MOST_WORDS)
        .map(([[lemma, number]]) => `${lemma} (${number.replace(/^G0+/, 'G')})`);
      return [hebrew, `${usual.join(', ')} in the Septuagint`];
    }),
  );
}
