/*
 * Fills one SQLite file with books, their sections and passages, and a full-text index over them.
 * The returned functions share one connection, one open transaction and the statements prepared on
 * it. Call addBook once for each book, then finish once, after which the connection is closed. The
 * full-text table keeps no words of its own, so a match gives only a rowid, which is the id of the
 * row in passages.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { slugOfBookPath } from '@core/books/catalog';
import { foldLigatures } from '@core/books/searchText';
import { DatabaseSync } from '../../sqlite';
import { groupOf } from '../../wordStudy/writers/writers';
import type { BookPassages, Passage } from './passagesOf';

/** A passage is also found by the words of its headings, and by its writer, its book and that book's author. */
const SCHEMA = `
  CREATE TABLE books (
    id INTEGER PRIMARY KEY, slug TEXT UNIQUE, title TEXT, author TEXT, year INTEGER, category TEXT,
    is_restoration INTEGER, passages INTEGER
  );
  CREATE TABLE file_sections (
    book_id INTEGER, file_index INTEGER, first_pn INTEGER, PRIMARY KEY (book_id, file_index)
  ) WITHOUT ROWID;
  CREATE TABLE sections (
    id INTEGER PRIMARY KEY, book_id INTEGER, reader_index INTEGER, title TEXT, year INTEGER
  );
  CREATE TABLE explained (
    chapter TEXT, section_id INTEGER, PRIMARY KEY (chapter, section_id)
  ) WITHOUT ROWID;
  CREATE TABLE passages (
    id INTEGER PRIMARY KEY, kind TEXT, book_id INTEGER, section_id INTEGER, file_index INTEGER,
    pn INTEGER, page TEXT, author TEXT, text TEXT
  );
  CREATE VIRTUAL TABLE passages_fts USING fts5(
    text, headings, book, content = '', tokenize = 'unicode61 remove_diacritics 2'
  );
`;

/**
 * Other kinds are stored in passages too, but they get no row in the index and don't count towards
 * a book's passages.
 */
const isFound = ({ kind }: Passage) => kind === 'text';

/**
 * The tables are created without IF NOT EXISTS, so a file that already has them makes this throw.
 */
export function createPassageDatabase(file: string) {
  const database = new DatabaseSync(file);
  // A build that is killed begins again, so there is nothing to roll back.
  database.exec(`PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF; ${SCHEMA} BEGIN`);
  // A statement can be prepared only once its table exists. Values go in by position, so a new or
  // moved column in the schema must be matched here and where the statement runs.
  const insertBook = database.prepare('INSERT INTO books VALUES (?, ?, ?, ?, ?, ?, ?, ?)');
  const insertFileSection = database.prepare('INSERT INTO file_sections VALUES (?, ?, ?)');
  const insertSection = database.prepare('INSERT INTO sections VALUES (NULL, ?, ?, ?, ?)');
  const insertExplained = database.prepare('INSERT INTO explained VALUES (?, ?)');
  const insertPassage = database.prepare(
    'INSERT INTO passages VALUES (NULL, ?, ?, ?, ?, ?, ?, ?, ?)',
  );
  const insertText = database.prepare(
    'INSERT INTO passages_fts (rowid, text, headings, book) VALUES (?, ?, ?, ?)',
  );

  return {
    addBook(book: CatalogBook, { sections, firstPns }: BookPassages): void {
      const { id, title, author, year, categories, xmlUrl } = book;
      const count = sections.flatMap(({ passages }) => passages.filter(isFound)).length;
      const isRestoration = Number(groupOf(book) === 'restoration');
      const slug = slugOfBookPath(xmlUrl);
      insertBook.run(
        id,
        slug,
        title,
        author,
        year ?? null,
        categories[0] ?? null,
        isRestoration,
        count,
      );
      // The list is filled by file index and may have holes, which entries() visits as undefined:
      // with 0, a hole and 12, first_pn becomes 0, NULL and 12.
      for (const [index, pn] of firstPns.entries()) insertFileSection.run(id, index, pn ?? null);
      const bookWords = foldLigatures(`${title} ${author}`);
      for (const section of sections) {
        // Without a passage to find, the whole section is left out, its verses and short lines
        // too. Its neighbours keep their reader_index, so those numbers may have gaps.
        if (!section.passages.some(isFound)) continue;
        const { index, title, year } = section;
        const sectionId = insertSection.run(id, index, title, year).lastInsertRowid;
        for (const chapter of section.explains) insertExplained.run(chapter, sectionId);
        for (const passage of section.passages) {
          const { kind, fileIndex, pn, page, author: writer, text, heading } = passage;
          // A page is kept as text because it may be a range such as "8–9"; null must not become
          // the word "null".
          const row = insertPassage.run(
            ...[kind, id, sectionId, fileIndex, pn],
            ...[page === null ? null : String(page), writer, text],
          ).lastInsertRowid;
          if (!isFound(passage)) continue;
          const headings = foldLigatures(`${section.title} ${heading}`);
          // The book's author is already in bookWords, and naming him again would count his name
          // twice in a match.
          const names = writer === author ? '' : ` ${foldLigatures(writer)}`;
          insertText.run(row, foldLigatures(text), headings, bookWords + names);
        }
      }
    },
    // Building the indexes after the last row is cheaper than updating them with each insert.
    finish(): void {
      database.exec(`
        INSERT INTO passages_fts (passages_fts) VALUES ('optimize');
        CREATE INDEX passages_by_pn ON passages (book_id, pn);
        CREATE INDEX passages_by_section ON passages (section_id);
        COMMIT;`);
      database.close();
    },
  };
}
