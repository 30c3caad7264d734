const ONES =
  `zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen
  sixteen seventeen eighteen nineteen`.split(/\s+/);
const TENS = 'zero ten twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');

const SCORES = new Map([
  [60, 'threescore'],
  [80, 'fourscore'],
]);
const DIGITS = /\b\d{1,3}(?:,?\d{3})?\b/;

/**
 * The question with its numbers in words: "feeds 5000" is "feeds five thousand". Of the ways to write
 * a number it takes those that the text has: "666" is "six hundred threescore and six" in one verse,
 * and "six hundred sixty and six" in another.
 */
export function spellNumbers(question: string, isWritten: (number: string) => boolean): string[] {
  const [digits] = DIGITS.exec(question) ?? [];
  if (!digits) return [question];
  const ways = waysToWrite(Number(digits.replace(',', '')));
  const written = ways.filter(isWritten);
  return (written.length > 0 ? written : ways.slice(0, 1)).flatMap((words) =>
    spellNumbers(question.replace(digits, words), isWritten),
  );
}

/** Today's way is the first. */
function waysToWrite(number: number): string[] {
  for (const [size, name] of [
    [1000, 'thousand'],
    [100, 'hundred'],
  ] as const) {
    if (number < size) continue;
    const times = Math.floor(number / size);
    const heads = times === 1 ? ['one', 'a', 'an'] : waysToWrite(times);
    return heads.flatMap((head) => withRest(`${head} ${name}`, number % size));
  }
  if (number < 20) return [ONES[number] ?? ''];
  const [ten, one] = [10 * Math.floor(number / 10), number % 10];
  const score = 20 * Math.floor(number / 20);
  const inScores = SCORES.get(score);
  const tens = TENS[ten / 10] ?? '';
  return [
    ...withRest(tens, one),
    ...(one > 0 ? [`${ONES[one]} and ${tens}`] : []),
    ...(inScores ? withRest(inScores, number - score) : []),
  ];
}

const withRest = (words: string, rest: number): string[] =>
  rest === 0
    ? [words]
    : waysToWrite(rest).flatMap((more) => [`${words} ${more}`, `${words} and ${more}`]);

const IRREGULAR = new Map([
  ['one', 'first'],
  ['two', 'second'],
  ['three', 'third'],
  ['five', 'fifth'],
  ['eight', 'eighth'],
  ['nine', 'ninth'],
  ['twelve', 'twelfth'],
]);
const ordinalOf = (word: string) => IRREGULAR.get(word) ?? `${word.replace(/y$/, 'ie')}th`;

const VALUES = new Map(
  [
    ...ONES.entries(),
    ...TENS.map((word, at) => [10 * at, word] as const),
    [100, 'hundred'] as const,
  ].flatMap(([value, word]) => [word, ordinalOf(word)].map((form) => [form, value] as const)),
);

const anyOf = (words: readonly string[]) => `(?:${words.join('|')})`;
const [UNITS, TEENS, ROUND] = [ONES.slice(1, 10), ONES.slice(10), TENS.slice(2)];

const NUMBER_WORD = String.raw`\b${anyOf([...VALUES.keys(), 'thousand', ...SCORES.values()])}\b`;
/** What stands between these is a whole number, and not the "third" of "two hundred and third". */
export const NO_NUMBER_BEFORE = String.raw`(?<!${NUMBER_WORD}[\s-]+(?:and[\s-]+)?)`;
export const NO_NUMBER_AFTER = String.raw`(?![\s-]+${NUMBER_WORD})`;

/** The source of an expression for a number from 1 to 199, as no place in the Bible has a higher one. */
function spelled(last: (word: string) => string, ...otherForms: string[]): string {
  const belowHundred = anyOf([
    ...otherForms,
    String.raw`(?:${anyOf(ROUND)}[\s-]+)?${anyOf(UNITS.map(last))}`,
    ...[...TEENS, ...ROUND].map(last),
  ]);
  const hundred = String.raw`(?:(?:one|an?)[\s-]+|${NO_NUMBER_BEFORE})(?:hundred[\s-]+(?:and[\s-]+)?${belowHundred}|${last('hundred')}(?![\s-]+and[\s-]+${NUMBER_WORD}))`;
  return String.raw`\b(?:${hundred}|${belowHundred})\b`;
}

/** "one hundred and twenty-one" */
export const SPELLED_NUMBER = spelled((word) => word);
/** "hundred and twenty-first", "three and twentieth" */
export const SPELLED_ORDINAL = spelled(
  ordinalOf,
  String.raw`${anyOf(UNITS)}[\s-]+and[\s-]+${anyOf(ROUND.map(ordinalOf))}`,
);

const CARDINAL = new RegExp(`^${SPELLED_NUMBER}$`);
const ORDINAL = new RegExp(`^${SPELLED_ORDINAL}$`);

/** 0 for a text that is no such number: "one hundred and twenty-one" is 121. */
export const numberSpelled = (text: string) => (CARDINAL.test(text) ? sumOf(text) : 0);

/** 0 for what is no ordinal number, such as "23rd" or "twenty-third". */
export function ordinalNumber(text: string): number {
  const [, digits] = /^(\d{1,3})(?:st|nd|rd|th)$/.exec(text) ?? [];
  return Number(digits) || (ORDINAL.test(text) ? sumOf(text) : 0);
}

const sumOf = (number: string) =>
  number
    .replace(/^(?:one|an?)(?=[\s-]+hundred)/, '')
    .split(/[\s-]+/)
    .reduce((sum, word) => sum + (VALUES.get(word) ?? 0), 0);
