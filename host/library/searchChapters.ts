import {
  type FacetCount,
  type LibraryChapterHit,
  type LibraryFacets,
  type LibrarySearchOptions,
  MATCH_MODES,
} from '@contract/librarySearch';
import { explainsChapter, mayExplain } from '@core/books/explainedChapter';
import type { Passage } from '@core/search/passages';
import { type Database, SQLITE, sqliteCode } from '@services/sqlite';
import { buildFtsQuery, type SpellingsOf } from './ftsQuery';

export type Log = (level: 'info' | 'warn', line: string) => void;

type Filter = [condition: string, ...values: (string | number)[]];

const DEFAULT_LIMIT = 50;
const MAX_LIMIT = 500;

type Row = Omit<LibraryChapterHit, 'matchMode'>;

const FIELDS = `c.id AS chapterId, c.book_id AS bookId, c.chapter_index AS chapterIndex,
  c.chapter_title AS chapterTitle, c.author AS chapterAuthor, b.title AS bookTitle, b.author AS bookAuthor,
  b.year AS bookYear, b.category AS bookCategory`;

export function searchChapters(
  database: Database,
  query: string,
  options: LibrarySearchOptions,
  spellingsOf: SpellingsOf,
  log: Log,
): LibraryChapterHit[] {
  const { conditions, values, page } = readOptions(options);
  const statement = database.prepare<(string | number)[], Row>(`
    SELECT ${FIELDS}, rank
    FROM chapters_fts
    JOIN chapters c ON c.id = chapters_fts.rowid
    JOIN books b ON b.id = c.book_id
    WHERE chapters_fts MATCH ? ${conditions}
    ORDER BY rank LIMIT ? OFFSET ?`);

  for (const matchMode of options.mode && options.mode !== 'auto' ? [options.mode] : MATCH_MODES) {
    const expression = buildFtsQuery(query, matchMode, spellingsOf);
    if (!expression) continue;
    try {
      const rows = statement.all(expression, ...values, ...page);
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

/** Lets a query ask whether a chapter explains one of the Bible. */
export function withExplains(database: Database): Database {
  database.function(
    'explains',
    { deterministic: true },
    (title: string, chapterTitle: string, book: string, chapter: number) =>
      Number(explainsChapter(title, chapterTitle ?? '', book, chapter)),
  );
  return database;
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
  options: LibrarySearchOptions,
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
        UNION ALL SELECT c.id, 0 FROM chapters c JOIN books b ON b.id = c.book_id
          WHERE chapter_title = ?
            OR ${mayExplain('chapter_title')} AND explains(b.title, chapter_title, ?, ?)
      )
      SELECT ${FIELDS},
        -max(found.count) - ${EXPLAINS} * explains(b.title, c.chapter_title, ?, ?) AS rank
      FROM found
      JOIN chapters c ON c.id = found.id
      JOIN books b ON b.id = c.book_id
      WHERE true ${conditions}
      GROUP BY c.id ORDER BY rank, c.id LIMIT ? OFFSET ?`)
    .all(
      JSON.stringify(citing),
      expression,
      `${book} ${chapter}`,
      ...[book, chapter, book, chapter],
      ...values,
      ...page,
    );
  return rows.map((row) => ({ ...row, matchMode: 'phrase' }));
}

function readOptions(options: LibrarySearchOptions) {
  const filters = filtersOf(options);
  const limit = Math.min(countOr(options.limit, DEFAULT_LIMIT), MAX_LIMIT);
  return {
    conditions: filters.map(([condition]) => `AND ${condition}`).join(' '),
    values: filters.flatMap(([, ...bound]) => bound),
    page: [limit, countOr(options.offset, 0)],
  };
}

/** To SQLite a negative limit is no limit at all. */
export function countOr(value: unknown, fallback: number): number {
  const count = Math.floor(Number(value));
  return count > 0 ? count : fallback;
}

function filtersOf(options: LibrarySearchOptions): Filter[] {
  const { author, title, excludeCategories, category, bookId, yearFrom, yearTo } = options;
  const like = (text: string) => `%${String(text).toLowerCase()}%`;
  const excluded = Array.isArray(excludeCategories) ? excludeCategories.map(String) : [];
  const places = excluded.map(() => '?').join(', ');
  const filters: Filter[] = [];
  if (author) filters.push(["lower(b.author || '\n' || c.author) LIKE ?", like(author)]);
  if (title) filters.push(['lower(b.title) LIKE ?', like(title)]);
  if (places) filters.push([`(b.category IS NULL OR b.category NOT IN (${places}))`, ...excluded]);
  if (category) filters.push(['lower(b.category) LIKE ?', like(category)]);
  if (bookId) filters.push(['c.book_id = ?', String(bookId)]);
  if (yearFrom) filters.push(['b.year >= ?', Number(yearFrom)]);
  if (yearTo) filters.push(['b.year <= ?', Number(yearTo)]);
  return filters;
}

export function countFacets(database: Database): LibraryFacets {
  const count = (column: 'author' | 'category') =>
    database
      .prepare<[], FacetCount>(`
        SELECT ${column} AS name, count(*) AS n FROM books
        WHERE ${column} <> '' GROUP BY name ORDER BY n DESC, name`)
      .all();
  return { authors: count('author'), categories: count('category') };
}
