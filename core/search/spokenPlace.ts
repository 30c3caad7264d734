/** A place as it is said, in the form in which it is written: "the twenty-third Psalm" as "psalm 23". */
import { numberSpelled, ordinalNumber, SPELLED_NUMBER } from './spellNumbers';

const COUNTED = /^(?:the\s+)?(.+?)\s+(psalm|chapter\s+of\s+(.+))$/;
const NUMBERED = /^chapter\s+(.+?)\s+of\s+(.+)$/;
const VERSE_OF = /^(?:(?:the\s+)?(\S+(?:[\s-]\S+)*?)\s+verse|verses?\s+(.+?))\s+(?:of|in)\s+(.+)$/;
const VERSE_BEHIND = /,?\s+verses?\s.*$/;
const NUMBER = new RegExp(SPELLED_NUMBER, 'g');
/** "Psalm one thirty-nine" and "one oh three". The first psalm has no more than six verses. */
const PSALM_ABOVE_HUNDRED = /^(psalms?) 1 (?:oh (\d)|([7-9]|\d\d))\b/;

/** "John three sixteen" and "the third chapter of John" too. Any other text may lose its sense. */
export function writtenPlace(said: string): string {
  const text = said
    .trim()
    .toLowerCase()
    .replace(/^(psalm) number\b/, '$1');
  const [, verse = '', verses = ordinalNumber(verse), within] = VERSE_OF.exec(text) ?? [];
  if (within && verses) return writtenPlace(`${writtenPlace(within)} verse ${verses}`);
  const [behind = ''] = VERSE_BEHIND.exec(text) ?? [];
  const chapterOnly = text.slice(0, text.length - behind.length);
  const [, count = '', what, book = what] = COUNTED.exec(chapterOnly) ?? [];
  const number = ordinalNumber(count);
  const [, chapter, ofBook] = NUMBERED.exec(chapterOnly) ?? [];
  const place = number ? `${book} ${number}` : ofBook ? `${ofBook} ${chapter}` : chapterOnly;
  return (place + behind)
    .replace(NUMBER, (words) => String(numberSpelled(words)))
    .replace(PSALM_ABOVE_HUNDRED, (_, psalm, one, more) => `${psalm} ${100 + Number(one ?? more)}`);
}
