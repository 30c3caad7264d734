/**
 * The places that a reader names, however they are written: "John 3:16", "jn 3 16", "John 3 v 16",
 * "Rom. viii. 28", "Psalm 23", "Matthew 5-7", "Rom 8:28, 31; 12:1". After the name of a book the
 * numbers are read one by one; what a part leaves out is as in the part before.
 */
import { type BookInfo, findBook, ONE_CHAPTER_BOOKS } from '../bible/books';
import { matchFrom, scan } from '../bible/references/forms';
import { parseRomanNumeral, toRomanNumeral } from '../bible/references/romanNumerals';
import type { VerseRef } from '../bible/references/scriptureRef';
import { endOf, type Span } from '../text/spans';
import {
  bookSpelled,
  bookWithChapter,
  LONG_TITLES,
  normalizeBookName,
  SAINT,
  TITLED,
} from './bookAliases';
import { splitVersion } from './namedVersion';
import { NO_NUMBER_AFTER, NO_NUMBER_BEFORE, SPELLED_NUMBER, SPELLED_ORDINAL } from './spellNumbers';
import { writtenPlace } from './spokenPlace';

/** A chapter, a verse or a range of verses. */
export interface Passage {
  book: string;
  chapter: number;
  /** Absent for the whole chapter. */
  verse?: number;
  /** The last verse of a range. No chapter has more than `LAST_VERSE`, which stands for its end. */
  rangeEnd?: number;
}

/** All that one name of a book leads to in a longer text. */
interface NamedPassages extends Span {
  passages: Passage[];
}

export const LAST_VERSE = 176;

/** "Is. liii." does not begin with the number of a book. */
const ORDINAL = '(?:(?:1st|2nd|3rd|first|second|third|iii|ii|i)(?![a-z])|[123])';
const BOOK = String.raw`(?<![a-z\d])(?<book>(?:${ORDINAL}\.?\s*${TITLED}??)?(?:song\s+of\s+(?:solom[ao]n|songs|sol)|acts\s+of\s+the\s+apostles|${LONG_TITLES}|[a-z]+))`;
const NUMBER = String.raw`(?:\d{1,3}(?!\d)|(?<![a-z])[ivxlc]+(?![a-z\d]))`;
const CHAPTER = String.raw`(?:(?:chapters?|chap|ch)\b\.?\s*)?(?<chapter>${NUMBER})`;
const VERSE_WORD = String.raw`(?:verses?|vers?|vss?|vv?)(?![a-z])\.?\s*`;
const VERSE = String.raw`(?<verse>\d{1,3})(?!\d)`;

/** "Jude verse 3": a book of one chapter. */
const ONLY_CHAPTER = String.raw`(?:(?<=\b(?:jude|philemon|obadiah|[23]\s?john)\s*)${VERSE_WORD})?`;

const HEAD = new RegExp(String.raw`${BOOK}[.,]?\s*${ONLY_CHAPTER}${CHAPTER}`, 'gi');
const sticky = (source: string) => new RegExp(source, 'iy');
const FIRST_VERSE = sticky(
  String.raw`(?:\s*[:.]\s*|,(?=\d+(?![\d,;:.]))|[\s,.:]*${VERSE_WORD})${VERSE}|\s+(?<bare>\d{1,3})(?!\d)`,
);
/** Old books print a comma after a roman chapter. */
const VERSE_AFTER_ROMAN = sticky(String.raw`\s*,\s*${VERSE}`);
const RANGE_END = sticky(
  String.raw`(?:[abc](?=[-–—]))?\s*(?:[-–—]|\b(?:to|through|thru)\b)\s*(?:${CHAPTER}\s*[:.]\s*)?(?:${VERSE_WORD})?${VERSE}`,
);
const NEXT = sticky(
  String.raw`\s*(?<mark>[,;&]|\band\b)[\s,;&]*(?:${CHAPTER}\s*[:.]\s*|${VERSE_WORD})?${VERSE}(?!\s*(?!and\b)[a-z]{2})`,
);
/** "16a"; "16f." goes on to the next verse, and "16ff." to the end of the chapter. */
const SUFFIX = sticky(String.raw`(?:[abc]|\s*(?<following>ff?))(?![a-z])\.?`);

/** In a sentence, "there is 1 God" names no chapter. */
const ALSO_WORDS = new Set(
  'is am he ho so la da de pro re ex ep act mar jam number song songs'.split(' '),
);

/** The book that a text names and nothing else; null for a word such as "song". */
export function readBookName(text: string): string | null {
  const name = text.trim().toLowerCase();
  return name.length < 3 || ALSO_WORDS.has(name) ? null : bookSpelled(name);
}

