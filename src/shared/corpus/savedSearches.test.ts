/*
 * Saves searches and lists them again to check the limit, the replacing by title and the repair of
 * damaged records. Saving stores what it is given, so damage can be put in through saveSearch
 * itself; the repair happens on listing.
 */
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { listSavedSearches, removeSavedSearch, saveSearch } from './savedSearches';

const g = newGuidedSearch('word');
const titles = () => listSavedSearches().map(({ title }) => title);

// The order of the list rests on savedAt, so the clock is moved by hand: a second between saves
// gives each its own time.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function saveLater(title: string, search = g) {
  vi.advanceTimersByTime(1000);
  return saveSearch(title, search);
}

test('keeps the newest thirty, one under each title', () => {
  // Thirty-one saves, numbered 0 to 30, are one too many, and the oldest goes.
  for (let number = 0; number < 31; number++) saveLater(`Search ${number}`);
  expect(titles()).toHaveLength(30);
  expect(titles()).not.toContain('Search 0');

  const hebrew = { ...newGuidedSearch('form', 'hebrew-ot'), seedStrong: 'H1' };
  const [first] = saveLater('Search 7', hebrew);
  expect(first).toMatchObject({ title: 'Search 7', g: { lang: 'hebrew-ot' } });
  expect(first?.g).not.toHaveProperty('seedStrong');
  expect(titles().filter((title) => title === 'Search 7')).toHaveLength(1);

  expect(removeSavedSearch(first?.id ?? '').map(({ title }) => title)).not.toContain('Search 7');
});

const lemma = { kind: 'strong', value: 'G26', label: 'ἀγάπη' } as const;
const feats = { pos: 'noun' };

// Each row has the damaged fields and the search expected back. In the last one the number in
// agree and the object in how are dropped, while their sound neighbours stay.
test.each([
  [{}, g],
  [{ start: 'poem', words: [], gap: '2', agree: null, scope: 5, narrow: 'no', seedStrong: 7 }, g],
  [{ words: [null, {}] }, g],
  [{ words: [{ lemma: 'ἀγάπη', feats: ['noun'], use: {}, role: 1 }] }, g],
  [{ words: [{ lemma: { kind: 'strong' } }] }, g],
  [{ words: [{ lemma: { kind: 'root', value: 'a' } }] }, g],
  [
    { start: 'form', agree: ['case', 3], words: [{ lemma: { ...lemma, how: {} }, feats }] },
    { ...g, start: 'form', agree: ['case'], words: [guidedWord({ lemma, feats })] },
  ],
])(
  'of a damaged search, %j, all that is sound stays, and the rest is as in a new one',
  (part, expected) => {
    saveSearch('Damaged', { lang: 'greek-nt', ...part } as unknown as typeof g);
    expect(listSavedSearches().find(({ title }) => title === 'Damaged')?.g).toEqual(expected);
  },
);

// The list with the right name in it matters: used as a property key it would turn into "greek-nt"
// and pass.
test.each([undefined, 'latin-nt', ['greek-nt']])('a search in the text %j is left out', (lang) => {
  saveSearch('Elsewhere', { ...g, lang } as unknown as typeof g);
  expect(titles()).not.toContain('Elsewhere');
});
