/*
 * Tests withNamesRight on a few names, then looks through each book of the built catalogue for two
 * authors whose names are nearly the same. Such a pair fails the test unless OTHER_MEN lists it.
 * Where no catalogue has been built, the second test has no cases.
 */
import { readFileSync } from 'node:fs';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { slugOfBookPath } from '@core/books/catalog';
import { editDistance } from '@core/text/fuzzy/fuzzyRanker';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { withNamesRight } from './rightNames';

test('a misprinted name is set right, also beside another, and stands once', () => {
  expect(withNamesRight('James Oar')).toBe('James Orr');
  expect(withNamesRight('H. Poster and John A. Less')).toBe('H. Porter and John A. Lees');
  expect(withNamesRight('James Oar and James Orr')).toBe('James Orr');
});

/** One letter apart, but both of them lived, or nobody knows who they were. */
const OTHER_MEN = new Set([
  'Barton, Burton',
  'Dutton, Sutton',
  'Arnd, Arndt',
  'George Lawson, George Rawson',
  'J. Morison, J. Morrison',
  'James Scot, James Scott',
  'John Ball, John Bull',
  'John Barton, John Burton',
  'John Bull, John Hull',
  'John Gill, John Hill',
  'John Hill, John Hull',
  'Thomas Adam, Thomas Adams',
  'Thomas Hall, Thomas Wall',
  'William Barton, William Burton',
  'William Cooper, William Cowper',
]);
/** With less, such as initials, most are other men. */
const SHORTEST_WORD = 4;

const catalog = hasContent(CATALOG_FILE) ? readBuilt<CatalogBook[]>(CATALOG_FILE) : [];

test.each(catalog.map(({ xmlUrl }) => [slugOfBookPath(xmlUrl) ?? '', xmlUrl]))(
  '%s names nobody whose name is a misprint of another in it',
  (_, path) => {
    const tags = readFileSync(FOLDER + path, 'utf8').matchAll(
      /<(?:section|p) [^>]*\bauthor="([^"]+)"/g,
    );
    // Joint authors are split so that each name is compared by itself, and once per book.
    const names = [...new Set([...tags].flatMap(([, author = '']) => author.split(' and ')))];
    // Each pair is met once and sorted, so an entry in OTHER_MEN must have its two names in that
    // order to be recognised.
    const alike = names.flatMap((name, at) =>
      names.slice(at + 1).flatMap((other) => (areAlike(name, other) ? [[name, other].sort()] : [])),
    );
    const misprints = alike.map((pair) => pair.join(', ')).filter((pair) => !OTHER_MEN.has(pair));
    expect(misprints.sort()).toEqual([]);
  },
);

/**
 * Names are alike when they have equally many words and differ in just one, by one letter or by
 * the order of its letters. "William Cooper" and "William Cowper" are alike; "J. Hill" and "T.
 * Hill" are not, since "J." has under four characters.
 */
function areAlike(name: string, other: string): boolean {
  const [words, others] = [name.split(' '), other.split(' ')];
  const differing = words.flatMap((word, at) =>
    word === others[at] ? [] : [[word, others[at] ?? '']],
  );
  // For equal names the list is empty, and the defaults keep this from throwing.
  const [[word = '', right = ''] = []] = differing;
  return (
    words.length === others.length &&
    differing.length === 1 &&
    Math.min(word.length, right.length) >= SHORTEST_WORD &&
    (editDistance(word, right, 1) <= 1 || [...word].sort().join() === [...right].sort().join())
  );
}
