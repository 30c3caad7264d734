import { matchFrom } from '../forms';
import type { FindOptions, ScriptureRef } from '../scriptureRef';
import { validateScriptureRef } from '../validate';

export const DIGITS = String.raw`\d{1,3}(?!\d)`;
export const ORDINAL = '(?:st|nd|rd|th|d)?';
export const CHAPTER_WORD = String.raw`(?:[Cc](?:h(?:ap(?:ters?|t)?)?|ap?)?\b\.?\s*)`;
export const VERSE_WORD = String.raw`(?:v(?:er(?:s(?:es?)?)?|v|s)?\b\.?\s*)`;
/** A letter that could not be read stands as a dot, and may be a digit. */
export const ENDS = '(?![A-Za-z•])';
/** The 2 of "Rom. 10. 2. Tim. 3" is no verse, nor is the 31 of "Mat. 28. and the 31 of Jeremy". */
const VERSE = String.raw`${VERSE_WORD}?(?<verse>${DIGITS})${ORDINAL}${ENDS}(?!\.? of (?:the )?[A-Z])(?!(?<=\D[123])\.?\s?(?:Sam|Ki[nu]|Chr|Cor|Thes|Tim|Pet|Joh|Ioh))`;

/** After a chapter: ". 19", ", from the 15th", " v. 3" */
const FIRST_VERSE = new RegExp(
  String.raw`(?:\s?[.,:▪]\s*(?:(?:and|from|at)\s)?(?:the\s)?|\s(?=v)|\s(?=\d+\s?[.,;:)]))${VERSE}`,
  'y',
);
/** After a chapter: " and 18", ". & 9", but not the 2 of " and 2 Mach. 7" */
const JOINED_VERSE = new RegExp(
  String.raw`\s?\.?\s(?:and|&)\s(?:the\s)?(?![123]\.?\s?[A-Z])${VERSE}`,
  'y',
);
/** After a verse: "-20", " to the 17th", ", 20", " & 25", ". 20" */
const NEXT_VERSE = new RegExp(
  String.raw`(?:(?<to>\s?[-–—]\s?|\sto\s(?:the\s)?)|(?<comma>\s?(?:,\s*(?:&\s?|and\s)?|&\s?)|\sand\s)|\s?[.:▪]?\s*)${VERSE}`,
  'y',
);
/** After a verse: ", 12.4", ". & chap. 5.7" */
const NEXT_CHAPTER = new RegExp(
  String.raw`\s?\.?(?:[,;]|\s?&)\s*(?:&\s?|and\s)?${CHAPTER_WORD}?(?<chapter>${DIGITS})[.:]\s?${VERSE}`,
  'y',
);
/** After "chap. 9": ". 10", ", and 10th", but not ", 10 ver." */
const LISTED_CHAPTER = new RegExp(
  String.raw`\s?[.,]?\s*(?<and>(?:and|&)\s)?(?:the\s)?(?<digits>${DIGITS})${ORDINAL}(?!\w|[.,]?\s?[Vv]|:\s?\d)`,
  'y',
);
const CHAPTERS_FOLLOWS = /\s[Cc]hapters\b/y;
const NUMBER_FOLLOWS = /[.:]\s?\d/y;
const WORD_FOLLOWS = /\s[a-z]/y;

/** A chapter, a verse or a range, from the first character that is printed of it to the last. */
export interface Passage {
  start: number;
  end: number;
  chapter: number;
  verse?: number;
  /** The last verse of a range, or else the verse. */
  last?: number;
}

/** The same passage with the verse that follows its chapter, if one does. */
export function withFirstVerse(text: string, passage: Passage): Passage {
  const match = matchFrom(FIRST_VERSE, text, passage.end);
  if (!match) return passage;
  const verse = Number(match.groups?.verse);
  return { ...passage, end: passage.end + match[0].length, verse, last: verse };
}

/**
 * The same passage with its verse, as in "Leviticus xviii and 18" and "James 2 and 12". Two chapters
 * would have the same kind of numerals, and the book would have the second.
 */
