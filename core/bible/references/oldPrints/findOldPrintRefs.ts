/**
 * The references of books printed from the 16th to the 19th century: "Mat. 28. 19, 20.",
 * "1. Iohn 2.19. & 5.7", "Exodus xxi, 10". After the name of a book the numbers are read one by
 * one, as long as each can be a verse or chapter there.
 */

import { endOf, inTextOrder, overlapsAny } from '../../../text/spans';
import { ONE_CHAPTER_BOOKS } from '../../books';
import { matchFrom, scan, TITLE_BEFORE } from '../forms';
import { parseRomanNumeral } from '../romanNumerals';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { booksNamed } from './bookNames';
import { findLooseVerses } from './looseVerses';
import {
  CHAPTER_WORD,
  DIGITS,
  ENDS,
  listedChapters,
  ORDINAL,
  readPassages,
  toRefs,
  withFirstVerse,
  withJoinedVerse,
} from './readPassages';
import { findSpokenRefs } from './spokenRefs';

const NAME = /(?:\b([123]|I{1,3}|i{1,3})(?:st|nd|d|rd)?\.?\s?(?:of\s)?)?\b([A-Z][A-Za-z]+)\b/g;
const CHAPTER = new RegExp(
  String.raw`(?<stop>\s?[.,:;▪]?)\s*(?:the\s)?(?<word>${CHAPTER_WORD})?(?:(?<digits>${DIGITS})${ORDINAL}|(?<roman>[ivx]|[ivxlc]{2,}|[IVXLC]+))${ENDS}(?:\s[Cc]hap(?:ter\b|\.)|\.\s[Cc]hap\.(?=[\s\d,]+\.?\s[Vv]er))?`,
  'y',
);
/** What tells "Job 33." from "Job 33 times", where no verse follows. */
const CLOSES = /\s?[.,;:)\]”"’▪&]|\s*$|\s(?:and|to|of|from|is|was)\b/y;
/** "Iudith 10. 3. Iud. 9. 10." is no place in Judges. */
const JUDITH = /\b[IJ]udith\b/;
/** "Concil. Eph. 2." is the second council of Ephesus, and "Concil. Chalced. Act. 16." a session. */
const COUNCIL = /\b[CK]on[cs]il\w*\.? (?:\w+\.? )?$/;
/** "Act. II. 22" has the digits of 11, where other chapters are in digits too: "Acts 11.30". */
const CHAPTER_IN_DIGITS = /[a-z]\.?\s\d{1,3}[.:]\s?\d/;
const YEAR_FOLLOWS = /[.,]?\s*1[5-9]\d\d/y;

export function findOldPrintRefs(text: string, options: FindOptions): ScriptureRef[] {
  const spoken = findSpokenRefs(text, options);
  const named = findNamedRefs(text, options).filter((ref) => !overlapsAny(ref, spoken));
  const refs = inTextOrder([...spoken, ...named]);
  return inTextOrder([...refs, ...findLooseVerses(text, refs, options)]);
}

function findNamedRefs(text: string, options: FindOptions): ScriptureRef[] {
  return scan(text, NAME, (name) => {
    const [, number, word = ''] = name;
    const end = name.index + name[0].length;
    const before = text.slice(0, name.index);
    const isOther = COUNCIL.test(before) || TITLE_BEFORE.test(before);
    if (isOther || (/^[IJ]ud$/.test(word) && JUDITH.test(before))) {
      return { refs: [], end };
    }
    for (const book of booksNamed(number, word)) {
      const start = /^\d/.test(book) ? name.index : end - word.length;
      const refs = readNumbers(text, book, { start, end }, options);
      const last = refs.at(-1);
      if (last) return { refs, end: endOf(last) };
    }
    return { refs: [], end };
  });
}

/** The passages after a book's name, which stands from `start` to `end`. */
function readNumbers(
  text: string,
  book: string,
  { start, end: at }: { start: number; end: number },
  options: FindOptions,
): ScriptureRef[] {
  const match = matchFrom(CHAPTER, text, at);
  const { stop = '', word, digits, roman = '' } = match?.groups ?? {};
  const isEleven = roman === 'II' && CHAPTER_IN_DIGITS.test(text);
  const chapter = isEleven ? 11 : Number(digits) || parseRomanNumeral(roman);
  if (!match && ONE_CHAPTER_BOOKS.has(book)) {
    const only = withFirstVerse(text, { start, end: at, chapter: 1 });
    return only.verse ? readPassages(text, book, only, options) : [];
  }
  if (!match || !chapter) return [];

  const end = at + match[0].length;
  const whole = { start, end, chapter };
  const chapters = listedChapters(text, whole, word);
  if (chapters.length > 0) return toRefs(text, book, chapters, options);
  const stopped = withFirstVerse(text, whole);
  const passage = stopped.verse
    ? stopped
    : withJoinedVerse(text, book, whole, { ...options, isRoman: !!roman });
  if (passage.verse && options.verseExists(book, chapter, passage.verse)) {
    return readPassages(text, book, passage, options);
  }
  // "John C. Smith"
  const isNumeral = digits || word || /^[ivxlc]{2}/.test(roman);
  const isClosed = stop.includes('.') || word || matchFrom(CLOSES, text, end);
  if (!isNumeral || !isClosed || matchFrom(YEAR_FOLLOWS, text, end)) return [];
  return readPassages(text, book, whole, options);
}
