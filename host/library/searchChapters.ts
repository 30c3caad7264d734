import {
  type FacetCount,
  type LibraryChapterHit,
  type LibraryFacets,
  type LibrarySearchOptions,
  MATCH_MODES,
} from '@contract/librarySearch';
import Database from 'better-sqlite3';
import { buildFtsQuery } from './ftsQuery';

export type Log = (level: 'info' | 'warn', line: string) => void;

type Filter = [condition: string, ...values: (string | number)[]];

const DEFAULT_LIMIT = 50;
const MAX_LIMIT = 500;

export function searchChapters(
  database: Database.Database,
  query: string,
  options: LibrarySearchOptions,
  log: Log,
): LibraryChapterHit[] {
  const filters = filtersOf(options);
  const statement = database.prepare<unknown[], Omit<LibraryChapterHit, 'matchMode'>>(`
    SELECT c.id AS chapterId, c.book_id AS bookId, c.chapter_index AS chapterIndex,
      c.chapter_title AS chapterTitle, b.title AS bookTitle, b.author AS bookAuthor,
      b.year AS bookYear, b.category AS bookCategory, rank
    FROM chapters_fts
    JOIN chapters c ON c.id = chapters_fts.rowid
    JOIN books b ON b.id = c.book_id
    WHERE chapters_fts MATCH ? ${filters.map(([condition]) => `AND ${condition}`).join(' ')}
    ORDER BY rank LIMIT ? OFFSET ?`);
  const values = filters.flatMap(([, ...bound]) => bound);
  const limit = Math.min(countOr(options.limit, DEFAULT_LIMIT), MAX_LIMIT);
  const offset = countOr(options.offset, 0);

  for (const matchMode of options.mode && options.mode !== 'auto' ? [options.mode] : MATCH_MODES) {
    const expression = buildFtsQuery(query, matchMode);
    if (!expression) continue;
    try {
      const rows = statement.all(expression, ...values, limit, offset);
      if (rows.length > 0) return rows.map((row) => ({ ...row, matchMode }));
    } catch (error) {
      // An expression that makes no sense finds nothing; a damaged database is a failure.
      if (!(error instanceof Database.SqliteError) || error.code !== 'SQLITE_ERROR') throw error;
      log('warn', `${matchMode} query failed: ${error.message}`);
    }
  }
  return [];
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
  if (author) filters.push(['lower(b.author) LIKE ?', like(author)]);
  if (title) filters.push(['lower(b.title) LIKE ?', like(title)]);
  if (places) filters.push([`(b.category IS NULL OR b.category NOT IN (${places}))`, ...excluded]);
  if (category) filters.push(['lower(b.category) LIKE ?', like(category)]);
  if (bookId) filters.push(['c.book_id = ?', String(bookId)]);
  if (yearFrom) filters.push(['b.year >= ?', Number(yearFrom)]);
  if (yearTo) filters.push(['b.year <= ?', Number(yearTo)]);
  return filters;
}

export function countFacets(database: Database.Database): LibraryFacets {
  const count = (column: 'author' | 'category') =>
    database
      .prepare<[], FacetCount>(`
        SELECT ${column} AS name, count(*) AS n FROM books
        WHERE ${column} <> '' GROUP BY name ORDER BY n DESC, name`)
      .all();
  return { authors: count('author'), categories: count('category') };
}
