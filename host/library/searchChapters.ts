import {
  type FacetCount,
  type LibraryChapterHit,
  type LibraryFacets,
  type LibrarySearchOptions,
  MATCH_MODES,
} from '@contract/librarySearch';
import { oncePer } from '@core/oncePer';
import type { Passage } from '@core/search/passages';
import type { LibraryWords } from '@services/content/followLibraryWords';
import { type Database, SQLITE, sqliteCode } from '@services/sqlite';
import { buildFtsQuery, expressionsByNearness } from './ftsQuery';

export type Log = (level: 'info' | 'warn', line: string) => void;

type Filter = [condition: string, ...values: (string | number)[]];

const DEFAULT_LIMIT = 50;
const MAX_LIMIT = 500;

type Row = Omit<LibraryChapterHit, 'matchMode'>;

const FIELDS = `c.id AS chapterId, c.book_id AS bookId, c.chapter_index AS chapterIndex,
  c.chapter_title AS chapterTitle, c.author AS chapterAuthor, c.year AS chapterYear,
  b.title AS bookTitle, b.author AS bookAuthor, b.year AS bookYear, b.category AS bookCategory`;

/** Throws where an older version of the program has built the file, in which nothing would be found. */
export function requireChapters(database: Database): Database {
  database.prepare(`SELECT ${FIELDS} FROM chapters c JOIN books b ON b.id = c.book_id`);
  return database;
}

export interface ChapterOptions extends LibrarySearchOptions {
  /** Only what these have written, by their names as the books have them. */
  authors?: string[];
}

export function searchChapters(
  database: Database,
  query: string,
  options: ChapterOptions,
  { spellingsOf, countOf }: LibraryWords,
  log: Log,
): LibraryChapterHit[] {
  const { conditions, values, page } = readOptions(options);
  const [limit, offset] = page;
  const statement = database.prepare<(string | number)[], Row>(`
    SELECT ${FIELDS}, rank
    FROM chapters_fts
    JOIN chapters c ON c.id = chapters_fts.rowid
    JOIN books b ON b.id = c.book_id
    WHERE chapters_fts MATCH ? ${conditions}
    ORDER BY rank LIMIT ?`);
  const nearest = expressionsByNearness(query, spellingsOf, countOf);

  /** A long chapter may have all the words, and nothing of what they say together. */
  function find(expression: string, mode: string): Row[] {
    // In these modes they stand near each other already.
    const steps = nearest.slice(0, { phrase: 0, near: 1 }[mode]);
    const closer = steps.map((near) => `(${expression}) AND (${near})`);
    const found = new Map<number, Row>();
    for (const each of [...closer, expression]) {
      if (found.size >= offset + limit) break;
      for (const row of statement.all(each, ...values, offset + limit))
        if (!found.has(row.chapterId)) found.set(row.chapterId, row);
    }
    return [...found.values()].slice(offset, offset + limit);
  }

  for (const matchMode of options.mode && options.mode !== 'auto' ? [options.mode] : MATCH_MODES) {
    const expression = buildFtsQuery(query, matchMode, spellingsOf);
    if (!expression) continue;
    try {
      const rows = find(expression, matchMode);
      if (rows.length > 0) return rows.map((row) => ({ ...row, matchMode }));
    } catch (error) {
      // An expression that makes no sense finds nothing; a damaged database is a failure.
      if (sqliteCode(error) !== SQLITE.ERROR) throw error;
      log('warn', `${matchMode} query failed: ${(error as Error).message}`);
    }
  }
  return [];
}

/** A chapter on the place comes before all that only cite it. */
export const EXPLAINS = 1000;

export interface CitingChapter {
  bookId: string;
  chapterIndex: number;
  /** How often it does. */
  count: number;
}

/**
 * Those on the passage itself come first, then those that cite it most; last, those that are not
 * known to cite it but have the words of `expression`.
 */
