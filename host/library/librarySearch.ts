/** The searches of the library. They block their thread, which is why the host gives them one. */
import { join } from 'node:path';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  LIBRARY_SEARCH_FILE,
  type LibraryChapterHit,
  type LibrarySearchOptions,
  type LibrarySearchRequests,
  type LibraryShardBook,
  type ShardOptions,
  type SnippetOptions,
} from '@contract/librarySearch';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { bookFileOf, slugOfBookPath } from '@core/books/catalog';
import { footnotesOf, searchTextOf } from '@core/books/searchText';
import { readAskedWriter } from '@core/search/askedWriter';
import { readPassages } from '@core/search/passages';
import { inTextOrder } from '@core/text/spans';
import { followDatabase, followJson } from '@services/content/followedFiles';
import { followLibraryWords } from '@services/content/followLibraryWords';
import { createBookFiles } from './bookFiles';
import {
  createReferenceFinder,
  followCitingChapters,
  printedReference,
  readReference,
} from './citingChapters';
import { quoteShards } from './quoteShards';
import {
  type ChapterOptions,
  countFacets,
  countOr,
  type Log,
  readAuthors,
  readCitingChapters,
  requireChapters,
  searchChapters,
} from './searchChapters';
import { findTogether, placesApart, shardTerms } from './shards';
import { findPhrase, snippetsAround, snippetsOf, snippetTerms } from './snippets';

/**
 * The content folder is looked in first; the store is only asked for shards, since snippets are
 * read from the disk alone.
 */
export interface LibraryPlaces {
  contentFolder: string;
  /** The address of a content store, for books that are not on this machine. */
  contentStore?: string;
}

/**
 * A handler may answer directly or with a promise, so a caller should await it. Those that answer
 * directly also throw directly.
 */
export type LibrarySearch = {
  [C in keyof LibrarySearchRequests]: (
    request: LibrarySearchRequests[C]['request'],
  ) => LibrarySearchRequests[C]['response'] | Promise<LibrarySearchRequests[C]['response']>;
};

/**
 * The two belong together: excerpts are cut by the words of `query`, and those typed may not occur
 * in the chapters that were found.
 */
interface FoundChapters {
  hits: LibraryChapterHit[];
  /** What was searched for: without its slips, and without the author who is asked for. */
  query: string;
}

/**
 * The next group starts when the whole group before it is done.
 */
const BOOKS_AT_ONCE = 4;
/**
 * Turns a length in words into one in letters: 100 words give a room of 600.
 */
const LETTERS_OF_WORD = 6;
/** In bytes. So much of a chapter mostly has enough snippets, and the rest need not be read. */
const BEGINNING = 8000;

/**
 * What is set up here is shared by all handlers and lasts as long as the search. The files are
 * followed, not loaded once, so the content may appear or change later without a new search being
 * created.
 */
