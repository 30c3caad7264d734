/** A word of the Hebrew Bible with its vowels, without accents, stops and the marks between morphemes. */
export function pointedHebrew(word: string): string {
  return word.replace(/[\u0591-\u05af\u05bd\u05be\u05c0\u05c3\u05c6/]/g, '').normalize();
}
