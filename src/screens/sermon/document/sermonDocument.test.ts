/*
 * Checks when the sermon document reads the stored draft, when it writes it, and how it joins
 * words from elsewhere. Each test imports the module anew over emptied storage, so what a test
 * stores before open() is what the module starts from. Fake time drives the autosave delay, and
 * pull() plays the other device by storing raw text and then announcing it.
 */
import { emit } from '@contract/events';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';

const KEY = 'qm_sermon_draft';

beforeEach(() => {
  localStorage.clear();
  // The module reads the draft while it loads and keeps it in its own variables; a cached copy
  // would carry one test's sermon into the next.
  vi.resetModules();
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

/** The page starts, and something asks for the sermon. */
const open = () => import('./sermonDocument');

/** Another device has changed the sermon. */
function pull(text: string): void {
  kvStore.setItemRaw(KEY, text);
  emit('qm-kv-pulled', { keys: [KEY] });
}

test('opening the sermon writes nothing, and a newer one from the account is taken in', async () => {
  localStorage.setItem(KEY, '{"sermonTitle":"Old"}');
  const { sermonDocument } = await open();
  vi.advanceTimersByTime(1000);
  expect(localStorage.getItem(KEY)).toBe('{"sermonTitle":"Old"}');
  pull('{"sermonTitle":"New"}');
  expect(sermonDocument.get().sermon).toMatchObject({
    sermonTitle: 'New',
    mainPoints: ['', '', ''],
  });
});

test('what was typed while another device wrote joins its words', async () => {
  const { changeSermon, sermonDocument } = await open();
  changeSermon({ introduction: 'Mine' });
  // The typed words are still waiting here, so the arriving sermon is not taken in at once; the
  // save at 600 ms joins the two.
  pull('{"conclusion":"Theirs"}');
  vi.advanceTimersByTime(600);
  const both = { introduction: 'Mine', conclusion: 'Theirs' };
  expect(sermonDocument.get().sermon).toMatchObject(both);
  expect(JSON.parse(localStorage.getItem(KEY) ?? '')).toMatchObject(both);
});

test('a change is written 600 ms after the last one', async () => {
  const { changeSermon } = await open();
  changeSermon({ sermonTitle: 'G' });
  vi.advanceTimersByTime(200);
  changeSermon({ sermonTitle: 'Grace' });
  // That is 799 ms after the first change but 599 after the second, which began the wait anew.
  vi.advanceTimersByTime(599);
  expect(localStorage.getItem(KEY)).toBeNull();
  vi.advanceTimersByTime(1);
  expect(localStorage.getItem(KEY)).toContain('Grace');
});

test('who types without a pause loses no more than a second to a crash', async () => {
  const { changeSermon } = await open();
  for (let length = 1; length <= 20; length += 1) {
    changeSermon({ introduction: 'a'.repeat(length) });
    vi.advanceTimersByTime(200);
  }
  // Length 15 was typed at 2800 ms, one second before the last change at 3800.
  expect(localStorage.getItem(KEY)).toContain('a'.repeat(15));
});

test('an unreadable sermon stays until the user writes, and then in a copy', async () => {
  localStorage.setItem(KEY, '{"sermonTitle":"Hal');
  const { changeSermon, flushSermon } = await open();
  vi.advanceTimersByTime(1000);
  expect(localStorage.getItem(KEY)).toBe('{"sermonTitle":"Hal');
  changeSermon({ sermonTitle: 'Whole' });
  flushSermon();
  expect(Object.values(localStorage)).toContain('{"sermonTitle":"Hal');
});

test('a point and its details go together', async () => {
  const { changeSermon, removeMainPoint, sermonDocument } = await open();
  changeSermon({ mainPoints: ['a', 'b', 'c'], mainPointDetails: ['x', 'y', 'z'] });
  removeMainPoint(1);
  expect(sermonDocument.get().sermon).toMatchObject({
    mainPoints: ['a', 'c'],
    mainPointDetails: ['x', 'z'],
  });
});
