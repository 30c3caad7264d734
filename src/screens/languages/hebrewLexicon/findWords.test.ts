/*
 * Checks the order and the filters of the word search on four entries, and the sorting of
 * references into parts of the Old Testament.
 */
import type { HebrewLexiconEntry } from '@contract/lexicons';
import { expect, test } from 'vitest';
import { findWords, prepareSearch, type WordFilter } from './findWords';
import { otCategoryOf } from './otCategories';

const word = (
  id: string,
  hebrew: string,
  transliteration: string,
  gloss: string,
  part_of_speech: string,
  occurrences: number,
): HebrewLexiconEntry => ({ id, hebrew, transliteration, gloss, part_of_speech, occurrences });

/**
 * Not in order of frequency, so the expected results show that `prepareSearch` sorts them. H30,
 * H306 and H3068 begin alike, to tell a whole number from a part.
 */
const entries = [
  word('H30', 'אֹבֶד', 'obed', 'destruction', 'n', 2),
  word('H306', 'יָחַד', 'yahad', 'once', 'adv', 40),
  word('H3068', 'יְהוָה', 'yahweh', 'the LORD', 'n.pr.div', 6828),
  word('H1961', 'הָיָה', 'haya', 'to be', 'vb', 3576),
];
const words = prepareSearch({
  meta: { total_entries: entries.length },
  lexicon: Object.fromEntries(entries.map((entry) => [entry.id, entry])),
});

// "h306" puts H306 first as a whole match, though H3068 is more frequent. "Yah" is only a part of
// both names, so frequency decides.
test.each<[query: string, filter: WordFilter, ids: string]>([
  ['', 'all', 'H3068 H1961 H306 H30'],
  ['h306', 'all', 'H306 H3068'],
  ['Yah', 'all', 'H3068 H306'],
  ['יָחַד', 'all', 'H306'],
  ['היה', 'all', 'H1961'],
  ['', 'verbs', 'H3068 H1961 H306'],
  ['once', 'nouns', ''],
])('"%s" among %s finds %s', (query, filter, ids) => {
  const found = findWords(words, query, filter).map(({ id }) => id);
  expect(found.join(' ')).toBe(ids);
});

// "Gen" alone has no chapter and verse, so it counts as no reference.
test.each([
  ['Gen 1:1', 'Torah'],
  ['1 Sam 2:3', 'History'],
  ['Song of Solomon 1:1', 'Wisdom'],
  ['Lam 1:1', 'Prophets'],
  ['Matt 1:1', undefined],
  ['Gen', undefined],
])('%s counts as %s', (ref, category) => {
  expect(otCategoryOf(ref)).toBe(category);
});
