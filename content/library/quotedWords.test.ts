/*
 * Tests finding and quoting words against a catalogue and one book held in memory. The same place
 * serves both ways: find must return it, and quote must turn it back into words.
 */
import { CATALOG_FILE } from '@contract/libraryCatalog';
import { bookPath } from '@core/books/catalog';
import { bookFile, paragraphs } from '@core/books/parse/testFiles';
import { expect, test } from 'vitest';
import { hashWords, openQuotableBook } from './quotedWords';

const files: Record<string, string> = {
  [CATALOG_FILE]: JSON.stringify([{ id: 7, xmlUrl: bookPath('sermons') }]),
  [bookPath('sermons')]: bookFile([
    ['First', paragraphs(['In the beginning.'])],
    ['Second', paragraphs(['The <em>bold</em> word stands.'])],
  ]),
};
const library = { text: (path: string) => files[path] ?? '' };
/**
 * Tags don't count: in "The bold word stands." the words run from 4 up to 13. Paragraphs are
 * numbered from 0 through the whole book, so the second section has number 1.
 */
const place = { book: 'sermons', pn: 1, start: 4, end: 13, hash: hashWords('bold word') };

test('words are copied from their place in the book', () => {
  const book = openQuotableBook(library, 'sermons');
  expect(book?.quote(place, 'A claim')).toEqual({
    words: 'bold word',
    sectionTitle: 'Second',
    author: '',
  });
  expect(openQuotableBook(library, 'never-built')).toBeUndefined();
});

test('the place of words is found by their first and last', () => {
  const book = openQuotableBook(library, 'sermons');
  expect(book?.find('bold word')).toEqual(place);
  expect(book?.find('bold', 'word')).toEqual(place);
  // Both words are in the book, but in different paragraphs.
  expect(book?.find('bold', 'beginning')).toBeUndefined();
});

// A paragraph that doesn't exist gives empty text, so it fails by its hash like the others.
test.each([{ start: 3 }, { pn: 0 }, { pn: 9 }])('words that have moved are named: %j', (moved) => {
  const book = openQuotableBook(library, 'sermons');
  expect(() => book?.quote({ ...place, ...moved }, 'A claim')).toThrow(
    /“A claim” has lost its words in paragraph \d of sermons/,
  );
});
