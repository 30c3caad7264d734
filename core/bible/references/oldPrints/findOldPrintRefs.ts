/**
 * The references of books printed from the 16th to the 19th century: "Mat. 28. 19, 20.",
 * "1. Iohn 2.19. & 5.7", "Exodus xxi, 10", "the 3d verse of the 7th chapter of Genesis". After the
 * name of a book the numbers are read one by one, as long as each can be a verse or chapter there.
 */
import { endOf, inTextOrder, overlapsAny } from '../../../text/spans';
import { matchFrom, scan } from '../forms';
import { parseRomanNumeral } from '../romanNumerals';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { validateScriptureRef } from '../validate';
import { booksNamed } from './bookNames';

const DIGITS = String.raw`\d{1,3}(?!\d)`;
const ORDINAL = '(?:st|nd|rd|th|d)?';
const CHAPTER_WORD = String.raw`(?:[Cc](?:h(?:ap(?:ters?|t)?)?|ap?)?\b\.?\s*)`;
const VERSE_WORD = String.raw`(?:v(?:er(?:s(?:es?)?)?|v|s)?\b\.?\s*)`;
/** A letter that could not be read stands as a dot, and may be a digit. */
const ENDS = '(?![A-Za-z•])';
/** The 2 of "Rom. 10. 2. Tim. 3" is no verse. */
const VERSE = String.raw`${VERSE_WORD}?(?<verse>${DIGITS})${ORDINAL}${ENDS}(?!(?<=\D[123])\.?\s?(?:Sam|Ki[nu]|Chr|Cor|Thes|Tim|Pet|Joh|Ioh))`;

const sticky = (source: string) => new RegExp(source, 'y');

const NAME = /(?:\b([123]|I{1,3})(?:st|nd|d|rd)?\.?\s?)?\b([A-Z][A-Za-z]+)\b/g;
const CHAPTER = sticky(
  String.raw`(?<stop>\s?[.,:;▪]?)\s*(?:the\s)?(?<word>${CHAPTER_WORD})?(?:(?<digits>${DIGITS})${ORDINAL}|(?<roman>[ivx]|[ivxlc]{2,}|[IVXLC]+))${ENDS}(?:\s[Cc]hap(?:ter\b|\.))?`,
);
const FIRST_VERSE = sticky(
  String.raw`(?:\s?[.,:▪]\s*(?:(?:and|from|at)\s)?(?:the\s)?|\s(?=v)|\s(?=\d+\s?[.,;:)]))${VERSE}`,
);
const MORE_VERSES = sticky(
  String.raw`(?:(?<to>\s?[-–—]\s?|\sto\s(?:the\s)?)|(?<comma>\s?(?:,\s*(?:&\s?|and\s)?|&\s?)|\sand\s)|\s?[.:▪]?\s*)${VERSE}`,
);
const NEXT_CHAPTER = sticky(
  String.raw`\s?\.?(?:[,;]|\s?&)\s*(?:&\s?|and\s)?${CHAPTER_WORD}?(?<chapter>${DIGITS})[.:]\s?${VERSE}`,
);

/** What tells "Job 33." from "Job 33 times", where no verse follows. */
const CLOSES = /\s?[.,;:)\]”"’▪&]|\s*$|\s(?:and|to|of|from|is|was)\b/y;
const NUMBER_FOLLOWS = /[.:]\s?\d/y;
const WORD_FOLLOWS = /\s[a-z]/y;
const YEAR_FOLLOWS = /[.,]?\s*1[5-9]\d\d/y;

/** A verse or a range, from the first character of the reference to the last. */
interface Passage {
  start: number;
  end: number;
  chapter: number;
  verse: number;
  last: number;
}

