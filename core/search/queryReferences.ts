import { findBook, ONE_CHAPTER_BOOKS } from '../bible/books';
import { normalizeBookName } from './bookAliases';

/** A place that a query names. */
export interface QueryReference {
  bookName: string;
  chapter: number;
  /** Empty for the whole chapter. */
  verses: number[];
  raw: string;
  startIdx: number;
  endIdx: number;
}

const ORDINAL = '(?:1st|2nd|3rd|first|second|third|iii|ii|i|[123])';
const REFERENCE = new RegExp(
  String.raw`\b(?<book>(?:${ORDINAL}\s+)?[a-z]+(?:\s*(?:of\s+)?[a-z]+)?)\.?\s+` +
    String.raw`(?<chapter>\d{1,3})(?::(?<verses>\d{1,3}(?:[-,;]\d{1,3})*))?\b`,
  'gi',
);
const LAST_CHAPTER = 200;
const LONGEST_RANGE = 100;

/** "Rom 8:28,29;31" and "Ps 23", also in the middle of a sentence. */
export function parseQueryReferences(query: string): QueryReference[] {
  const refs: QueryReference[] = [];
  const pattern = new RegExp(REFERENCE);
  // Up to here the text belongs to a form that was no reference as a whole.
  let triedUpTo = 0;
  for (let match = pattern.exec(query); match; match = pattern.exec(query)) {
    const endIdx = match.index + match[0].length;
    const ref = readReference(match);
    if (ref && (match.index >= triedUpTo || isPlainReference(match))) {
      refs.push({ ...ref, raw: match[0], startIdx: match.index, endIdx });
      continue;
    }
    // "Read John 3:16": the book begins at one of the next words.
    triedUpTo = Math.max(triedUpTo, endIdx);
    pattern.lastIndex = match.index + (/^\w+/.exec(match[0])?.[0].length ?? 1);
  }
  return refs;
}

function readReference({ groups }: RegExpExecArray) {
  const bookName = normalizeBookName(groups?.book);
  const chapter = Number(groups?.chapter);
  if (!bookName || chapter < 1 || chapter > LAST_CHAPTER) return null;
  if (!groups?.verses && chapter > 1 && ONE_CHAPTER_BOOKS.has(bookName))
    return { bookName, chapter: 1, verses: [chapter] };
  return { bookName, chapter, verses: readVerses(groups?.verses ?? '') };
}

/** "There is 1 God" is not Isaiah 1: after other words, a chapter needs the full name of its book. */
function isPlainReference({ groups: { book = '', verses } = {} }: RegExpExecArray): boolean {
  return Boolean(verses) || findBook(book)?.name.toLowerCase() === book.toLowerCase();
}

function readVerses(list: string): number[] {
  return list.split(/[,;]/).flatMap((piece) => {
    const [first = 0, last = first] = piece.split('-').map(Number);
    if (first < 1) return [];
    const length = last - first + 1;
    return length >= 1 && length <= LONGEST_RANGE
      ? Array.from({ length }, (_, at) => first + at)
      : [];
  });
}
