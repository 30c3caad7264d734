import { join } from 'node:path';
import { LIBRARY_SEARCH_FILE } from '@contract/librarySearch';
import { type CorrectedQuery, correctWords, type SearchedText } from '@core/search/correctWords';
import type { Database } from 'better-sqlite3';
import { followDatabase } from './followedFiles';

/** A word in fewer of the chapters is a misprint, or as good as one. */
const RARE_SHARE = 1 / 5000;

/**
 * Tells a mistyped word by those of the library's books. Without the library's index a query stays as
 * it is.
 */
export function followLibraryWords(contentFolder: string): (query: string) => CorrectedQuery {
  const connect = followDatabase(join(contentFolder, LIBRARY_SEARCH_FILE), prepareWords);
  /** One search asks for its query several times. */
  let last: { query: string; words: SearchedText; corrected: CorrectedQuery } | undefined;
  return (query) => {
    let words: SearchedText;
    try {
      words = connect();
    } catch {
      // Ignored: the search itself says what is missing.
      return { text: query, corrections: [] };
    }
    if (last?.query !== query || last.words !== words)
      last = { query, words, corrected: correctWords(query, words) };
    return last.corrected;
  };
}

function prepareWords(database: Database): SearchedText {
  // The list lies in memory, and the file stays as it is.
  database.pragma('query_only = false');
  database.exec(`CREATE VIRTUAL TABLE temp.words USING fts5vocab(main, chapters_fts, 'row')`);
  database.pragma('query_only = true');
  const chapters = database.prepare('SELECT count(*) FROM chapters').pluck().get() as number;
  const least = Math.ceil(chapters * RARE_SHARE);
  const countOf = database
    .prepare<[string, number], number>('SELECT doc FROM temp.words WHERE term = ? AND doc >= ?')
    .pluck();
  const between = database
    .prepare<[string, string, number], string>(
      'SELECT term FROM temp.words WHERE term >= ? AND term < ? AND doc >= ?',
    )
    .pluck();
  const names = new Set(
    database
      .prepare<[], string>(`SELECT title || ' ' || coalesce(author, '') FROM books`)
      .pluck()
      .all()
      .flatMap((name) => asTerm(name).match(/[\p{L}\p{N}]+/gu) ?? []),
  );
  return {
    countOf(word) {
      const term = asTerm(word);
      const isKnown = names.has(term) || !/^[a-z]+$/.test(term);
      return countOf.get(term, least) ?? Number(isKnown);
    },
    // The first letter is seldom wrong.
    words(typed) {
      const initial = asTerm(typed).charAt(0);
      return between.all(initial, `${initial}\u{10FFFF}`, least);
    },
  };
}

/** As the index writes its words. Those of other alphabets are left alone. */
const asTerm = (word: string) => word.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
