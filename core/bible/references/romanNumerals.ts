const LETTER_VALUES = new Map(
  Object.entries({ i: 1, v: 5, x: 10, l: 50, c: 100, d: 500, m: 1000 }),
);

/** Old books print ill-formed numerals too, so "iiii" is 4. Null when a letter is no numeral. */
export function parseRomanNumeral(numeral: string): number | null {
  const values = [...numeral.toLowerCase()].map(
    (letter) => LETTER_VALUES.get(letter) ?? Number.NaN,
  );
  const total = values.reduce((sum, value, at) => {
    return value < (values[at + 1] ?? 0) ? sum - value : sum + value;
  }, 0);
  return total > 0 ? total : null;
}

/** The same as a digit string, as references hold their numbers. */
export function romanNumeralValue(numeral: string): string | null {
  return parseRomanNumeral(numeral)?.toString() ?? null;
}
