/*
 * Tests the store made by createThreads while spies stand in for the engine's word counts and
 * passages. Each test edits the fields, runs, and then checks the state that the run left.
 * Together they cover overlapping runs, cleared layers, a failed search and a search without an
 * answer.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { DecadeResult } from './engine/wordQueries';
import { createThreads } from './threads';
import { threadsEngine } from './threadsEngine';

const found = (word: string, count = 1): DecadeResult => {
  const entry = { decade: 1850, count, corpusBooks: 1, perBook: count, density: 1 };
  // A count of 0 gives an empty series, from which no layer is made.
  const series = count > 0 ? [{ ...entry, books: [], topBook: null }] : [];
  const sums = { total: count, books: count, undated: 0, undatedBooks: [], outOfScope: 0 };
  return { word, scope: null, ...sums, tooShort: false, series };
};

const onFailure = vi.fn();
const open = () => createThreads(async () => [], onFailure);

beforeEach(() => {
  const none = { passages: [], term: '', books: 0, scanned: 0 };
  vi.spyOn(threadsEngine, 'passagesForTerm').mockResolvedValue(none);
  vi.spyOn(threadsEngine, 'wordByDecade').mockImplementation(async (word) => found(word));
});

test('only the last run counts, and it is named by what it looked for', async () => {
  const threads = open();
  // Replaced by the promise's own resolve, so that the test decides when the slow run ends.
  let finish = (_result: DecadeResult) => {};
  // Holds for one call only: the second run gets the answer set in beforeEach.
  vi.mocked(threadsEngine.wordByDecade).mockReturnValueOnce(
    new Promise((resolve) => {
      finish = resolve;
    }),
  );
  threads.edit({ term: 'slow' });
  const slow = threads.run();
  threads.edit({ term: 'Quick ' });
  const quick = threads.run();
  // The query was taken when the run began, so this edit must not reach its label.
  threads.edit({ term: 'typed since' });
  await quick;
  // The older run ends last, and its answer has to be dropped.
  finish(found('slow'));
  await slow;
  // The word is trimmed for the search, which keeps its capital, and lower-cased for the label.
  expect(threads.get().layers.map(({ label }) => label)).toEqual(['quick']);
  expect(threads.get()).toMatchObject({ isBusy: false, findings: { result: { word: 'Quick' } } });
});

test('a cleared layer comes back with the next trace', async () => {
  const threads = open();
  threads.edit({ term: 'grace' });
  await threads.run();
  threads.clearLayers();
  expect(threads.get().layers).toEqual([]);
  await threads.run();
  expect(threads.get().layers).toHaveLength(1);
});

test('a failed run is no finding', async () => {
  const threads = open();
  vi.mocked(threadsEngine.wordByDecade).mockRejectedValueOnce(new Error('offline'));
  threads.edit({ term: 'grace' });
  // The run catches the error itself, so this resolves and the failure shows only in the state.
  await threads.run();
  expect(threads.get()).toMatchObject({ hasFailed: true, isBusy: false, findings: undefined });
  expect(onFailure).toHaveBeenCalled();
});

test('a word too short to be looked for together with another is no finding', async () => {
  const threads = open();
  threads.edit({ term: 'grace', second: 'sin' });
  // With a second word filled in, this already starts a run, which the next line overtakes.
  threads.setMode('together');
  await threads.run();
  expect(threads.get()).toMatchObject({ hasFailed: false, isBusy: false, findings: undefined });
});
