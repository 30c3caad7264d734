/*
 * Searches the built library for stories on several subjects, widens each hit with readStory, and
 * checks that the result is one unbroken run of its book's text.
 */
import { readFileSync } from 'node:fs';
import { hasWholeLibrary } from '@content/checks/hasContent';
import { searchTextOf } from '@core/books/searchText';
import { expect, test } from 'vitest';
import { openLibrarySearch } from './searchLibrary';

const SUBJECTS =
  'a child afraid; a Welshwoman; a shipwreck; a mother; the infidel; a soldier; a hymn';

test.runIf(hasWholeLibrary)('a story has all that is printed from its beginning to its end', () => {
  const library = openLibrarySearch('build/content');
  // Drops the spaces and marks that readStory puts between and around passages: "… He went"
  // compares as "Hewent".
  const lettersOf = (text: string) => text.replace(/[\s…]+/g, '');
  const printedIn = (slug: string) =>
    lettersOf(searchTextOf(readFileSync(`build/content/xml-v3/${slug}.xml`, 'utf8')));
  const stories = SUBJECTS.split('; ').flatMap((subject) =>
    library
      .search({ query: `illustration example story about ${subject}`, limit: 15 })
      .map((found) => ({ slug: found.slug, ...library.readStory(found) })),
  );
  // Without enough joined passages, even an empty list would pass the check below.
  expect(stories.filter(({ passages }) => passages.length > 2).length).toBeGreaterThan(10);
  const printed = new Map(
    [...new Set(stories.map(({ slug }) => slug))].map((it) => [it, printedIn(it)]),
  );
  // A passage left out or out of order breaks the run, so the text isn't found.
  const torn = stories.filter(({ slug, text }) => !printed.get(slug)?.includes(lettersOf(text)));
  expect(torn.map(({ text }) => text)).toEqual([]);
});