/** "The book of Job 38", "the Epistle to the Hebrews 11:1", "John 3:16 NIV" */
const THE_BOOK_OF = String.raw`(?:the\s+)?(?:(?!${LONG_TITLES})(?:${TITLED}|gospel\s+(?:of|according\s+to)\s+(?:${SAINT})?))?`;
const BOOK_OF = new RegExp(`^${THE_BOOK_OF}`, 'i');

/** Null unless the whole text names places, as they are written or said. */
export function readPassages(text: string): Passage[] | null {
  const place = splitVersion(text)[0].replace(BOOK_OF, '');
  return (
    readUnnumbered(place) ?? readWhole(place) ?? readWhole(writtenPlace(place).replace(BOOK_OF, ''))
  );
}

/** "Corinthians 13" may be in either letter. */
function readUnnumbered(text: string): Passage[] | null {
  const [name = ''] = /^[a-z]+/i.exec(text) ?? [];
  if (bookSpelled(name) || !bookSpelled(`1 ${name}`)) return null;
  const passages = ['1', '2'].flatMap((number) => readWhole(`${number} ${text}`) ?? []);
  return passages.length > 0 ? passages : null;
}

/**
 * The places that a whole text names in chapters that the Bible does not have: "Psalm 151". A higher
 * number than any chapter or verse has is no place: "Revelation 666".
 */
export function readMissingChapters(text: string): Passage[] | null {
  if (readPassages(text)) return null;
  const place = splitVersion(text)[0].replace(BOOK_OF, '');
  const read = (written: string) => readWhole(written, isPlainName, LAST_VERSE);
  return read(place) ?? read(writtenPlace(place));
}

function readWhole(
  text: string,
  isMeant: IsMeant = () => true,
  mostChapters?: number,
): Passage[] | null {
  const passages: Passage[] = [];
  let end = 0;
  for (const found of findNamed(text, isMeant, mostChapters)) {
    if (!/^[\s,;&]*(?:and\s+)?$/i.test(text.slice(end, found.index))) return null;
    passages.push(...found.passages);
    end = endOf(found);
  }
  return passages.length > 0 && /^[\s.,;]*$/.test(text.slice(end)) ? passages : null;
}

const NAME = String.raw`(?:song\s+of\s+(?:solomon|songs)|(?:(?:first|second|third|[123])\s+${TITLED}?)?[a-z]+)`;
const SAID_NUMBER = String.raw`(?:${SPELLED_NUMBER}|\b\d{1,3}\b)`;
const SAID_ORDINAL = String.raw`(?:the\s+)?${NO_NUMBER_BEFORE}(?:${SPELLED_ORDINAL}|\b\d{1,3}(?:st|nd|rd|th))`;
const SAID_VERSES = String.raw`${SAID_NUMBER}(?:\s+(?:to|through|and)\s+${SAID_NUMBER})?`;
const VERSE_OF = String.raw`(?:${SAID_ORDINAL}\s+verse|\bverses?\s+${SAID_VERSES})\s+(?:of|in)\s+`;
const VERSE_BEHIND = String.raw`(?:,?\s+verses?\s+${SAID_VERSES}${NO_NUMBER_AFTER})?`;

/** "the 23rd Psalm", "verse 4 of chapter 13 of First Corinthians", "Acts chapter two verse four" */
const SAID = new RegExp(
  [
    String.raw`(?:${VERSE_OF})?${SAID_ORDINAL}\s+psalm\b${VERSE_BEHIND}`,
    String.raw`\bpsalm\s+number\s+${SAID_NUMBER}`,
    String.raw`(?:${VERSE_OF})?(?:${SAID_ORDINAL}\s+chapter|\bchapter\s+${SAID_NUMBER})\s+of\s+${THE_BOOK_OF}(?<of>${NAME})${VERSE_BEHIND}`,
    String.raw`${VERSE_OF}(?<in>${NAME})\s+${SAID_NUMBER}(?!:\d)`,
    String.raw`\b(?<book>${NAME}),?\s+chapter\s+${SPELLED_NUMBER}(?:,?\s+verses?\s+${SAID_VERSES})?${NO_NUMBER_AFTER}`,
  ].join('|'),
  'gi',
);
/** "Explain Isaiah fifty three", but not "Daniel four beasts". */
const SAID_SHORT = new RegExp(
  String.raw`\b(?<book>${NAME})\s+${SPELLED_NUMBER}(?:,?\s+(?:verses?\s+)?${SAID_VERSES}${NO_NUMBER_AFTER}|(?=\s*(?:$|[?!.,;:]|\s(?:about|and|for|is|means?|says?|teach(?:es)?)\b)))`,
  'gi',
);

