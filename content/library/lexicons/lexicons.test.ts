/** What an index says of a word is true of the book as it is installed. */
import { readFileSync } from 'node:fs';
import {
  LEXICON_BOOKS,
  type LexiconBookEntry,
  type LexiconBookIndex,
  type LexiconBookName,
} from '@contract/lexicons';
import { bookPath } from '@core/books/catalog';
import { paragraphRangeText, plainLemma, splitBookParagraphs } from '@core/books/lexiconText';
import { lettersOnly } from '@core/books/paragraphText';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import { listFiles } from '../../runner/files';

const names = Object.keys(LEXICON_BOOKS) as LexiconBookName[];

/**
 * A lexicon has either a single index or a folder with one for each letter; both come back as a
 * list.
 */
function indexesOf(name: LexiconBookName): LexiconBookIndex[] {
  const book = LEXICON_BOOKS[name];
  if ('index' in book) return [readBuilt(book.index)];
  return listFiles(FOLDER + book.shard).map((file) => readBuilt(book.shard + file));
}

function readBook(slug: string) {
  const bytes = readFileSync(FOLDER + bookPath(slug));
  // The bytes are kept beside the text because `at` counts bytes, and a Greek or Hebrew letter
  // takes more than one in UTF-8.
  return { bytes, paragraphs: splitBookParagraphs(`${bytes}`) };
}

const hasIndex = (name: LexiconBookName) => {
  const book = LEXICON_BOOKS[name];
  return hasContent('index' in book ? book.index : book.shard);
};

test.each(names.filter(hasIndex))(
  '%s: each entry leads to its article, by paragraph and by bytes',
  (name) => {
    // Many entries share a book, so each is read and split only once.
    const books = new Map<string, ReturnType<typeof readBook>>();
    const wrong: LexiconBookEntry[] = [];
    let count = 0;
    for (const { entries } of indexesOf(name)) {
      for (const entry of Object.values(entries).flat()) {
        // An entry that names no book is in the one that bears the lexicon's own slug.
        const slug = entry.book ?? LEXICON_BOOKS[name].slug;
        const book = books.get(slug) ?? readBook(slug);
        books.set(slug, book);
        const article = paragraphRangeText(book.paragraphs, entry);
        // `at` holds the start and the end of the article in bytes. The piece is split anew, so
        // its paragraphs count from 0, and they must equal those found by number in the whole
        // book.
        const part = splitBookParagraphs(book.bytes.toString('utf8', ...entry.at));
        const isRight =
          article.length === entry.n &&
          article.join(' ').startsWith(entry.snippet) &&
          lettersOnly(article[0]).includes(lettersOnly(entry.lemma)) &&
          paragraphRangeText(part, { pn: 0, n: part.length }).join() === article.join();
        if (!isRight) wrong.push(entry);
        count += 1;
      }
    }
    // Five are enough to show what went wrong without printing thousands.
    expect(wrong.slice(0, 5)).toEqual([]);
    // An empty index would have no wrong entries either, so the number of those checked is tested
    // too.
    expect(count).toBeGreaterThan(5000);
  },
);

test.runIf(hasContent('/data/wordstudy/lexbooks/lsj/')).each([
  ['ἀποκρίνομαι', 'ἀποκρίνω'],
  ['φυλακή', 'φῠλᾰκ-εύς'],
  ['προγινώσκω', 'προγιγνώσκω'],
  ['νόμος', 'νόμος'],
  ['νομός', 'νομός'],
])('the long lexicon has %s under %s', (lemma, headword) => {
  // The first plain letter names the file of the index.
  const plain = plainLemma(lemma);
  const index = readBuilt<LexiconBookIndex>(`${LEXICON_BOOKS.lsj.shard}${plain[0]}.json`);
  // The exact form is tried first: νόμος and νομός differ only in accent, so the plain letters can
  // lead to just one of them.
  const key = index.lemmas?.[lemma] ?? index.plain?.[plain] ?? '';
  // A key holds one entry or a list of them; `flat` makes a list of both.
  expect([index.entries[key]].flat().map((entry) => entry?.lemma)).toContain(headword);
});
