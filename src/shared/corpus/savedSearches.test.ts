import { newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { listSavedSearches, removeSavedSearch, saveSearch } from './savedSearches';

const g = newGuidedSearch('word');
const titles = () => listSavedSearches().map(({ title }) => title);

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function saveLater(title: string, search = g) {
  vi.advanceTimersByTime(1000);
  return saveSearch(title, search);
}

test('keeps the newest thirty, one under each title', () => {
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
