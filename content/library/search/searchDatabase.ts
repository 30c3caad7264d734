/*
 * Turns the XML of a book into chapters of plain text and writes them to an SQLite file with a
 * full-text index. The chapters come from chaptersOf, and createSearchDatabase gives back two
 * functions that share one open database and its prepared statements. Call addBook once for each
 * book, then finish once: all rows wait in a single transaction until then.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { explainedChapters } from '@core/books/explainedChapter';
import { scanSections } from '@core/books/parse/scanSections';
import { withoutNoteCalls, withoutTags } from '@core/books/searchText';
import type { BookSection } from '@core/books/types';
import { bookCitation, writersOf, yearOf } from '@core/citations/model';
import { runGeneratorSync } from '@core/steps';
import { DatabaseSync } from '../../sqlite';

export interface Chapter {
  /** Among the `<section>` elements of the file. */
  index: number;
  /**
   * Kept beside the plain text because addBook takes the title, the writers, the year and the
   * explained chapters from it.
   */
  section: BookSection;
  text: string;
}

/** The index keeps no copy of the text: snippets are cut from the book files. */
const SCHEMA = `
  CREATE TABLE books (id TEXT PRIMARY KEY, title TEXT, author TEXT, year INTEGER, category TEXT);
  CREATE TABLE chapters (
    id INTEGER PRIMARY KEY, book_id TEXT, chapter_index INTEGER, chapter_title TEXT,
    author TEXT, year INTEGER
  );
  CREATE TABLE explained (
    chapter TEXT, chapter_id INTEGER, PRIMARY KEY (chapter, chapter_id)
  ) WITHOUT ROWID;
  CREATE VIRTUAL TABLE chapters_fts USING fts5(
    text, content = '', tokenize = 'unicode61 remove_diacritics 2'
  );
`;

/** Advertisements are left out: a match in one would open a chapter that does not show it. */
export function chaptersOf(xml: string, ads: ReadonlySet<number>): Chapter[] {
  const options = { debate: null, hidden: ads, pnBase: 0, hpBase: 0 };
  const sections = runGeneratorSync(scanSections([withoutNoteCalls(xml)], options));
  return sections.map((section) => {
    const { xmlIdx = 0, paragraphs } = section;
    // Notes follow their own paragraph, so a search finds their words in the chapter too.
    const texts = paragraphs.flatMap(({ text, notes = [] }) => [text, ...notes]);
    return { index: xmlIdx, section, text: texts.map(withoutTags).join(' ') };
  });
}

export function createSearchDatabase(file: string) {
  const database = new DatabaseSync(file);
  // A build that is killed begins again, so there is nothing to roll back.
  database.exec(`PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF; ${SCHEMA} BEGIN`);
  const insertBook = database.prepare('INSERT INTO books VALUES (?, ?, ?, ?, ?)');
  const insertChapter = database.prepare('INSERT INTO chapters VALUES (NULL, ?, ?, ?, ?, ?)');
  const insertExplained = database.prepare('INSERT INTO explained VALUES (?, ?)');
  const insertText = database.prepare('INSERT INTO chapters_fts (rowid, text) VALUES (?, ?)');

  return {
    addBook(book: Partial<CatalogBook>, chapters: Chapter[]): void {
      const id = String(book.id);
      // Missing facts are stored as NULL, and of the categories only the first is kept.
      const { title = null, author = null, year = null, categories: [category = null] = [] } = book;
      insertBook.run(id, title, author, year, category);
      for (const { index, section, text } of chapters) {
        const chapterTitle = bookCitation({ book, section }).section ?? section.title;
        const writers = writersOf({ book, section });
        const chapterYear = yearOf({ book, section });
        const { lastInsertRowid } = insertChapter.run(
          id,
          index,
          chapterTitle,
          writers,
          chapterYear,
        );
        // The index has no text of its own, so a match yields only a rowid. It must equal the id
        // of the chapter's row, or a match would lead to another chapter.
        insertText.run(lastInsertRowid, text);
        // The pair of chapter and row is the primary key, so a chapter given twice for one section
        // would make the insert fail.
        for (const chapter of explainedChapters(title ?? '', chapterTitle, section.paragraphs))
          insertExplained.run(chapter, lastInsertRowid);
      }
    },
    finish(): void {
      // The order matters: VACUUM cannot run inside a transaction, so COMMIT comes first.
      database.exec("INSERT INTO chapters_fts (chapters_fts) VALUES ('optimize'); COMMIT; VACUUM");
      database.close();
    },
  };
}
