import type { LemmaRow } from '@contract/lexicons';
import type { SeptuagintFile } from '@contract/wordStudy';
import { englishStem } from '@core/search/englishStem';
import { isContentWord } from '../../originals/english/smallWords';
import type { GreekStrongsEntry } from '../strongs';

/** Rarer renderings are often chance neighbours of the word. */
const LEAST_SHARE = 0.2;
const LEAST_PLACES = 2;
/** Beside the usual word: "right" stands for "left" now and then. */
const LEAST_OF_FIRST = 0.5;
const MOST_WORDS = 3;
/** No neighbour is rendered in the word's place so often. */
const CERTAIN_PLACES = 30;

/**
 * Gives for a Hebrew number the Greek words of the New Testament by which the Septuagint renders it,
 * from the pairs that Word Study shows with their verses. Where the true word is not in the New
 * Testament, a neighbour stands there most often: no English word renders both of them.
 */
export function readGreekEquivalents(
  { heb }: SeptuagintFile,
  greek: LemmaRow[],
  dictionary: GreekStrongsEntry[],
) {
  const translations = new Map(dictionary.map((entry) => [entry.strongs, entry.translations]));
  // The list begins with the commonest, which gives a number its name.
  const lemmas = new Map(greek.toReversed().map((row) => [row[1].replace(/^G0+/, 'G'), row]));
  return (strongs: string, english: string, name?: string): string | undefined => {
    const { aligned = 0, eq = [] } = heb[strongs] ?? {};
    const most = eq[0]?.occ.length ?? 0;
    const least = Math.max(LEAST_PLACES, LEAST_SHARE * aligned, LEAST_OF_FIRST * most);
    const meanings = stemsOf(english);
    const usual = eq.flatMap(({ g, occ }) => {
      const [lemma, , , , gloss = ''] = lemmas.get(g) ?? [];
      if (!lemma || occ.length < least) return [];
      const hasMeaning = () =>
        stemsOf(`${gloss} ${translations.get(g)}`).some((stem) => meanings.includes(stem));
      const isMeant = name ? isSameName(name, gloss) : occ.length >= CERTAIN_PLACES || hasMeaning();
      return isMeant ? `${lemma} (${g})` : [];
    });
    return usual.length > 0
      ? `${usual.slice(0, MOST_WORDS).join(', ')} in the Septuagint`
      : undefined;
  };
}

function stemsOf(english: string): string[] {
  const words =
    english
      .toLowerCase()
      .replaceAll('-', '')
      .match(/[a-z]+/g) ?? [];
  return words.filter(isContentWord).map(englishStem);
}

/** Isaiah stands beside the name of his father in every place. */
function isSameName(name: string, gloss: string): boolean {
  return /^\p{Lu}/u.test(gloss) && initialOf(name) === initialOf(gloss);
}

/** Hannah is Anna, and Japho Joppa. */
function initialOf(name: string): string {
  return name.replace(/^H/, '').charAt(0).toUpperCase();
}
