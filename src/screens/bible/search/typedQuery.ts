import { books, findBook, ONE_CHAPTER_BOOKS, type Testament } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { normalizeBookName } from '@core/search/bookAliases';
import { isStrongsNumber } from '@core/search/lemmas';
import type { VerseRef } from '@/scripture/verseRef';

/** What the text in the search field asks for. */
export type TypedQuery =
  | { kind: 'chapter'; passage: ChapterRef; verse: number | null }
  | { kind: 'passages'; passages: VerseRef[] }
  | { kind: 'words'; query: string; testament?: Testament };

export function readTypedQuery(typed: string): TypedQuery {
  const text = typed.trim();
  // "G26" is a Greek word, and not the 26th chapter of Genesis.
  if (isStrongsNumber(text)) return { kind: 'words', query: text };
  const chapter = readChapter(text);
  if (chapter) return { kind: 'chapter', ...chapter };
  const passages = readPassages(text);
  return passages ? { kind: 'passages', passages } : { kind: 'words', ...readWords(text) };
}

const BOOK = String.raw`(?<book>(?:\d\s*)?[a-z](?:[a-z.\s]*[a-z])?)\.?\s*`;
const CHAPTER = new RegExp(String.raw`^${BOOK}(?<number>\d+)$`, 'i');

function readChapter(text: string) {
  const { book: name = '', number } = CHAPTER.exec(text)?.groups ?? {};
  const book = bookByBeginning(name) ?? findBook(normalizeBookName(name));
  const count = Number(number);
  if (!book || count < 1) return null;
  if (count <= book.chapters) return { passage: { book: book.name, chapter: count }, verse: null };
  const isVerse = ONE_CHAPTER_BOOKS.has(book.name) && count <= book.verses;
  return isVerse ? { passage: { book: book.name, chapter: 1 }, verse: count } : null;
}

/** The first book of that name, or that begins so: "1cor", "Jo". */
function bookByBeginning(name: string) {
  const wanted = letters(name);
  return (
    books.find((book) => letters(book.name) === wanted) ??
    books.find((book) => letters(book.name).startsWith(wanted))
  );
}

const letters = (name: string) => name.toLowerCase().replace(/[.\s]/g, '');

const PASSAGE = new RegExp(
  String.raw`^(?:${BOOK})?(?:(?<chapter>\d+):)?(?<first>\d+)(?:\s*[-–]\s*(?<last>\d+))?$`,
  'i',
);

/** "Rom 8:28, 29; 12:1": what a part leaves out is as in the part before. Null for other texts. */
function readPassages(text: string): VerseRef[] | null {
  const passages: VerseRef[] = [];
  for (const part of text.split(/[,;]/).filter((each) => each.trim())) {
    const { groups } = PASSAGE.exec(part.trim()) ?? {};
    const before = groups?.book ? undefined : passages.at(-1);
    const book = groups?.book ? normalizeBookName(groups.book) : before?.book;
    if (!groups || !book) return null;
    const { chapter = before?.verse ? before.chapter : oneChapterOf(book), first, last } = groups;
    if (chapter) passages.push({ book, chapter, verse: first, rangeEnd: last });
    else if (!last && first) passages.push({ book, chapter: first });
    else return null;
  }
  const isOneChapter = passages.length === 1 && !passages[0]?.verse;
  return passages.length === 0 || isOneChapter ? null : passages;
}

const oneChapterOf = (book: string) => (ONE_CHAPTER_BOOKS.has(book) ? '1' : undefined);

const TESTAMENTS: [Testament, string][] = [
  ['NT', 'new testament|nt'],
  ['OT', 'old testament|ot'],
];

/** "love in the new testament" */
function readWords(text: string): { query: string; testament?: Testament } {
  for (const [testament, names] of TESTAMENTS) {
    const within = `\\b(?:in|from|of|only|within|throughout)\\s+(?:the\\s+)?(?:${names})\\b`;
    const query = text.replace(new RegExp(`${within}|^(?:${names})\\s`, 'gi'), ' ');
    const words = query.replace(/\s+/g, ' ').trim();
    if (query !== text && words) return { query: words, testament };
  }
  return { query: text.replace(/\s+/g, ' ') };
}
