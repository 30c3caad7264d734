/**
 * The lexicons that are books of the library. An index says where the articles of a word stand in
 * the book's file, and only those bytes of it are read.
 */
import {
  LEXICON_BOOKS,
  type LexiconBook,
  type LexiconBookEntry,
  type LexiconBookIndex,
} from '@contract/lexicons';
import type { LibraryTarget } from '@contract/screens/library';
import { bookPath } from '@core/books/catalog';
import {
  paragraphRangeText,
  plainLemma,
  shardLetter,
  splitBookParagraphs,
} from '@core/books/lexiconText';
import { readJsonEntry } from '@core/text/jsonLines';
import { previewCut } from '@core/text/previewCut';
import { libraryCatalog } from '@/shared/library/catalog';
import { fetchContentPart } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';

export { LEXICON_BOOKS, paragraphRangeText, previewCut, splitBookParagraphs };

export const LEXICON_INDEXES: Content = {
  path: LEXICON_BOOKS['abbott-smith'].index,
  name: 'The index of the lexicons',
};

const bookIndexes = contentLoader<LexiconBookIndex>();
/** Of these only some entries are parsed. */
const longIndexes = contentLoader<string>({ as: 'text', keep: 4 });

export interface LexiconWord {
  /** A Strong's number, with or without its letter. */
  num?: string | number | null;
  lemma?: string | null;
  /** What a number without a letter means. */
  hebrew?: boolean;
}

export interface FoundLexiconEntry extends LexiconBookEntry {
  /** The name of the lexicon book. */
  source: string;
}

export interface LexiconArticle extends FoundLexiconEntry {
  /** Empty when the book cannot be read. */
  paragraphs: string[];
}

/**
 * Null when there is no such book, or its index cannot be had; the next call tries again. Of a book
 * whose index is kept by first letters, it has the lemma's own articles.
 */
export async function loadLexiconBookIndex(
  bookName: string,
  lemma?: string | null,
): Promise<LexiconBookIndex | null> {
  const { index, shard } = findBook(bookName) ?? {};
  if (index) return bookIndexes.find(index);
  if (!shard) return null;
  const text = await longIndexes.find(`${shard}${shardLetter(lemma ?? '')}.json`);
  return text === null ? null : indexOfLemma(text, (lemma ?? '').normalize());
}

/** To parse the 20,000 articles of a letter would hold up the page. */
function indexOfLemma(text: string, lemma: string): LexiconBookIndex {
  const key = readJsonEntry(text, lemma) ?? readJsonEntry(text, plainLemma(lemma));
  const found = typeof key === 'string' && readJsonEntry<LexiconBookEntry>(text, key);
  return found ? { entries: { [key]: found }, lemmas: { [lemma]: key } } : { entries: {} };
}

/** The longest first. */
export function lexiconBookEntries(
  index: LexiconBookIndex | null,
  bookName: string,
  word: LexiconWord = {},
): FoundLexiconEntry[] {
  const found = index?.entries && entriesOf(index, word);
  if (!found) return [];
  return [found]
    .flat()
    .sort((a, b) => b.snippet.length - a.snippet.length)
    .map((entry) => ({ ...entry, source: bookName }));
}

export async function lexiconBookArticles(
  bookName: string,
  word: LexiconWord,
): Promise<LexiconArticle[]> {
  const index = await loadLexiconBookIndex(bookName, word.lemma);
  const entries = lexiconBookEntries(index, bookName, word);
  return Promise.all(
    entries.map(async (entry) => ({
      ...entry,
      paragraphs: await readParagraphs(entry, bookName).catch(
        failedTo("read the lexicon's article", []),
      ),
    })),
  );
}

/** The word's articles with a blank line between them. Null when the book has none. */
export async function fullEntryText(bookName: string, word: LexiconWord): Promise<string | null> {
  const articles = await lexiconBookArticles(bookName, word);
  const texts = articles.map(({ paragraphs, snippet }) =>
    paragraphs.length > 0 ? paragraphs.join('\n') : previewCut(snippet),
  );
  return texts.filter(Boolean).join('\n\n') || null;
}

function findBook(name: string): LexiconBook | undefined {
  return ownValue<LexiconBook>(LEXICON_BOOKS, name);
}

/** The keys here are words that a user has selected, which may be "constructor". */
function ownValue<T>(record: Record<string, T> | undefined, key: string): T | undefined {
  return record && Object.hasOwn(record, key) ? record[key] : undefined;
}

function entriesOf(
  { entries, lemmas, plain }: LexiconBookIndex,
  { num, lemma, hebrew }: LexiconWord,
) {
  const byNumber = ownValue(entries, strongsKeyOf(num, hebrew));
  if (byNumber || !lemma) return byNumber && ownEntries([byNumber].flat(), lemma?.normalize());
  const key = ownValue(lemmas, lemma.normalize()) ?? ownValue(plain, plainLemma(lemma));
  return key === undefined ? undefined : ownValue(entries, key);
}

/**
 * A Greek word that Strong lacks has the number of a related one, so that νεφέλη, "cloud", shares its
 * number with "fog". A Hebrew number is that of all forms of a word.
 */
function ownEntries(found: LexiconBookEntry[], lemma = ''): LexiconBookEntry[] {
  const isOwn = (entry: LexiconBookEntry) => entry.lemma.normalize() === lemma;
  const isShared = /\p{sc=Greek}/u.test(lemma) && found.some(isOwn);
  return isShared ? found.filter((entry) => isOwn(entry) || entry.isMain) : found;
}

/** "G0025a" gives "G25", and 123 "G123" or "H123". */
function strongsKeyOf(num: LexiconWord['num'], hebrew = false): string {
  const [, letter, digits] = /^([GH]?)0*(\d+)[a-z]?$/i.exec(`${num ?? ''}`) ?? [];
  return digits ? (letter?.toUpperCase() || (hebrew ? 'H' : 'G')) + digits : '';
}

function bookFile(entry: LexiconBookEntry, bookName: string): string {
  return bookPath(entry.book ?? findBook(bookName)?.slug ?? '');
}

/** Opens the article in the library; null when its catalogue has not loaded, or lacks the book. */
export function lexiconEntryTarget(entry: FoundLexiconEntry): LibraryTarget | null {
  const file = bookFile(entry, entry.source);
  const book = libraryCatalog.find(({ xmlUrl }) => xmlUrl === file);
  return book ? { openBookId: book.id, pn: entry.pn, quote: entry.lemma } : null;
}

async function readParagraphs(entry: LexiconBookEntry, bookName: string): Promise<string[]> {
  const xml = await fetchContentPart(bookFile(entry, bookName), entry.at);
  // The book was built anew since the index was read.
  if (!/^<p\b.*<\/p>$/s.test(xml)) return [];
  return paragraphRangeText(splitBookParagraphs(xml), { pn: 0, n: entry.n });
}
