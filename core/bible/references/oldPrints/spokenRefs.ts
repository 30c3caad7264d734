/** "the 3d verse of the 7th chapter of Genesis", "the twenty-first chapter of Revelation", "the 28th. of Mat." */
import { NO_NUMBER_BEFORE, ordinalNumber, SPELLED_ORDINAL } from '../../../search/spellNumbers';
import { endOf } from '../../../text/spans';
import { scan } from '../forms';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { booksNamed } from './bookNames';
import { readPassages, withFirstVerse } from './readPassages';

const DIGITS = String.raw`\d{1,3}(?:st|nd|rd|th|d)?\.?`;
const NUMBER = `${DIGITS}|${NO_NUMBER_BEFORE}${SPELLED_ORDINAL}`;
/** Without the word, "the 20th of Mar." is a day, and "the 1st of John" his first epistle. */
const CHAPTER_WORD = String.raw`(?: [Cc]hap(?:ter|\.)|(?<=\b[Tt]h(?:e|is|at) ${DIGITS})(?! of Mar\b|(?<=\b[123]\D{0,3}) of John\b))`;
/** "The 27. Acts. 22." is chapter 27, but "the 2 Pet. 2." the second epistle. */
const NO_OF = String.raw`(?<=\b[Tt]he (?:[4-9]|\d{2,3})\D{0,3})(?= (?!Mar\b)[A-Z][a-z]+\.? \d{1,3}\b)`;
const SPOKEN = new RegExp(
  String.raw`(?:\b(?<verse>${NUMBER}) vers?e? of the )?\b(?<chapter>${NUMBER})(?:${CHAPTER_WORD} of|${NO_OF}) (?:the )?(?:(?:[Bb]ooke?|[Gg]ospel|[Ee]pistle)(?: of| to)? (?:the )?)?(?:St\. )?(?:(?<number>[123]|I{1,3})(?:st|nd|d)?\.? )?(?<name>[A-Z][a-z]+)\b`,
  'g',
);

export function findSpokenRefs(text: string, options: FindOptions): ScriptureRef[] {
  return scan(text, SPOKEN, (match) => {
    const { verse, chapter, number, name = '' } = match.groups ?? {};
    const [start, end] = [match.index, match.index + match[0].length];
    const [book] = booksNamed(number, name);
    if (!book) return { refs: [], end };
    const spoken = { start, end, chapter: numberOf(chapter) };
    const passage = verse
      ? { ...spoken, verse: numberOf(verse), last: numberOf(verse) }
      : withFirstVerse(text, spoken);
    const refs = readPassages(text, book, passage, options);
    return { refs, end: Math.max(end, ...refs.map(endOf)) };
  });
}

const numberOf = (text = '') => Number.parseInt(text, 10) || ordinalNumber(text);