/** The places that a question names, in its order: "What did Spurgeon say about Psalm 23?" */
export function findPassages(text: string): NamedPassages[] {
  // "John, I have need of thee" names no chapter.
  const written = findNamed(
    text,
    (book, { verse }, chapter) =>
      verse !== undefined || (isPlainName(book) && chapter.toLowerCase() !== 'i'),
  );
  const said = findSaidPassages(text);
  const isApart = (place: Span) =>
    said.every((other) => endOf(place) <= other.index || endOf(other) <= place.index);
  return [...written.filter(isApart), ...said].sort((a, b) => a.index - b.index);
}

/** Only those that are written as they are said: "the 23rd Psalm", "John three sixteen". */
export const findSaidPassages = (text: string) =>
  [SAID, SAID_SHORT].flatMap((form) => findSaid(text, form));

function findSaid(text: string, pattern: RegExp): NamedPassages[] {
  return [...text.matchAll(pattern)].flatMap(({ 0: place, index, groups }) => {
    const isBook = isPlainName(groups?.of ?? groups?.in ?? groups?.book ?? 'psalm');
    const passages = isBook && readPassages(place);
    return passages ? [{ passages, index, length: place.length }] : [];
  });
}

const isPlainName = (book: string) =>
  !ALSO_WORDS.has(book.toLowerCase()) && normalizeBookName(book) !== null;

type IsMeant = (book: string, first: Passage, chapter: string) => boolean;

function findNamed(text: string, isMeant: IsMeant, mostChapters?: number): NamedPassages[] {
  return scan(text, HEAD, (head) => {
    const { book: name = '', chapter = '' } = head.groups ?? {};
    const book = findBook(bookWithChapter(name, readNumber(chapter)));
    const { passages, end } = book
      ? readNumbers(
          text,
          head.index + head[0].length,
          { ...book, chapters: mostChapters ?? book.chapters },
          chapter,
        )
      : { passages: [], end: 0 };
    const [first] = passages;
    // "Read John 3:16": the book begins at one of the next words.
    if (!first || !isMeant(name, first, chapter))
      return { refs: [], end: head.index + (/^\w+/.exec(head[0])?.[0].length ?? 1) };
    return { refs: [{ passages, index: head.index, length: end - head.index }], end };
  });
}

/** The chapter with its verses, and the parts that follow without naming the book again. */
function readNumbers(text: string, start: number, book: BookInfo, firstChapter: string) {
  const passages: Passage[] = [];
  let end = start;
  const take = (match: RegExpExecArray | null) => {
    end += match?.[0].length ?? 0;
    return match?.groups;
  };
  const add = (chapter: number, verse?: number) => {
    const last = take(matchFrom(RANGE_END, text, end));
    // "Jude 1" is the chapter, and "Jude 1-4" are verses.
    const isVerse = !verse && (chapter > 1 || last) && ONE_CHAPTER_BOOKS.has(book.name);
    const place = isVerse ? { chapter: 1, verse: chapter } : { chapter, verse };
    const { following } = take(matchFrom(SUFFIX, text, end)) ?? {};
    if (place.verse && !last && following) {
      const rangeEnd = following === 'f' ? place.verse + 1 : LAST_VERSE;
      passages.push({ book: book.name, ...place, verse: place.verse, rangeEnd });
    } else passages.push(...rangeOf(book, place, last && { ...last }));
  };

  const chapter = readNumber(firstChapter);
  if (!chapter) return { passages, end };
  const afterRoman = /\d/.test(firstChapter) ? null : matchFrom(VERSE_AFTER_ROMAN, text, end);
  const first = take(afterRoman ?? matchFrom(FIRST_VERSE, text, end));
  add(chapter, Number(first?.verse ?? first?.bare) || undefined);

  for (let next = matchFrom(NEXT, text, end); next; next = matchFrom(NEXT, text, end)) {
    const before = passages.at(-1);
    const { mark, chapter, verse } = take(next) ?? {};
    const number = Number(verse);
    // Who types "John 3;16" has missed the colon; between chapters stands a space.
    const mayBeVerse = mark === ',' || /^;\d/.test(next[0]);
    // "Rom 8:28; 12" goes on with a chapter.
    const isVerse = before?.verse && (mark !== ';' || number > before.verse);
    const isFirstVerse =
      before &&
      !before.verse &&
      (number > book.chapters || (mayBeVerse && isVerseOf(before.chapter, number, book)));
    if (chapter) add(readNumber(chapter), number);
    else if (isFirstVerse) add(passages.pop()?.chapter ?? 0, number);
    else if (before && isVerse) add(before.chapter, number);
    else add(number);
  }
  return { passages: passages.filter(({ chapter }) => chapter <= book.chapters), end };
}

