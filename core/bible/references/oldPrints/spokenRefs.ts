/** "the 3d verse of the 7th chapter of Genesis", "the twenty-first chapter of Revelation" */
import { NO_NUMBER_BEFORE, ordinalNumber, SPELLED_ORDINAL } from '../../../search/spellNumbers';
import { endOf } from '../../../text/spans';
import { scan } from '../forms';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { booksNamed } from './bookNames';
import { readPassages, withFirstVerse } from './readPassages';

const NUMBER = String.raw`\d{1,3}(?:st|nd|rd|th|d|\.)?|${NO_NUMBER_BEFORE}${SPELLED_ORDINAL}`;
const SPOKEN = new RegExp(
  String.raw`(?:\b(?<verse>${NUMBER}) vers?e? of the )?\b(?<chapter>${NUMBER}) [Cc]hap(?:ter|\.) of (?:the )?(?:(?:[Bb]ooke?|[Gg]ospel|[Ee]pistle)(?: of| to)? (?:the )?)?(?:St\. )?(?:(?<number>[123]|I{1,3})(?:st|nd|d)?\.? )?(?<name>[A-Z][a-z]+)\b`,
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
