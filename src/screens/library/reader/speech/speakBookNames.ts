/*
 * Writes short and numbered book names in full, for text whose chapters are already in digits.
 * SHORT_NAME handles names before a number or "chapter", then ALONE handles numbered names that
 * stand without one.
 */
import {
  BOOK_NAME_FORMS,
  isFullBookName,
  readsAsBook,
  resolveRefBookName,
} from '@core/bible/references/bookNames';
import { BOOK_NUMBERS, NUMBERED_NAME } from './usualForms';

const ORDINALS = ['First', 'Second', 'Third'];
/**
 * The number is looked at but not taken, so it stays in the text. A bare number needs a dot before
 * it; "chapter 5" does not.
 */
const SHORT_NAME = new RegExp(
  String.raw`(${BOOK_NAME_FORMS})(?:(\.)(?=\s+\d)|(\.?)(?=\s+chapter \d))`,
  'g',
);
/** "2d Tim.", "1 Cor. 13", but not "verse 1 John says" */
const ALONE = BOOK_NUMBERS.map(
  (number, i) =>
    new RegExp(
      String.raw`(?<!(?:verses?|chapter|Psalm|\d|\d (?:through|and))\s+)\b(?:${i + 1}|${number})\b\.?\s+(${NUMBERED_NAME})\b(\.(?=\s*[a-z\d,;)])|)`,
      'g',
    ),
);

/** "2 Corinthians" as "Second Corinthians" */
export function sayBook(book: string): string {
  return book.replace(/^\d/, (digit) => ORDINALS[Number(digit) - 1] ?? digit);
}

/** Whole names in place of "Isa. chapter 53", "Ps. 23" and "2d Tim." */
export function speakBookNames(text: string): string {
  const named = text.replace(SHORT_NAME, (printed, form: string, dot = '', mark = '') => {
    if (isFullBookName(form) || !readsAsBook(form, dot || mark)) return printed;
    return sayBook(resolveRefBookName(form)).replace('Psalms', 'Psalm');
  });
  // The index restores the book's number: "2d Tim." is looked up as "2 Tim" and said as "Second
  // Timothy".
  return ALONE.reduce(
    (spoken, form, i) =>
      spoken.replace(form, (_, name: string) => sayBook(resolveRefBookName(`${i + 1} ${name}`))),
    named,
  );
}
