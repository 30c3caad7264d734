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
