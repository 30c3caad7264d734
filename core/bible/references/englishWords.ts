/** Short forms that are ordinary words before a number, unless a capital and a verse say otherwise. */
const WORDS = /^(?:is|am|as|ex|he|ho|so|song|songs|la|da|mar|pro)$/i;
/** Names and short forms that are such words in small letters, unless a verse follows: "hymn number 5". */
const NAMES =
  /^(?:numbers?|judges?|[Aa]ct|acts|jobs?|marks?|revelations?|lamentations?|proverbs?|gal|hag|lam|mic|tit|jam|pet|est|col|mat|rev|mal)$/;

/** "The boy is 12 years old" names no book, nor does "see numbers 5 and 6". */
export function isEnglishWord(name: string, hasVerse: boolean): boolean {
  if (WORDS.test(name)) return !hasVerse || /^[a-z]/.test(name);
  return NAMES.test(name) && !hasVerse;
}

const HOUR = String.raw`\d+(?:[:.]\d\d)?`;
/** "Luke 10:25–37, 40 minutes" */
export const UNIT =
  '(?:second|minute|hour|day|week|month|year|time|dollar|cent|pound|euro|mile|metre|meter|inche?)s?|feet|percent|people|verses|readers|volunteers|children|copies|questions';

/**
 * What a name has after it that is no chapter: the hour of "Mark 7:30 pm", the date of "John 12/5/1950",
 * the age of "Daniel (12)", the sum of "Mark 5 dollars" and the list of "Mark - 10 chairs".
 */
export const OTHER_NUMBER = [
  String.raw`${HOUR}(?:\s*[-–]\s*${HOUR})?\s*(?:[ap]\.?m|o['’]clock)\b`,
  String.raw`\d+(?:\/\d+\/\d{2}|-\d+-\d{4}|\.\d+\.\d{4})`,
  String.raw`\d+[\s-]+(?:${UNIT})\b`,
  String.raw`\(\d+\)`,
  String.raw`[-–—]\s+\d+(?!\d|\s*[:.]\s*\d)`,
].join('|');
