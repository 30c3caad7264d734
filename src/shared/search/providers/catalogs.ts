/** The Bible, and the catalogues of the debates and of the library. */
import type { BibleSearchResult } from '@contract/bibleSearch';
import type { Debate } from '@contract/debates';
import type { CatalogBook } from '@contract/libraryCatalog';
import { findTyped } from '@core/search/findTyped';
import { getPreferredVersion } from '@/scripture/preferences';
import { debateCatalog, loadDebateCatalog } from '@/shared/debates/debateData';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { bibleSearchEngine } from '../bibleSearchEngine';
import type { SearchProvider, SearchResult } from './registry';

/**
 * The query is measured after trimming for verses but untrimmed for debates, so a single letter
 * followed by a space passes the debate check and not the verse one.
 */
const SHORTEST_QUERY = 2;
const MOST_VERSES = 50;
/**
 * Keyed by match type. A type without an entry here, or a missing one, makes searchVerses fall
 * back to 80, so a verse that was named outright (200) outranks one found by its words.
 */
const VERSE_RELEVANCE: Partial<Record<string, number>> = { reference: 200 };

type VerseResult = SearchResult &
  Pick<
    BibleSearchResult,
    'reference' | 'book' | 'chapter' | 'verse' | 'text' | 'version' | 'matchType'
  >;

export const bibleProvider: SearchProvider<VerseResult> = {
  id: 'bible',
  name: 'Bible',
  icon: 'bible',
  color: '#CC5500',
  priority: 80,
  search: searchVerses,
  onOpen: ({ book, chapter, verse }, navigate) => navigate('BIBLE TEXTS', { book, chapter, verse }),
};

/**
 * A failure of the engine or of its loading is logged and answered with an empty list, so the
 * caller can't tell it from a search without hits.
 */
async function searchVerses(query: string): Promise<VerseResult[]> {
  if (query.trim().length < SHORTEST_QUERY) return [];
  try {
    // The engine is given the version's name in lower case and searches the reader's preferred
    // translation alone.
    const translation = getPreferredVersion().toLowerCase();
    // Before the index is ready there would be nothing to find.
    await bibleSearchEngine.initialize();
    const verses = bibleSearchEngine.smartSearch(query, { translation, limit: MOST_VERSES });
    return verses.map(({ reference, book, chapter, verse, text, version, matchType }) => ({
      _relevance: VERSE_RELEVANCE[matchType ?? ''] ?? 80,
      title: reference,
      snippet: text,
      reference,
      book,
      chapter,
      verse,
      text,
      version,
      matchType,
    }));
  } catch (error) {
    console.error('[searchProviders] Bible engine error:', error);
    return [];
  }
}

type DebateResult = SearchResult & Pick<Debate, 'id' | 'subtitle' | 'participants' | 'topics'>;

export const debateProvider: SearchProvider<DebateResult> = {
  id: 'debate',
  name: 'Debates',
  icon: 'debate',
  color: '#4B0082',
  priority: 60,
  search: searchDebateCatalog,
  onOpen: (_, navigate) => navigate('DEBATES'),
};

/**
 * Has no catch of its own: a failed load rejects, and the registry's searchAll turns that into no
 * debates. The load must be awaited first, because debateCatalog is then read synchronously.
 */
async function searchDebateCatalog(query: string): Promise<DebateResult[]> {
  if (query.length < SHORTEST_QUERY) return [];
  await loadDebateCatalog();
  return findTyped(debateCatalog(), query, describeDebate).map(
    ({ id, title, subtitle, participants, topics }) => {
      // Participants may be plain names or records. Two of them give "A vs. B", and this line
      // serves as the snippet only where the debate has no subtitle.
      const names = participants?.map((person) => textOf(person, 'name')).join(' vs. ');
      const snippet = subtitle || names || '';
      return { _relevance: 60, title, snippet, id, subtitle, participants, topics };
    },
  );
}

/**
 * Builds the one text that findTyped matches a debate against, so a query can mix words from the
 * title, the speakers and the propositions. A field left out here can't be searched.
 */
function describeDebate({
  title,
  subtitle,
  participants = [],
  propositions = [],
  claims = [],
  topics = [],
}: Debate): string {
  const positions = participants.map((person) =>
    typeof person === 'string' ? person : `${person.name} ${person.position ?? ''}`,
  );
  // The first level of flattening merges the two lists and the second opens propositions that are
  // themselves grouped in lists. Topics below are wrapped and flattened so that a single value and
  // a list both work.
  const stated = [propositions, claims].flat(2).map((proposition) => textOf(proposition, 'text'));
  return [title, subtitle, ...positions, ...stated, ...[topics].flat()].join(' ');
}

function textOf<Field extends string>(item: string | Record<Field, string>, field: Field): string {
  return typeof item === 'string' ? item : item[field];
}

/** A record may name a content path where the book lies as a PDF file. */
type Book = CatalogBook & { pdfPath?: string };
/**
 * pdfPath travels with the result because onOpen has nothing but the result to decide by.
 */
type BookResult = SearchResult & Pick<Book, 'author' | 'pdfPath'>;

export const libraryProvider: SearchProvider<BookResult> = {
  id: 'library',
  name: 'Library',
  icon: 'library',
  color: '#6a1b9a',
  priority: 40,
  search: searchBooks,
  // A book with a PDF opens in the viewer, which is handed the whole result as its document. Any
  // other book leads to the library screen without being selected there.
  onOpen(result, navigate) {
    if (result.pdfPath) navigate('DOCUMENT_VIEWER', { activeDoc: result });
    else navigate('LIBRARY');
  },
};

/**
 * There is no minimum length here, unlike in the two searches above. Books are matched by title
 * and author; the description is shown but not searched.
 */
async function searchBooks(query: string): Promise<BookResult[]> {
  const books: readonly Book[] = await loadLibraryCatalog();
  return findTyped(books, query, ({ title, author }) => `${title} ${author}`).map(
    ({ title, author, description, pdfPath }) => {
      return { _relevance: 40, title, snippet: description || '', author, pdfPath };
    },
  );
}