export function findOldPrintRefs(text: string, options: FindOptions): ScriptureRef[] {
  const spoken = findSpokenRefs(text, options);
  const named = scan(text, NAME, (name) => {
    const [, number, word = ''] = name;
    const at = endOf({ index: name.index, length: name[0].length });
    for (const book of booksNamed(number, word)) {
      const start = /^\d/.test(book) ? name.index : at - word.length;
      const refs = readNumbers(text, book, start, at, options);
      const last = refs.at(-1);
      if (last) return { refs, end: endOf(last) };
    }
    return { refs: [], end: at };
  });
  const refs = inTextOrder([...spoken, ...named.filter((ref) => !overlapsAny(ref, spoken))]);
  return inTextOrder([...refs, ...findLooseVerses(text, refs, options)]);
}

function readNumbers(
  text: string,
  book: string,
  start: number,
  at: number,
  options: FindOptions,
): ScriptureRef[] {
  const head = matchFrom(CHAPTER, text, at);
  const { stop = '', word, digits, roman = '' } = head?.groups ?? {};
  const chapter = digits ? Number(digits) : parseRomanNumeral(roman);
  if (!head || !chapter) return [];
  const end = at + head[0].length;

  const first = matchFrom(FIRST_VERSE, text, end);
  const verse = Number(first?.groups?.verse);
  if (first && options.verseExists(book, chapter, verse)) {
    const passage = { start, end: end + first[0].length, chapter, verse, last: verse };
    return readOn(text, book, passage, options);
  }
  // "John C. Smith"
  const isNumeral = digits || word || /^[ivxlc]{2}/.test(roman);
  const isClosed = /\./.test(stop) || word || matchFrom(CLOSES, text, end);
  if (!isNumeral || !isClosed || matchFrom(YEAR_FOLLOWS, text, end)) return [];
  return [refOf(text, book, { start, end, chapter }, options)].filter((ref) => ref !== null);
}

/** The first passage of a book, and those that follow without naming it again. */
function readOn(text: string, book: string, first: Passage, options: FindOptions): ScriptureRef[] {
  const passages = [first];
  for (let current = first; ; ) {
    const next: Passage | null = nextVerses(text, current) ?? nextChapter(text, current);
    if (!next || !options.verseExists(book, next.chapter, next.last)) break;
    if (next.start === current.start) passages.pop();
    passages.push(next);
    current = next;
  }
  return passages
    .map((passage) => refOf(text, book, passage, options))
    .filter((ref) => ref !== null);
}

function nextVerses(text: string, current: Passage): Passage | null {
  const more = matchFrom(MORE_VERSES, text, current.end);
  if (!more) return null;
  const { to, comma, verse = '' } = more.groups ?? {};
  const number = Number(verse);
  const end = current.end + more[0].length;
  if (number === current.last + 1) return { ...current, last: number, end };
  if (number <= current.last || matchFrom(NUMBER_FOLLOWS, text, end)) return null;
  if (to) return { ...current, last: number, end };
  if (!comma || matchFrom(WORD_FOLLOWS, text, end)) return null;
  const start = current.end + more[0].lastIndexOf(verse);
  return { ...current, start, end, verse: number, last: number };
}

function nextChapter(text: string, { end }: Passage): Passage | null {
  const next = matchFrom(NEXT_CHAPTER, text, end);
  if (!next) return null;
  const { chapter = '', verse } = next.groups ?? {};
  return {
    start: end + next[0].indexOf(chapter),
    end: end + next[0].length,
    chapter: Number(chapter),
    verse: Number(verse),
    last: Number(verse),
  };
}

function refOf(
  text: string,
  book: string,
  {
    start,
    end,
    chapter,
    verse,
    last,
  }: Pick<Passage, 'start' | 'end' | 'chapter'> & Partial<Passage>,
  { verseExists }: FindOptions,
): ScriptureRef | null {
  const candidate = {
    raw: text.slice(start, end),
    index: start,
    length: end - start,
    book,
    chapter: String(chapter),
    verse: verse ? String(verse) : null,
    rangeEnd: verse && last && last > verse ? String(last) : null,
    commaVerse: null,
  };
  return validateScriptureRef(candidate, verseExists);
}

