/** How well two words agree, and a German one with the Greek that it renders. */
import type { InterlinearWord } from '@contract/interlinear';
import type { WordParse } from '@contract/latinAndGerman';
import { readGreekCode } from '@core/bible/greekCodes';

export function agree(a: WordParse, b: WordParse): boolean {
  return (['case', 'number', 'gender'] as const).every(
    (feature) => !a[feature] || !b[feature] || a[feature] === b[feature],
  );
}

/** What passes, unless nothing does. */
export function narrow<Item>(items: Item[], passes: (item: Item) => boolean): Item[] {
  const left = items.filter(passes);
  return left.length > 0 ? left : items;
}

const GREEK_CASES: Record<string, string> = {
  ...{ N: 'nominative', V: 'nominative', G: 'genitive', D: 'dative', A: 'accusative' },
};
const GREEK_NUMBERS: Record<string, string> = { S: 'singular', P: 'plural' };

export const caseOf = (greek: InterlinearWord | undefined) =>
  GREEK_CASES[readGreekCode(greek?.m ?? '').case ?? ''];

export const isParticiple = ({ pos }: WordParse) => pos === 'participle';

export const isVerb = (greek: InterlinearWord | undefined) =>
  !!greek && readGreekCode(greek.m).pos === 'V';

/** How much the Greek word speaks for a form. */
export function likeness(parse: WordParse, greek: InterlinearWord | undefined): number {
  if (!greek) return 0;
  const { case: name = '', number = '', person, mood = '' } = readGreekCode(greek.m);
  let score = 0;
  if (parse.case && parse.case === GREEK_CASES[name]) score += 3;
  if (parse.number && parse.number === GREEK_NUMBERS[number]) score += 2;
  if (parse.person && parse.person === person) score += 2;
  if (parse.mood === 'imperative' && mood === 'M') score += 3;
  if (parse.mood === 'infinitive' && /[NP]/.test(mood)) score += 3;
  return score;
}

/** The best first; among equals the order stays. */
export function rank<Item>(items: Item[], score: (item: Item) => number): Item[] {
  return items
    .map((item) => ({ item, score: score(item) }))
    .sort((a, b) => b.score - a.score)
    .map(({ item }) => item);
}

/** The likeliest of the possible forms, and a word on the next one where nothing decides. */
export function choose(
  choices: WordParse[],
  score: (choice: WordParse) => number,
): WordParse | undefined {
  const [first, second] = rank(choices, score);
  if (!first || !second || score(first) > score(second)) return first;
  const alternative = [second.case, second.number].filter(Boolean).join(' ');
  const same = [first.case, first.number].filter(Boolean).join(' ');
  return alternative === same ? first : { ...first, ambiguous: true, altParse: alternative };
}

/** With a noun it has the noun's case, number and gender. */
export function agreeing(
  choices: WordParse[],
  noun: WordParse | undefined,
  greek: InterlinearWord | undefined,
): WordParse | undefined {
  const [first] = rank(choices, (choice) => likeness(choice, greek));
  if (!first || !noun?.case) return first;
  const { case: name, number, gender } = noun;
  return { ...first, case: name, number, ...(gender && { gender }) };
}