export function withJoinedVerse(
  text: string,
  book: string,
  passage: Passage,
  { isRoman, verseExists }: FindOptions & { isRoman: boolean },
): Passage {
  const match = matchFrom(JOINED_VERSE, text, passage.end);
  const verse = Number(match?.groups?.verse);
  const isChapter = !isRoman && verse !== passage.chapter && verseExists(book, verse);
  if (!match || isChapter) return passage;
  return { ...passage, end: passage.end + match[0].length, verse, last: verse };
}

/** The first passage of a book, and after a verse those that follow without naming the book again. */
export function readPassages(
  text: string,
  book: string,
  first: Passage,
  { verseExists }: FindOptions,
): ScriptureRef[] {
  const passages = [first];
  let next = nextPassage(text, first);
  while (next && verseExists(book, next.chapter, next.last)) {
    // A range that grew takes the place of its beginning.
    if (next.start === passages.at(-1)?.start) passages.pop();
    passages.push(next);
    next = nextPassage(text, next);
  }
  return toRefs(text, book, passages, { verseExists });
}

/**
 * The chapters of "chapters 6, 7, 8", "Chap. 9. 10. 11.", "chap. 1. and 2." and "the 12th and 13th chapters".
 * None where a verse follows the first, as in "chap. 4.5.".
 */
export function listedChapters(text: string, first: Passage, word = ''): Passage[] {
  const isPlural = word.includes('s');
  const chapters = [first];
  let last = first;
  let isList = isPlural;
  let match = matchFrom(LISTED_CHAPTER, text, first.end);
  while (match) {
    const { and, digits = '' } = match.groups ?? {};
    const chapter = Number(digits);
    if (isPlural ? chapter <= last.chapter : chapter !== last.chapter + 1) break;
    const end = last.end + match[0].length;
    last = { start: last.end + match[0].lastIndexOf(digits), end, chapter };
    chapters.push(last);
    isList ||= !!word && (!!and || chapters.length > 2);
    match = matchFrom(LISTED_CHAPTER, text, end);
  }
  return isList || matchFrom(CHAPTERS_FOLLOWS, text, last.end) ? chapters : [];
}

export function toRefs(
  text: string,
  book: string,
  passages: Passage[],
  { verseExists }: FindOptions,
): ScriptureRef[] {
  return passages.flatMap(({ start, end, chapter, verse, last = 0 }) => {
    const candidate = {
      raw: text.slice(start, end),
      index: start,
      length: end - start,
      book,
      chapter: String(chapter),
      verse: verse ? String(verse) : null,
      rangeEnd: verse && last > verse ? String(last) : null,
      commaVerse: null,
    };
    return validateScriptureRef(candidate, verseExists) ?? [];
  });
}

function nextPassage(text: string, { start, end, chapter, verse, last }: Passage): Passage | null {
  if (!verse || !last) return null;
  const match = matchFrom(NEXT_VERSE, text, end);
  const { to, comma, verse: digits = '' } = match?.groups ?? {};
  const number = Number(digits);
  const nextEnd = end + (match?.[0].length ?? 0);
  if (number === last + 1) return { start, end: nextEnd, chapter, verse, last: number };

  // The 12 of "11.23, 12.4" is a chapter.
  const isVerse = number > last && !matchFrom(NUMBER_FOLLOWS, text, nextEnd);
  if (isVerse && to) return { start, end: nextEnd, chapter, verse, last: number };
  if (isVerse && comma && !matchFrom(WORD_FOLLOWS, text, nextEnd)) {
    const own = end + (match?.[0].lastIndexOf(digits) ?? 0);
    return { start: own, end: nextEnd, chapter, verse: number, last: number };
  }
  return nextChapter(text, end);
}

function nextChapter(text: string, at: number): Passage | null {
  const match = matchFrom(NEXT_CHAPTER, text, at);
  if (!match) return null;
  const { chapter = '', verse } = match.groups ?? {};
  return {
    start: at + match[0].indexOf(chapter),
    end: at + match[0].length,
    chapter: Number(chapter),
    verse: Number(verse),
    last: Number(verse),
  };
}
