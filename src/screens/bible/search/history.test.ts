/*
 * Look-ups are recorded in the stored history and read back, to check its length, order and
 * tolerance of damaged records. The last test loads passages in two versions and checks their
 * texts, references and errors.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { recordLookup, searchHistory } from './history';
import { lookUpPassages } from './passages';

// The tests share one store, so each starts with it empty.
beforeEach(() => kvStore.clearAll());

const queries = () => searchHistory.get().map(({ query }) => query);

test('the newest twenty look-ups are kept, each once', () => {
  const found = [{ reference: 'John 3:16', text: 'For God' }];
  // One look-up more than is kept, so verse 1 drops out.
  for (let verse = 1; verse <= 21; verse += 1) recordLookup(`John 3:${verse}`, found);
  // A repeated query moves to the front instead of standing twice: 20, 21, 19.
  recordLookup('John 3:20', found);
  // A single passage without text is not recorded.
  recordLookup('John 3:99', [{ reference: 'John 3:99', text: null, error: 'Not found' }]);
  expect(queries()).toHaveLength(20);
  expect(queries().slice(0, 3)).toEqual(['John 3:20', 'John 3:21', 'John 3:19']);
  expect(queries()).not.toContain('John 3:1');
});

test('a record that another device has damaged is left out', () => {
  const sound = { query: 'a', results: [{ reference: 'John 3:16', text: null }], at: 1 };
  // These lack the results, hold null as a result, and hold a result with no reference or text.
  const damaged = [{ query: 'b' }, { ...sound, results: [null] }, { ...sound, results: [{}] }];
  kvStore.setJSON('qm_verse_history', [...damaged, sound]);
  expect(queries()).toEqual(['a']);
});

test('passages are looked up in the version that is read, and a missing one says why', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(await lookUpPassages('John 11:35, 99', 'KJV')).toMatchObject([
    { reference: 'John 11:35', text: 'Jesus wept.' },
    { reference: 'John 11:99', text: null, error: 'Not found' },
  ]);
  // A range over a chapter border comes back as one passage for each chapter.
  const acrossChapters = await lookUpPassages('Rev 12:17-13:1', 'KJV');
  expect(acrossChapters.map(({ reference }) => reference)).toEqual([
    'Revelation 12:17',
    'Revelation 13:1',
  ]);
  const [beforeIt] = await lookUpPassages('Gen 1:1', 'LO');
  expect(beforeIt?.error).toMatch(/New Testament only/);
});
