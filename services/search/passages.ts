/** The library's passages, as the search has to do with them. */
import { join } from 'node:path';
import { LIBRARY_PASSAGES_FILE, type PassageKind } from '@contract/libraryPassages';
import type { ServiceBook } from '@contract/searchService';
import type { QueryReference } from '@core/search/queryReferences';
import { wordFamily } from '@core/search/wordFamily';
import { plainWords } from '@core/text/plainWords';
import { LRUCache } from 'lru-cache';
import { followDatabase } from '../content/followedFiles';
import { type Database, listIndexedWords } from '../sqlite';
import { anyOf, quote } from './matchExpressions';
import { beginningsOf } from './scorePassage';

export interface PassageRow {
  id: number;
  kind: PassageKind;
  bookId: number;
  slug: string;
  title: string;
  /** Who wrote it; empty where the book names nobody. */
  author: string;
  /** The author or editor of the book. */
  bookAuthor: string;
  year: number | null;
  category: string | null;
  isRestoration: number;
  sectionId: number;
  sectionTitle: string;
  /** In the reader's section list. */
  sectionIdx: number;
  /** Among the sections of the book's file. */
  fileIndex: number;
  pn: number;
  /** As printed. */
  page: string | null;
  text: string;
}

const MOST_KEPT = 5000;
const MOST_AROUND = 40;

const PASSAGE = `
  SELECT p.id, p.kind, b.id AS bookId, b.slug, b.title, p.author, b.author AS bookAuthor, s.year,
    b.category,
    b.is_restoration AS isRestoration, s.id AS sectionId, s.title AS sectionTitle, s.reader_index AS sectionIdx,
    p.file_index AS fileIndex, p.pn, p.page, p.text
  FROM passages p JOIN sections s ON s.id = p.section_id JOIN books b ON b.id = p.book_id`;

/** The word, and how else the books spell it. */
type SpellingsOf = (word: string) => string[];

export type Passages = ReturnType<typeof preparePassages>;

/** Throws while the library is not built. */
export function followPassages(contentFolder: string, spellingsOf: SpellingsOf): () => Passages {
  return followDatabase(join(contentFolder, LIBRARY_PASSAGES_FILE), (database) =>
    preparePassages(database, spellingsOf),
  );
}

