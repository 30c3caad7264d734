/** Reads the day of an event out of the sentence that tells of it. */
import { MONTH_NAMES } from '@core/calendar';
import { ordinalNumber } from '@core/search/spellNumbers';

const MONTH = String.raw`\b([A-Z][a-z]{2,8})\b\.?,?`;
const DAY = String.raw`\b(\d{1,2})(?:st|n?d|rd|th)?`;
const DAY_AND_YEAR = [
  new RegExp(String.raw`${MONTH} (?:the )?${DAY}[,.]? (\d{4})\b`, 'g'),
  new RegExp(String.raw`${DAY}(?: [Dd]ay)?(?: of)? ${MONTH} (\d{4})\b`, 'g'),
];
const MONTH_AND_YEAR = new RegExp(String.raw`${MONTH}(?: of)? (\d{4})\b`, 'g');

/** The day or else the month, where the sentence prints one of that year, and no other. */
export function exactDate(date: string, sentence: string): string {
  const text = nameMonths(withDigits(sentence), Number.parseInt(date, 10));
  const days = DAY_AND_YEAR.flatMap((form) => [...text.matchAll(form)]).map(
    ([, one = '', other = '', year = '']) =>
      /^\d/.test(one) ? isoDate(year, other, one) : isoDate(year, one, other),
  );
  const months = [...text.matchAll(MONTH_AND_YEAR)].map(([, month = '', year = '']) =>
    isoDate(year, month),
  );
  const found = new Set([...days, ...months].filter((one) => one.startsWith(date)));
  const [exact = date, ...others] = found;
  return others.some((other) => !exact.startsWith(other)) ? date : exact;
}

/** Empty when the word is no month. */
function isoDate(year: string, word: string, day?: string): string {
  const month = MONTH_NAMES.findIndex((name) => name.startsWith(word)) + 1;
  return month > 0
    ? [year, String(month), day ?? []]
        .flat()
        .map((part) => part.padStart(2, '0'))
        .join('-')
    : '';
}

/** "the twenty-fifth of December" as "the 25th of December". */
function withDigits(sentence: string): string {
  return sentence.replace(/\b(?:(?:twenty|thirty)[- ])?[a-z]+(?:st|nd|rd|th)\b/gi, (word) => {
    const number = ordinalNumber(word.toLowerCase());
    return number ? `${number}th` : word;
  });
}

/**
 * The Society of Friends numbers the months. Until 1752 its first one was March, and the year
 * changed within it; what it then called the year of the months around that change is uncertain.
 */
function nameMonths(sentence: string, year: number): string {
  return sentence.replace(/\b(?:the )?(\d+)th (?:month|mo)\b/gi, (words, number) => {
    if (year >= 1752) return MONTH_NAMES[number - 1] ?? words;
    return (number > 1 && MONTH_NAMES[Number(number) + 1]) || words;
  });
}