export function createLibrarySearch(places: LibraryPlaces, log: Log): LibrarySearch {
  const inContent = (path: string) => join(places.contentFolder, path);
  const books = createBookFiles(places.contentFolder, places.contentStore);
  const words = followLibraryWords(places.contentFolder);
  const { correct, spellingsOf } = words;
  const citingChapters = followCitingChapters(places.contentFolder);
  const readCatalog = followJson<CatalogBook[]>(inContent(CATALOG_FILE));
  const readVerseCounts = followJson<VerseCounts>(inContent(VERSE_COUNTS_PATH));
  /** The content build may finish, or replace the file, while the application runs. */
  const connect = followDatabase(inContent(LIBRARY_SEARCH_FILE), requireChapters, (line) =>
    log('info', line),
  );

  // Whatever is wrong with the database, it only makes this false and is logged. The searches call
  // `connect` too, but let its error through.
  function isAvailable(): boolean {
    try {
      connect();
      return true;
    } catch (error) {
      log('warn', (error as Error).message);
      return false;
    }
  }

  /** Of an author who is asked for, what he says on the subject; without one, whatever fits. */
  function findChapters(typed: string, options: LibrarySearchOptions): FoundChapters {
    const asked = readAskedWriter(typed);
    // "Ray on oil" becomes the topic "oil", limited to the names in the database that fit "Ray".
    // If there is no such name, or he has nothing on the topic, everything typed is searched for
    // as it stands.
    const authors = asked ? readAuthors(connect()).filter(asked.isAsked) : [];
    const byAsked = asked && authors.length > 0 && findOn(asked.topic, { ...options, authors });
    return byAsked && byAsked.hits.length > 0 ? byAsked : findOn(typed, options);
  }

  function findOn(typed: string, options: ChapterOptions): FoundChapters {
    const reference = readReference(typed);
    const [passage] = readPassages(reference ?? '') ?? [];
    // A query that is a Bible reference goes to the chapters that explain, cite or print it. If
    // the filters leave none, it falls through to the search for words.
    if (reference && passage) {
      const citing = citingChapters(reference, readCatalog() ?? []);
      const expression = printedReference(reference);
      const hits = readCitingChapters(connect(), citing, expression, passage, options);
      if (hits.length > 0) return { hits, query: typed };
    }
    const { text: query, corrections } = correct(typed);
    const found = searchChapters(connect(), query, options, words, log);
    // `meant` is added only when something was corrected, so that its presence tells the user what
    // was searched for instead.
    const hits = corrections.length > 0 ? found.map((hit) => ({ ...hit, meant: query })) : found;
    return { hits, query };
  }

  // Ids are compared as strings, because the catalog may hold numbers where the database gives
  // text. A book that the catalog does not list is looked for under its id.
  function fileNameOf(bookId: string): string {
    const book = readCatalog()?.find(({ id }) => String(id) === String(bookId));
    return slugOfBookPath(book && bookFileOf(book)) ?? String(bookId);
  }

  function findWithSnippets(typed: string, options: SnippetOptions) {
    const { hits, query } = findChapters(typed, options);
    const terms = snippetTerms(query);
    const findReference = createReferenceFinder(query);
    const count = countOr(options.snippetsPerChapter, 3);
    const context = countOr(options.contextChars, 80);
    // Places that cite the reference go before those with its words. Finding neither gives an
    // empty list, which lets `excerptsOf` go on to the footnotes and then to the single words.
    const around = (text: string, most: number) => {
      const cited = findReference(text, most).slice(0, most);
      const places = cited.length > 0 ? cited : findPhrase(text, terms, most, spellingsOf);
      return snippetsAround(text, places, context);
    };
    const ofWords = (text: string, most: number) =>
      snippetsOf(text, terms, most, context, spellingsOf);
    return hits.map((hit) => {
      const readSection = books.openFromDisk(fileNameOf(hit.bookId));
      const read = (most?: number) => readSection?.(hit.chapterIndex, most) ?? '';
      // Only exact places are taken from the beginning. Single words are left to the full reading,
      // since they may stand closer together further on.
      const first = around(searchTextOf(read(BEGINNING)), count);
      // One that reaches the end of what was read might go on.
      const isEnough = first.length === count && first.at(-1)?.afterContext.endsWith('…');
      // With a `count` of 3, three snippets suffice only if the last is followed by more text.
      // Otherwise the chapter is read whole. A book that is not on the disk gives an empty text,
      // and its hit stays with no snippets.
      return { ...hit, snippets: isEnough ? first : excerptsOf(read(), count, [around, ofWords]) };
    });
  }

  async function findShards(typed: string, options: ShardOptions): Promise<LibraryShardBook[]> {
    const { hits, query } = findChapters(typed, { ...options, limit: options.limit || 120 });
    const terms = shardTerms(query, spellingsOf);
    const findReference = createReferenceFinder(query);
    if (terms.length === 0) return [];
    // Keeps the first hit of each book, and so the order of the ranking, before it cuts down to
    // the number of books wanted.
    const firstHits = hits
      .filter((hit) => hits.find(({ bookId }) => bookId === hit.bookId) === hit)
      .slice(0, countOr(options.maxBooks, 25));
    const room = countOr(options.wordsPerShard, 100) * LETTERS_OF_WORD;
    const count = countOr(options.shardsPerArticle, 2);

    const around = (text: string, most: number) => {
      const places = findReference(text, most).map((span) => ({ ...span, text, terms: 1 }));
      return inTextOrder(placesApart(places, room, most));
    };
    // `findTogether` gives the best places first; they are chosen by that order and then put back
    // into the order of the text.
    const ofWords = (text: string, most: number) =>
      inTextOrder(findTogether(text, terms, room, most));

    async function shardBook(first: LibraryChapterHit): Promise<LibraryShardBook> {
      const { bookId, bookTitle, bookAuthor, bookYear, bookCategory, meant } = first;
      const readSection = await books.open(fileNameOf(bookId));
      const articles = hits
        .filter((hit) => hit.bookId === bookId)
        .map(({ chapterIndex, chapterTitle, chapterAuthor, chapterYear, matchMode }) => {
          // Markup that a book holds as escaped text is no words either.
          const section = (readSection?.(chapterIndex) ?? '')
            .replaceAll('&lt;', '<')
            .replaceAll('&gt;', '>');
          // An untitled chapter at index 4 is called "Section 5". A chapter that could not be read
          // has an empty section, and is listed without shards.
          return {
            chapterIndex,
            chapterTitle: chapterTitle || `Section ${chapterIndex + 1}`,
            chapterAuthor,
            chapterYear,
            matchMode,
            shards: quoteShards(
              excerptsOf(section, count, [around, ofWords]),
              section,
              chapterAuthor,
              room,
            ),
            ...(options.collectRefs && { refs: versesNamedIn(section, readVerseCounts()) }),
          };
        });
      const totalShards = articles.reduce((sum, { shards }) => sum + shards.length, 0);
      const book = { bookId, bookTitle, bookAuthor, bookYear, bookCategory, meant };
      return { ...book, totalShards, articles };
    }

    const found: LibraryShardBook[] = [];
    for (let i = 0; i < firstHits.length; i += BOOKS_AT_ONCE) {
      found.push(...(await Promise.all(firstHits.slice(i, i + BOOKS_AT_ONCE).map(shardBook))));
    }
    // The sort is stable, so books with equally many shards stay in the order of the ranking, and
    // those without any come last.
    return found.sort((a, b) => b.totalShards - a.totalShards);
  }

  return {
    'library-search-available': isAvailable,
    'library-search-chapters': ({ query, options }) => findChapters(query, options).hits,
    'library-search-snippets': ({ query, options }) => findWithSnippets(query, options),
    'library-search-shards': ({ query, options }) => findShards(query, options),
    'library-search-facets': () => countFacets(connect()),
  };
}

/** From the text of a section, or else from its footnotes; in the first way that finds some. */
function excerptsOf<Excerpt>(
  section: string,
  count: number,
  ways: ((text: string, most: number) => Excerpt[])[],
): Excerpt[] {
  const text = searchTextOf(section);
  // The order of `ways` is the order of preference: a footnote that suits the first way is taken
  // before running text that only suits the second. Notes give one excerpt each, up to `count`.
  for (const cut of ways) {
    const inText = cut(text, count);
    if (inText.length > 0) return inText;
    const notes = footnotesOf(section, (note) => cut(note, 1).length > 0);
    if (notes.length > 0) return notes.flatMap((note) => cut(note, 1)).slice(0, count);
  }
  return [];
}

function versesNamedIn(text: string, counts?: VerseCounts): string[] {
  const refs = findScriptureRefs(text, { verseExists: createVerseExists(() => counts) });
  // References to a whole chapter are left out. `Number` brings the figures into one form, so that
  // the set can drop repeated verses; the rest keep the order of their first mention.
  const verses = refs
    .filter(({ verse }) => verse)
    .map(({ book, chapter, verse }) => `${book} ${Number(chapter)}:${Number(verse)}`);
  return [...new Set(verses)];
}