function preparePassages(database: Database, spellingsOf: SpellingsOf) {
  const ranked = database.prepare<[string, number], { id: number; rank: number }>(`
    SELECT rowid AS id, bm25(passages_fts) AS rank
    FROM passages_fts WHERE passages_fts MATCH ? ORDER BY rank LIMIT ?`);
  // The plus keeps SQLite from searching anew for each passage of the books.
  const OF_BOOKS = `passages_fts MATCH ? AND +rowid IN (
    SELECT p.id FROM passages p JOIN books b ON b.id = p.book_id
    WHERE b.slug IN (SELECT value FROM json_each(?)))`;
  const rankedOfBooks = database.prepare<[string, string, number], { id: number; rank: number }>(`
    SELECT rowid AS id, bm25(passages_fts) AS rank
    FROM passages_fts WHERE ${OF_BOOKS} ORDER BY rank LIMIT ?`);
  const countedOfBooks = database
    .prepare<[string, string], number>(`SELECT count(*) FROM passages_fts WHERE ${OF_BOOKS}`)
    .pluck();
  const counted = database
    .prepare<[string], number>('SELECT count(*) FROM passages_fts WHERE passages_fts MATCH ?')
    .pluck();
  const matching = database
    .prepare<[string], number>('SELECT rowid FROM passages_fts WHERE passages_fts MATCH ?')
    .pluck();
  const byId = database.prepare<[number], PassageRow>(`${PASSAGE} WHERE p.id = ?`);
  const byNumber = database.prepare<[string, number], PassageRow>(
    `${PASSAGE} WHERE p.book_id = ? AND p.pn = ? ORDER BY p.id`,
  );
  const byPlace = database.prepare<[string, number, number], PassageRow>(`${PASSAGE}
    JOIN file_sections f ON f.book_id = b.id
    WHERE b.slug = ? AND f.file_index = ? AND p.pn = f.first_pn + ? AND p.kind = 'text'`);
  const explaining = database
    .prepare<[string], number>('SELECT section_id FROM explained WHERE chapter = ?')
    .pluck();
  const bySection = database.prepare<[number], PassageRow>(
    `${PASSAGE} WHERE p.section_id = ? AND p.kind = 'text' ORDER BY p.id`,
  );
  const around = database.prepare<[number, number, number], PassageRow>(
    `${PASSAGE} WHERE p.id BETWEEN ? AND ? AND p.section_id = ? ORDER BY p.id`,
  );
  const shortOnes = database.prepare<[], { id: number; text: string }>(
    "SELECT id, text FROM passages WHERE kind = 'line'",
  );
  let lines: string | undefined;
  const count = database.prepare('SELECT total(passages) FROM books').pluck().get() as number;
  const formsOf = prepareForms(database, spellingsOf);
  const frequencies = new LRUCache<string, number>({ max: MOST_KEPT });
  let authors: string[] | undefined;

  return {
    count,
    countOf: (expression: string, books?: string[]) =>
      (books
        ? countedOfBooks.get(expression, JSON.stringify(books))
        : counted.get(expression)) as number,
    idsOf: (expression: string) => matching.all(expression),
    /** The expression is bound as a value; a smaller rank is better. */
    rank: (expression: string, limit: number, books?: string[]) =>
      books
        ? rankedOfBooks.all(expression, JSON.stringify(books), limit)
        : ranked.all(expression, limit),
    read: (id: number) => byId.get(id) as PassageRow,
    /** The paragraphs that are too short for the search, but may be quoted. */
    linesWith(phrase: string): number[] {
      lines ??= shortOnes
        .all()
        .map(({ id, text }) => `${plainWords(text)}${id}\n`)
        .join('');
      const having = new RegExp(`${plainWords(phrase)}(?:.* )?(\\d+)$`, 'gm');
      return [...lines.matchAll(having)].map(([, id]) => Number(id));
    },
    /** The pieces of a paragraph, by its number in the whole book. */
    readNumbered: (bookId: string, pn: number) => byNumber.all(bookId, pn),
    /** Its neighbours in the same section, with all that the search does not find. */
    readAround: ({ id, sectionId }: PassageRow) =>
      around.all(id - MOST_AROUND, id + MOST_AROUND, sectionId),
    /** The pieces of a paragraph, which is counted as the verse index does. */
    readParagraph: (slug: string, section: number, paragraph: number) =>
      byPlace.all(slug, section, paragraph),
    /** Those that explain a chapter of the Bible. */
    sectionsOn: ({ bookName, chapter }: Pick<QueryReference, 'bookName' | 'chapter'>) =>
      explaining.all(`${bookName} ${chapter}`),
    readSection: (id: number) => bySection.all(id),
    /** An expression for the passages that have the word in any form. */
    inAnyForm: (word: string) => formsOf(word, beginningsOf(...spellingsOf(word))),
    /** How much a word tells: the rarer, the more. */
    weightOf(word: string): number {
      const known =
        frequencies.get(word) ??
        (counted.get(formsOf(word, beginningsOf(word).slice(0, 1))) as number);
      frequencies.set(word, known);
      return Math.log(1 + count / (1 + known));
    },
    authors: () => {
      authors ??= database
        .prepare<[], string>(
          "SELECT DISTINCT author FROM passages WHERE author <> '' AND kind = 'text'",
        )
        .pluck()
        .all();
      return authors;
    },
    books: () =>
      database
        .prepare<[], ServiceBook>(`
          SELECT id, slug AS book_id, title, author, year, category, passages AS chunks
          FROM books ORDER BY id`)
        .all(),
  };
}

/** Gives an expression for a word in all forms that the books have, of those with these beginnings. */
function prepareForms(database: Database, spellingsOf: SpellingsOf) {
  listIndexedWords(database, 'passages_fts');
  const startingWith = database
    .prepare<[string, string], string>('SELECT term FROM temp.words WHERE term >= ? AND term < ?')
    .pluck();
  const known = new LRUCache<string, string>({ max: MOST_KEPT });

  return (word: string, beginnings: string[]): string => {
    const key = [word, ...beginnings].join(' ');
    const found = known.get(key);
    if (found) return found;
    const families = spellingsOf(word).map(wordFamily);
    const others = beginnings
      .flatMap((letters) => startingWith.all(letters, `${letters}\u{10FFFF}`))
      .filter((other) => families.includes(wordFamily(other)));
    const expression = anyOf([...new Set([word, ...others])].map(quote));
    known.set(key, expression);
    return expression;
  };
}
