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

const NUMERALS = Object.entries({
  M: 1000,
  CM: 900,
  D: 500,
  CD: 400,
  C: 100,
  XC: 90,
  L: 50,
  XL: 40,
  X: 10,
  IX: 9,
  V: 5,
  IV: 4,
  I: 1,
});

/** In capitals; empty below 1. */
export function toRomanNumeral(number: number): string {
  const [letters, value = 0] = NUMERALS.find(([, worth]) => worth <= number) ?? [];
  return letters ? letters + toRomanNumeral(number - value) : '';
}
