/** Short forms that are ordinary words before a number, unless a capital and a verse say otherwise. */
const WORDS = /^(?:is|am|as|ex|he|ho|so|song|songs|la|da|mar|pro)$/i;
/** Names and short forms that are such words in small letters, unless a verse follows: "hymn number 5". */
const NAMES =
  /^(?:numbers?|judges?|acts?|jobs?|marks?|revelations?|lamentations?|proverbs?|gal|hag|lam|mic|tit|jam|pet|est|col|mat|rev|mal)$/;

/** "The boy is 12 years old" names no book, nor does "see numbers 5 and 6". */
export function isEnglishWord(name: string, hasVerse: boolean): boolean {
  if (WORDS.test(name)) return !hasVerse || /^[a-z]/.test(name);
  return NAMES.test(name) && !hasVerse;
}
