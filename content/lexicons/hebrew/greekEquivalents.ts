import type { LemmaRow } from '@contract/lexicons';
import type { SeptuagintFile } from '@contract/wordStudy';

/** Rarer renderings are often chance neighbours of the word. */
const LEAST_SHARE = 0.2;
const LEAST_PLACES = 3;
/** Beside the usual word: "right" stands for "left" now and then. */
const LEAST_OF_FIRST = 0.5;
const MOST_WORDS = 3;

/**
 * Gives for a Hebrew number the Greek words of the New Testament by which the Septuagint renders it,
 * from the pairs that Word Study shows with their verses.
 */
export function readGreekEquivalents({ heb }: SeptuagintFile, greek: LemmaRow[]) {
  // The list begins with the commonest, which gives a number its name.
  const lemmas = new Map(greek.toReversed().map((row) => [row[1].replace(/^G0+/, 'G'), row]));
  return (strongs: string, name?: string): string | undefined => {
    const { words = 0, eq = [] } = heb[strongs] ?? {};
    const most = eq[0]?.occ.length ?? 0;
    const usual = eq.flatMap(({ g, occ }) => {
      const [lemma = '', , , , gloss = ''] = lemmas.get(g) ?? [];
      const least = Math.max(LEAST_PLACES, LEAST_SHARE * words, LEAST_OF_FIRST * most);
      // Isaiah stands beside the name of his father in every place.
      const isOther = name && initialOf(name) !== initialOf(gloss);
      return !lemma || occ.length < least || isOther ? [] : `${lemma} (${g})`;
    });
    return usual.length > 0
      ? `${usual.slice(0, MOST_WORDS).join(', ')} in the Septuagint`
      : undefined;
  };
}

/** Hannah is Anna, and Japho Joppa. */
function initialOf(name: string): string {
  return name.replace(/^H/, '').charAt(0).toUpperCase();
}