export function readCitingChapters(
  database: Database,
  citing: readonly CitingChapter[],
  expression: string,
  { book, chapter }: Pick<Passage, 'book' | 'chapter'>,
  options: ChapterOptions,
): LibraryChapterHit[] {
  const { conditions, values, page } = readOptions(options);
  const rows = database
    .prepare<(string | number)[], Row>(`
      WITH citing AS MATERIALIZED (
        SELECT value ->> 'bookId' AS book, value ->> 'chapterIndex' AS chapter,
          value ->> 'count' AS count
        FROM json_each(?)
      ), found AS (
        SELECT id, count FROM citing JOIN chapters ON book_id = book AND chapter_index = chapter
        UNION ALL SELECT rowid, 0 FROM chapters_fts WHERE chapters_fts MATCH ?
        UNION ALL SELECT chapter_id, ${EXPLAINS} FROM explained WHERE chapter = ?
      )
      SELECT ${FIELDS}, -sum(found.count) AS rank
      FROM found
      JOIN chapters c ON c.id = found.id
      JOIN books b ON b.id = c.book_id
      WHERE true ${conditions}
      GROUP BY c.id ORDER BY rank, c.id LIMIT ? OFFSET ?`)
    .all(JSON.stringify(citing), expression, `${book} ${chapter}`, ...values, ...page);
  return rows.map((row) => ({ ...row, matchMode: 'phrase' }));
}

function readOptions(options: ChapterOptions) {
  const filters = filtersOf(options);
  const limit = Math.min(countOr(options.limit, DEFAULT_LIMIT), MAX_LIMIT);
  return {
    conditions: filters.map(([condition]) => `AND ${condition}`).join(' '),
    values: filters.flatMap(([, ...bound]) => bound),
    page: [limit, countOr(options.offset, 0)] as const,
  };
}

/** To SQLite a negative limit is no limit at all. */
export function countOr(value: unknown, fallback: number): number {
  const count = Math.floor(Number(value));
  return count > 0 ? count : fallback;
}

function filtersOf(options: ChapterOptions): Filter[] {
  const { author, authors, title, excludeCategories, category, bookId, yearFrom, yearTo } = options;
  const like = (text: string) => `%${String(text).toLowerCase()}%`;
  const excluded = Array.isArray(excludeCategories) ? excludeCategories.map(String) : [];
  const places = excluded.map(() => '?').join(', ');
  const filters: Filter[] = [];
  if (authors) {
    const names = JSON.stringify(authors);
    const isOne = 'IN (SELECT value FROM json_each(?))';
    filters.push([`(b.author ${isOne} OR c.author ${isOne})`, names, names]);
  }
  if (author) filters.push(["lower(b.author || '\n' || c.author) LIKE ?", like(author)]);
  if (title) filters.push(['lower(b.title) LIKE ?', like(title)]);
  if (places) filters.push([`(b.category IS NULL OR b.category NOT IN (${places}))`, ...excluded]);
  if (category) filters.push(['lower(b.category) LIKE ?', like(category)]);
  if (bookId) filters.push(['c.book_id = ?', String(bookId)]);
  if (yearFrom) filters.push(['c.year >= ?', Number(yearFrom)]);
  if (yearTo) filters.push(['c.year <= ?', Number(yearTo)]);
  return filters;
}

/** All who have written a book or a chapter. */
export const readAuthors = oncePer((database: Database) =>
  database
    .prepare<[], string>('SELECT author FROM books UNION SELECT author FROM chapters')
    .pluck()
    .all()
    .filter(Boolean),
);

export function countFacets(database: Database): LibraryFacets {
  const count = (column: 'author' | 'category') =>
    database
      .prepare<[], FacetCount>(`
        SELECT ${column} AS name, count(*) AS n FROM books
        WHERE ${column} <> '' GROUP BY name ORDER BY n DESC, name`)
      .all();
  return { authors: count('author'), categories: count('category') };
}
