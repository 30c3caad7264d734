/** Answers a search of the library from what the page has itself. */
import type { Correction } from '@core/search/correctWords';
import { libraryCatalog, loadLibraryCatalog, resolveBook } from '@/shared/library/catalog';
import { passagesForVerse } from '@/shared/library/libraryVerseIndex';
import { messageOf } from '@/utils/errorReports';
import { asVerseReference } from '../asVerseReference';
import { correctBookQuery, findBooksForQuery } from '../corpusIndex/corpusTermIndex';
import { correctDebateQuery, findDebateParagraphs } from '../paragraphs/debateParagraphs';
import { SearchIndex } from '../paragraphs/searchIndex';
import type { LibraryPassage, LibrarySearchOptions, OfflineResult, OfflineScope } from './results';

/**
 * The number is missing because it is given only after library and debates have been put together.
 */
type FoundPassage = Omit<LibraryPassage, 'sourceNumber'>;

/** A verse that the whole library cites would leave the debates no place. */
const SHARE_OF_DEBATES = 0.25;
/**
 * These two grade a verse citation: one marked explicit in the index ranks above the others.
 */
const EXPLICIT = 1;
const MENTIONED = 0.8;

/**
 * Each finder spreads this first and then sets what it knows, so the fields it leaves out are null
 * or empty rather than undefined.
 */
const EMPTY: FoundPassage = {
  source: '',
  title: '',
  author: '',
  passage: '',
  page: null,
  chapter: null,
  chunkId: null,
  bookId: null,
  bookType: null,
  jsonPath: null,
  category: null,
  pdfUrl: null,
  relevance: 0,
  matchedTerms: [],
  isUsedInAnswer: false,
};

export function jsonPathOf(bookId: string | null): string | null {
  return bookId ? `/library-data/${bookId}.json` : null;
}

/**
 * Tries the verse index if the query is a verse reference, then the index of books if that gave
 * nothing. The debates are searched in either case and fill the places left over.
 */
export async function offlineAnswer(
  query: string,
  { maxSources, ...filter }: LibrarySearchOptions & { maxSources: number },
): Promise<OfflineResult> {
  let offlineScope: OfflineScope = 'debates';
  let fromLibrary: FoundPassage[] = [];
  // The filter comes before the emptiness checks below, so citations that are all from unwanted
  // books still lead on to the search for books.
  const keep = (passages: FoundPassage[]) =>
    passages.filter(({ bookId }) => isWantedBook(bookId, filter));
  let corrections: Correction[] = [];
  let booksFound = 0;
  try {
    await loadLibraryCatalog();
    const reference = asVerseReference(query);
    if (reference) fromLibrary = keep(await findCitations(reference));
    if (fromLibrary.length > 0) offlineScope = 'library-verse-index';
    else {
      const asked = await correctBookQuery(query);
      fromLibrary = withMostWords(keep(await findBooks(asked.text)));
      booksFound = fromLibrary.length;
      // The corrections are kept only if the corrected words found a book; otherwise the result
      // would name corrections that led to nothing.
      if (booksFound > 0) {
        offlineScope = 'corpus-term-index';
        corrections = asked.corrections;
      }
    }
  } catch (error) {
    // A failure here costs only the library's part. The debates are searched outside this try, so
    // an error there reaches the caller.
    console.warn('[AISearch] offline prebuilt retrieval failed:', messageOf(error));
  }
  const fromDebates = await findInDebates(query, { maxSources, ...filter });
  // With 18 places, the debates are sure of 5 (a quarter is 4.5, rounded up) if they have that
  // many, and the library gets at most 13. With only 2 debates found, the library may take 16.
  // Where the library has fewer, the debates fill up the rest.
  const forDebates = Math.min(fromDebates.length, Math.ceil(maxSources * SHARE_OF_DEBATES));
  const passages = [...fromLibrary.slice(0, maxSources - forDebates), ...fromDebates]
    .slice(0, maxSources)
    .map((passage, at) => ({ ...passage, sourceNumber: at + 1 }));
  const documentsSearched =
    offlineScope === 'debates' ? SearchIndex.getStats().totalDocuments : libraryCatalog.length;
  return {
    query,
    answer: null,
    offline: true,
    offlineScope,
    confidence: null,
    bibleReferences: [],
    keyFindings: [],
    followUpQuestions: [],
    topics: [],
    corrections,
    passages,
    aiContext: [],
    timestamp: Date.now(),
    stats: {
      documentsSearched,
      scope: offlineScope,
      booksFound,
      passagesFound: passages.length,
      sourcesUsedInAnswer: 0,
    },
  };
}

/** By the catalogue's record, since a passage may not say. */
function isWantedBook(
  bookId: string | null,
  { category, author }: Pick<LibrarySearchOptions, 'category' | 'author'>,
): boolean {
  // Without a filter even a passage without a book passes. With one, a book that the catalogue
  // does not know is turned away.
  if (!category && !author) return true;
  const book = resolveBook(bookId);
  const hasCategory = !category || book?.categories.includes(category);
  // Part of the name is enough, in upper or lower case.
  const hasAuthor = !author || book?.author.toLowerCase().includes(author.toLowerCase());
  return Boolean(hasCategory && hasAuthor);
}

async function findCitations(reference: string): Promise<FoundPassage[]> {
  const rows = await passagesForVerse(reference);
  return rows.map(
    ({ bookId, bookTitle, sectionTitle, sectionIdx, paraIdx, explicit, snippet }) => ({
      ...EMPTY,
      source: bookTitle,
      title: bookTitle,
      passage: snippet,
      chapter: sectionTitle || null,
      bookId,
      sectionIdx,
      paraIdx,
      relevance: explicit ? EXPLICIT : MENTIONED,
    }),
  );
}

/** The best first: a book with one of the words is of no use beside those that have all. */
function withMostWords(books: FoundPassage[]): FoundPassage[] {
  // Relies on the list being sorted with the best first: coverages of 1, 1 and 0.5 keep the first
  // two books. An empty list stays empty.
  return books.filter(({ relevance }) => relevance === books[0]?.relevance);
}

async function findBooks(query: string): Promise<FoundPassage[]> {
  const books = (await findBooksForQuery(query)) ?? [];
  return books.map(({ bookId, bookTitle, coverage, matchedTerms }) => {
    const title = bookTitle || bookId;
    // The coverage serves as relevance, which `withMostWords` compares. `booksOnly` tells that the
    // empty passage is meant.
    const found = { relevance: coverage, matchedTerms, booksOnly: true };
    return { ...EMPTY, source: title, title, bookId, ...found };
  });
}

async function findInDebates(
  query: string,
  { maxSources, category, author }: LibrarySearchOptions & { maxSources: number },
): Promise<FoundPassage[]> {
  const asked = await correctDebateQuery(query);
  // Category and author go along with the search itself, so these hits do not pass through
  // `isWantedBook`.
  const hits = await findDebateParagraphs(asked, { maxResults: maxSources, category, author });
  // A hit without a score, or with 0, is graded by its place: the first gets 1, the third 0.9.
  return hits.map((hit, at) => ({
    ...EMPTY,
    source: hit.documentTitle,
    title: hit.documentTitle,
    author: '',
    passage: hit.passage,
    chapter: hit.chapter,
    bookId: hit.documentId,
    jsonPath: jsonPathOf(hit.documentId),
    category: hit.category,
    pdfUrl: hit.pdfUrl,
    relevance: hit.score || 1 - 0.05 * at,
  }));
}
