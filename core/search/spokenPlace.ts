/** A place as it is said, in the form in which it is written: "the twenty-third Psalm" as "psalm 23". */
import { numberSpelled, SPELLED_NUMBER } from './spellNumbers';

const COUNTED = /^(?:the\s+)?(.+?)\s+(psalm|chapter\s+of\s+(.+))$/;
const NUMBERED = /^chapter\s+(\S+)\s+of\s+(.+)$/;
const NUMBER = new RegExp(String.raw`\b${SPELLED_NUMBER}\b`, 'g');

/** "John three sixteen" and "the third chapter of John" too. Any other text may lose its sense. */
export function writtenPlace(said: string): string {
  const text = said.trim().toLowerCase();
  const [, count = '', what, book = what] = COUNTED.exec(text) ?? [];
  const number = ordinalNumber(count);
  const [, chapter, ofBook] = NUMBERED.exec(text) ?? [];
  const place = number ? `${book} ${number}` : ofBook ? `${ofBook} ${chapter}` : text;
  return place.replace(NUMBER, (words) => String(numberSpelled(words)));
}

const ORDINALS = new Map(
  Object.entries({
    first: 'one',
    second: 'two',
    third: 'three',
    fifth: 'five',
    eighth: 'eight',
  }).concat(Object.entries({ ninth: 'nine', twelfth: 'twelve' })),
);

/** 0 for what is no ordinal number, such as "23rd" or "twenty-third". */
export function ordinalNumber(ordinal: string): number {
  const [, digits] = /^(\d{1,3})(?:st|nd|rd|th)$/.exec(ordinal) ?? [];
  if (digits) return Number(digits);
  const words = ordinal.replace(/[a-z]+$/, (last) => {
    return ORDINALS.get(last) ?? last.replace(/ieth$/, 'y').replace(/th$/, '');
  });
  return words === ordinal ? 0 : numberSpelled(words);
}