/**
 * Whether "John 3, 16" names a verse. A list of chapters goes on upwards, most often with the next
 * one or, as in "Psalms 1, 8, 15" and "Isaiah 6, 53", with a number that few chapters reach.
 */
function isVerseOf(chapter: number, number: number, { name, chapters, verses }: BookInfo): boolean {
  const isUsual = name !== 'Psalms' && number > chapter + 1 && number < verses / chapters;
  return number <= chapter || isUsual;
}

/** One passage for each chapter that the range touches. */
function rangeOf(
  { name: book, chapters }: BookInfo,
  { chapter, verse }: Pick<Passage, 'chapter' | 'verse'>,
  last?: { chapter?: string; verse?: string },
): Passage[] {
  const number = Number(last?.verse);
  if (!last || number < 1) return [{ book, chapter, ...(verse && { verse }) }];
  if (verse && !last.chapter)
    return [number > verse ? { book, chapter, verse, rangeEnd: number } : { book, chapter, verse }];

  const lastChapter = Math.min(last.chapter ? readNumber(last.chapter) : number, chapters);
  const passages: Passage[] = [];
  for (let at = chapter; at <= lastChapter; at += 1) {
    const from = at === chapter ? verse : undefined;
    const to = at === lastChapter && last.chapter ? number : undefined;
    const verses = (from || to) && { verse: from ?? 1, rangeEnd: to ?? LAST_VERSE };
    passages.push({ book, chapter: at, ...verses });
  }
  return passages;
}

/** 0 for letters that are no numeral: "ill" has only roman ones. */
function readNumber(text: string): number {
  if (/\d/.test(text)) return Number(text);
  const number = parseRomanNumeral(text) ?? 0;
  return toRomanNumeral(number) === text.toUpperCase() ? number : 0;
}

/** What a printed reference cites, as `findScriptureRefs` and its like give it. */
export function passagesOf({ commaVerse, ...ref }: VerseRef): Passage[] {
  const { book, chapter, verse, rangeEnd, laterEnd } = ref;
  const place = { book, chapter: Number(chapter), ...(verse && { verse: Number(verse) }) };
  // Of "John 3:16, 18-20" the range belongs to the 18.
  if (verse && commaVerse) return [place, ...passagesOf({ ...ref, verse: commaVerse })];

  const info = findBook(book);
  if (!laterEnd || !info) return [rangeEnd ? { ...place, rangeEnd: Number(rangeEnd) } : place];
  const [last = '', lastVerse] = laterEnd.split(':');
  return rangeOf(info, place, lastVerse ? { chapter: last, verse: lastVerse } : { verse: last });
}

/** Whether two passages have a verse in common. */
export function passagesMeet(a: Passage, b: Passage): boolean {
  const isSameChapter = a.book === b.book && a.chapter === b.chapter;
  return isSameChapter && (a.verse ?? 1) <= lastVerseOf(b) && (b.verse ?? 1) <= lastVerseOf(a);
}

/** Whether two texts name a verse in common. Its words may stand behind a dash. */
export function nameSameVerse(...texts: [one: string, other: string]): boolean {
  const [one = [], others = []] = texts.map(
    (text) => readPassages(text.split(' — ')[0] ?? '') ?? [],
  );
  return one.some((a) => others.some((b) => passagesMeet(a, b)));
}

const lastVerseOf = ({ verse = LAST_VERSE, rangeEnd = verse }: Passage) => rangeEnd;

/** Iohn, Canticles, Apocalypse, Qoheleth */
const OTHER_INITIALS: Record<string, string> = { J: 'I', S: 'C', R: 'A', E: 'Q' };

/** Quick, so that most texts need not be read for their citations. */
export function mayCite(text: string, { book, chapter }: Pick<Passage, 'book'> & Partial<Passage>) {
  const initial = book.replace(/^\d /, '').charAt(0);
  const name = new RegExp(
    `\\b(?:[1-3]|i{1,3})?[${initial}${OTHER_INITIALS[initial] ?? ''}][a-z]*(?:\\W{1,3}[\\divxlc]|\\d)`,
    'i',
  );
  if (!name.test(text)) return false;
  if (!chapter || ONE_CHAPTER_BOOKS.has(book)) return true;
  return new RegExp(
    `(?<!\\d)${chapter}(?!\\d)|\\b${toRomanNumeral(chapter)}(?![a-z\\d])`,
    'i',
  ).test(text);
}
