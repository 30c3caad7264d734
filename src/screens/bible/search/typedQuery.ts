/*
 * Typed text is sorted into a chapter to open, passages to read or words to search for, by trying
 * the strictest reading first and falling back to words. A lone place that exists becomes a
 * chapter, and other places stay passages, even those the Bible lacks. A separate reader finds a
 * book that is named behind search words.
 */
import { books, ONE_CHAPTER_BOOKS, type Testament } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { isEnglishWord } from '@core/bible/references/englishWords';
import { isStrongsNumber } from '@core/search/lemmas';
import { withoutVersion } from '@core/search/namedVersion';
import {
  type Passage,
  readBookName,
  readMissingChapters,
  readPassages,
} from '@core/search/passages';
import { verseExists } from '@/scripture/verseCounts';

/** What the text in the search field asks for. */
export type TypedQuery =
  | { kind: 'chapter'; passage: ChapterRef; verse: number | null }
  | { kind: 'passages'; passages: Passage[] }
  | { kind: 'words'; query: string; testament?: Testament };

export function readTypedQuery(typed: string): TypedQuery {
  const text = typed.trim();
  // "G26" is a Greek word, and not the 26th chapter of Genesis.
  if (isStrongsNumber(text)) return { kind: 'words', query: text };
  // A bare book name opens its first chapter.
  const book = readBookName(text);
  if (book) return { kind: 'chapter', passage: { book, chapter: 1 }, verse: null };

  // A later reader is asked only if the one before gave null or undefined. An empty list also ends
  // the chain, and the text is then taken as words.
  const passages = readPassages(text) ?? readFirstBook(text) ?? readMissingChapters(text);
  const [first] = passages ?? [];
  if (!passages || !first) return { kind: 'words', ...readWords(text) };
  // A colon asks for the verse itself, so "John 3:16" is read as a passage even though it is one
  // place.
  const isOnePlace = passages.length === 1 && !first.rangeEnd && !text.includes(':');
  if (isOnePlace && leadsToChapter(first))
    return { kind: 'chapter', passage: first, verse: first.verse ?? null };
  return { kind: 'passages', passages };
}

/** "Jude 3" leads to its verse as "John 3" leads to its chapter. */
function leadsToChapter({ book, chapter, verse }: Passage): boolean {
  // A place that does not exist, such as "John 30", is refused here and stays a passage.
  return (!verse || ONE_CHAPTER_BOOKS.has(book)) && verseExists(book, chapter, verse);
}

/** "Jo 1" is a chapter of the first book that begins so. */
function readFirstBook(text: string): Passage[] | null {
  // Without a match the name is empty, so no book is looked for and the result is null.
  const [, name = '', number] = /^(\d? ?[a-z]+)\.? *(\d+)$/i.exec(text) ?? [];
  // Case and the first space are ignored, so "1 jo" fits "1 John".
  const letters = (of: string) => of.toLowerCase().replace(' ', '');
  const book = name && books.find((each) => letters(each.name).startsWith(letters(name)));
  const chapter = Number(number);
  // Only the first fitting book is tried. "Jo 25" is null, as Joshua has 24 chapters, and does not
  // go on to Job.
  return book && chapter >= 1 && chapter <= book.chapters ? [{ book: book.name, chapter }] : null;
}

const TESTAMENTS: [Testament, string][] = [
  ['NT', 'new testament|nt'],
  ['OT', 'old testament|ot'],
];

/** "love in the new testament", "love NT" */
function readWords(text: string): { query: string; testament?: Testament } {
  for (const [testament, names] of TESTAMENTS) {
    const within = `\\b(?:in|from|of|only|within|throughout)\\s+(?:the\\s+)?(?:${names})\\b`;
    const short = testament.toLowerCase();
    // The full names need a word such as "in" before them, or must open the text. At the end only
    // the short form counts, after a space, so "hot coals" keeps its "ot".
    const query = text.replace(new RegExp(`${within}|^(?:${names})\\s|\\s${short}$`, 'gi'), ' ');
    const words = query.replace(/\s+/g, ' ').trim();
    // "in the NT" would leave no words, so it is searched for as it stands.
    if (query !== text && words) return { query: words, testament };
  }
  return { query: withoutVersion(text.replace(/\s+/g, ' ')) };
}

/** "love in Romans", "faith Hebrews", but not "I lost my job". */
export function readBookAfterWords(query: string) {
  const [, within = '', named = ''] =
    /^(.+)\s+in\s+(?:the\s+book\s+of\s+)?(.+)$/i.exec(query) ?? [];
  // The text before and after the last "in" is put in the shape of a regex match, so both ways are
  // read alike. If an "in" was found, the last word is not tried as well.
  const [, words = '', name = ''] = within ? [query, within, named] : (LAST_WORD.exec(query) ?? []);
  const book = isEnglishWord(name, false) ? null : readBookName(name);
  return book ? { words, book, isSurelyBook: within !== '' } : null;
}

/**
 * The first part is lazy so that a book keeps its number: "love 1 John" splits into "love" and "1
 * John", not "love 1" and "John".
 */
const LAST_WORD = /^(.+?)\s+((?:[1-3]\s)?\S+)$/;
