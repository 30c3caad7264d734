const ONES =
  `zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen
  sixteen seventeen eighteen nineteen`.split(/\s+/);
const TENS = 'zero ten twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');

/** "Jesus feeds 5000" as the Bible writes it: "Jesus feeds five thousand". */
export function spellNumbers(text: string): string {
  return text.replace(/\b\d{1,3}(?:,?\d{3})?\b/g, (digits) =>
    spell(Number(digits.replace(',', ''))),
  );
}

function spell(number: number): string {
  if (number >= 1000)
    return withRest(`${spell(Math.floor(number / 1000))} thousand`, number % 1000);
  if (number >= 100) return withRest(`${ONES[Math.floor(number / 100)]} hundred`, number % 100);
  if (number >= 20) return withRest(TENS[Math.floor(number / 10)] ?? '', number % 10);
  return ONES[number] ?? '';
}

const withRest = (text: string, rest: number) => (rest > 0 ? `${text} ${spell(rest)}` : text);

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
