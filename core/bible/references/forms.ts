import { spanOf } from '../../text/spans';
import { NUMBERED_BOOK } from './bookNames';
import { UNIT } from './englishWords';
import { romanNumeralValue } from './romanNumerals';
import type { Candidate } from './scriptureRef';

// The pieces of which the patterns of references are made. They name their numbers alike, so that
// one function reads them all.

export const CHAPTER = String.raw`(?<chapter>\d{1,3})`;
export const ROMAN_CHAPTER = '(?<roman>[ivxlc]{1,8})';
export const VERSE = String.raw`(?<verse>\d{1,3})`;
const DASH = String.raw`\s*[-–—]\s*`;
const TO = String.raw`(?:${DASH}|\s+(?:to|through)\s+)`;
/** "Luke 1:46b-55", as lectionaries have it */
const HALF_VERSE = '(?:[abc](?=[-–—]))?';
/** After a verse: the last one, also in a later chapter, but not the "2" of "1 John v. 14-2 John 6". */
export const RANGE = String.raw`(?:${HALF_VERSE}${TO}(?:(?<laterEnd>(?:\d{1,3}:|[ivxlc]+\.\s?)\d{1,3})(?!\d)|(?!${NUMBERED_BOOK}[\s.])(?<rangeEnd>\d+)(?!\d|:\d)))?`;
/** A verse or a range of verses. */
export const VERSES = VERSE + RANGE;
export const LATIN_OR_GREEK_LETTER = String.raw`[A-Za-z\u0370-\u03ff\u1f00-\u1fff]`;

/** Tells a verse from a count, a date, a size ("13-3/8 × 10"), the number of a list's item or of the next book. */
export const ENDS_AS_VERSE = String.raw`(?![\d:]|(?:[-–]\d*)?\s?[/×½¼¾⅛⅜⅝⅞]|[.(]\d|st\b|[nr]?d\b|\s*[A-Z]|\.\s+(?:[a-z\d]|$)|[\s-]+(?:${UNIT})\b)`;

/** A pattern that matches any of the texts as they stand, the longest first. */
export function anyOf(texts: Iterable<string>): string {
  const longestFirst = [...texts].sort((a, b) => b.length - a.length);
  const patterns = longestFirst.map((text) => text.replaceAll('.', '\\.').replaceAll(' ', '\\s'));
  return `(?:${patterns.join('|')})`;
}

/** The next match of a global pattern, or the match of a sticky one, from a place in the text. */
export function matchFrom(pattern: RegExp, text: string, at: number): RegExpExecArray | null {
  pattern.lastIndex = at;
  return pattern.exec(text);
}

/** Reads one match of a global pattern after the other, each from where the last reading ended. */
export function scan<Ref>(
  text: string,
  pattern: RegExp,
  read: (match: RegExpExecArray) => { refs: Ref[]; end: number },
): Ref[] {
  const found: Ref[] = [];
  let match = matchFrom(pattern, text, 0);
  while (match) {
    const { refs, end } = read(match);
    found.push(...refs);
    match = matchFrom(pattern, text, end);
  }
  return found;
}

/** What a match says of a book; `chapter` stands in where it names none. */
export function candidateOf(match: RegExpExecArray, book: string, chapter = ''): Candidate {
  const numbers = match.groups ?? {};
  const laterEnd = numbers.laterEnd ?? numbers.lastChapter;
  return {
    raw: match[0],
    book,
    chapter: numbers.roman
      ? (romanNumeralValue(numbers.roman) ?? '')
      : (numbers.chapter ?? chapter),
    verse: numbers.verse ?? null,
    rangeEnd: numbers.rangeEnd ?? null,
    commaVerse: numbers.commaVerse ?? null,
    laterEnd: laterEnd ? inDigits(laterEnd) : null,
    ...spanOf(match),
  };
}

/** "vi. 4" as "6:4" */
function inDigits(place: string): string {
  return place
    .replace(/^[ivxlc]+/i, (numeral) => romanNumeralValue(numeral) ?? '')
    .replace(/\.\s?(?=\d)/, ':');
}

/** "Hist. Eccles. iv. 23" is a history of the Church, and "De Gen. 3" a book on Genesis. */
export const TITLE_BEFORE = /\b(?:[Hh]ist(?:oriae)?|[Dd]e(?: unitate)?|[Rr]ep(?:ub)?)\.?\s+$/;

/** Words with which a sentence begins, and not the name of what has the number. */
export const LEADS_TO_REFERENCE =
  '(?:See|Comp(?:are)?|Cf|Chs?|Chaps?|Chapters?|Verses?|In|At|And|Also|So|Thus|Again|But|From|The|Notes?|Read|For|To)';
