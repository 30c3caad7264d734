/*
 * Checks which chapters and verses a query yields, also amid other words, and which short names
 * stand for a book.
 */
import { expect, test } from 'vitest';
import { normalizeBookName } from './bookAliases';
import { parseQueryReferences } from './queryReferences';

/**
 * A whole chapter has no verses and so ends at the colon; a query without a place gives an empty
 * string.
 */
const read = (query: string) =>
  parseQueryReferences(query)
    .map(({ bookName, chapter, verses }) => `${bookName} ${chapter}:${verses}`)
    .join(' | ');

// In "8:28,29;31" the 31 is higher than 29 and so stays a verse; in "3:18-16" the lower end is
// dropped.
test.each([
  ['John 3:16', 'John 3:16'],
  ['Jn 3:16-17', 'John 3:16,17'],
  ['Rom 8:28,29;31', 'Romans 8:28,29,31'],
  ['Rom 8:28, 29', 'Romans 8:28,29'],
  ['Ps 23', 'Psalms 23:'],
  ['II Tim. 3:16', '2 Timothy 3:16'],
  ['Song of Solomon 2:1', 'Song of Solomon 2:1'],
  ['John 3:16, Rom 5:8', 'John 3:16 | Romans 5:8'],
  ['John 3:18-16', 'John 3:18'],
  ['John 3:0', 'John 3:'],
  ['Jude 3', 'Jude 1:3'],
  ['Jude 1', 'Jude 1:'],
  ['Read John 3:16', 'John 3:16'],
  ['read 1 John 3:16', '1 John 3:16'],
  ['John 3:16 and Rom 5:8', 'John 3:16 | Romans 5:8'],
  ['the book of Ruth 1', 'Ruth 1:'],
  ['there is 1 God', ''],
  ['John 0', ''],
  ['2nd Tim 3:16', '2 Timothy 3:16'],
  ['the 12 apostles', ''],
])('"%s" means %s', (query, expected) => {
  expect(read(query)).toBe(expected);
});

// Several books begin with "jo" or "ph", so neither may settle on one.
test.each([
  ['matth', 'Matthew'],
  ['phili', 'Philippians'],
  ['1 corinth', '1 Corinthians'],
  ['iii  John', '3 John'],
  ['1 Cor.', '1 Corinthians'],
  ['jo', null],
  ['ph', null],
  ['', null],
])('"%s" is the book %s', (text, book) => {
  expect(normalizeBookName(text)).toBe(book);
});