const ORDINALS =
  'first second third fourth fifth sixth seventh eighth ninth tenth eleventh twelfth thirteenth fourteenth fifteenth sixteenth seventeenth eighteenth nineteenth twentieth'.split(
    ' ',
  );
const SPOKEN_NUMBER = String.raw`\d{1,3}(?:st|nd|rd|th|d|\.)?|(?:twenty-)?(?:${ORDINALS.join('|')})`;
const SPOKEN = new RegExp(
  String.raw`(?:\b(?<verse>${SPOKEN_NUMBER}) vers?e? of the )?\b(?<chapter>${SPOKEN_NUMBER}) [Cc]hap(?:ter|\.) of (?:the )?(?:(?:[Bb]ooke?|[Gg]ospel|[Ee]pistle)(?: of| to)? (?:the )?)?(?:St\. )?(?:(?<number>[123]|I{1,3})(?:st|nd|d)?\.? )?(?<name>[A-Z][a-z]+)\b`,
  'g',
);

function findSpokenRefs(text: string, options: FindOptions): ScriptureRef[] {
  return scan(text, SPOKEN, (match) => {
    const { verse, chapter = '', number, name = '' } = match.groups ?? {};
    const [book] = booksNamed(number, name);
    const place = { start: match.index, end: match.index + match[0].length };
    if (!book) return { refs: [], end: place.end };
    const first = verse ? null : matchFrom(FIRST_VERSE, text, place.end);
    const given = spokenNumber(verse ?? first?.groups?.verse);
    const end = place.end + (first?.[0].length ?? 0);
    const passage = {
      start: place.start,
      end,
      chapter: spokenNumber(chapter),
      verse: given,
      last: given,
    };
    const refs = given
      ? readOn(text, book, passage, options)
      : [refOf(text, book, { ...place, chapter: passage.chapter }, options)].filter(
          (ref) => ref !== null,
        );
    return { refs, end: endOf(refs.at(-1) ?? { index: place.end, length: 0 }) };
  });
}

function spokenNumber(text = ''): number {
  if (/^\d/.test(text)) return Number.parseInt(text, 10);
  const ordinal = ORDINALS.indexOf(text.replace('twenty-', '')) + 1;
  return ordinal && text.startsWith('twenty-') ? ordinal + 20 : ordinal;
}

const LOOSE_VERSE = new RegExp(
  String.raw`\b(?:[Cc]hap(?:ter)?\b[.:]?\s*(?<chapter>${DIGITS})[.,:]\s*${VERSE_WORD}?|[Vv]er(?:s(?:es?)?)?\b\.?\s*)(?<verse>${DIGITS})${ENDS}`,
  'g',
);
/** Further on, "vers. 40" may be in another chapter. */
const NEAR = 300;

/** After a reference, "vers. 40" is in the same chapter, and "chap. 4. verse 13" in the same book. */
function findLooseVerses(text: string, refs: ScriptureRef[], options: FindOptions): ScriptureRef[] {
  return scan(text, LOOSE_VERSE, (match) => {
    const end = match.index + match[0].length;
    const before = refs.findLast((ref) => endOf(ref) <= match.index);
    const isNear = before && match.index - endOf(before) < NEAR;
    if (!isNear || overlapsAny({ index: match.index, length: match[0].length }, refs)) {
      return { refs: [], end };
    }
    const verse = Number(match.groups?.verse);
    const chapter = Number(match.groups?.chapter ?? before.chapter);
    const passage = { start: match.index, end, chapter, verse, last: verse };
    const found = options.verseExists(before.book, chapter, verse)
      ? readOn(text, before.book, passage, options)
      : [];
    return { refs: found, end: endOf(found.at(-1) ?? { index: end, length: 0 }) };
  });
}
