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

const BELOW_HUNDRED = String.raw`(?:(?:${TENS.slice(2).join('|')})(?:[\s-]+(?:${ONES.slice(1, 10).join('|')})\b)?|${ONES.slice(1).reverse().join('|')})`;
/** The source of an expression for a number from 1 to 199, as no place in the Bible has a higher one. */
export const SPELLED_NUMBER = String.raw`(?:(?:one|a)\s+hundred(?:\s+(?:and\s+)?${BELOW_HUNDRED})?|${BELOW_HUNDRED})`;

/** 0 for a text that is no such number: "one hundred and twenty-one" is 121. */
export function numberSpelled(text: string): number {
  if (!new RegExp(`^${SPELLED_NUMBER}$`).test(text)) return 0;
  return text.split(/[\s-]+/).reduce((sum, word) => {
    if (word === 'hundred') return 100;
    return sum + Math.max(ONES.indexOf(word), 10 * TENS.indexOf(word), 0);
  }, 0);
}
