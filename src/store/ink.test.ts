/*
 * Runs the ink store against the real key-value store, from old stored keys through drawing,
 * settling, erasing and restoring. Changes are readable at once through `inkStore`, while the
 * settled key is written only when the recent ink is settled.
 */
import { beforeEach, expect, test } from 'vitest';
import { bookInk, changeInk, chapterInk, type InkItem, inkStore, settleRecentInk } from './ink';
import { kvStore } from './kvStore';

const item = (id: string) => ({ id, t: 's', p: [[0, 0]] }) as unknown as InkItem;
const placed = (key: string, verse: string, id: string) => ({ key, verse, item: item(id) });

// Settling comes first because a background save still under way could otherwise write its strokes
// after the store was cleared.
beforeEach(async () => {
  await settleRecentInk();
  kvStore.clearAll();
});

test('ink under a key without a version is the King James Version’s, and none is lost', async () => {
  const [a, b, c] = ['a', 'b', 'c'].map(item);
  // "John|3" and "kjv|John|3" fall together, and b, which stands in both, is kept once by its id:
  // a, b, then c.
  kvStore.setJSON('qm_bible_ink', {
    'John|3': { 16: [a, b] },
    'kjv|John|3': { 16: [b, c] },
    'ASV|John|3': { 1: [c] },
  });
  expect(inkStore.get()).toEqual({
    'kjv|John|3': { 16: [a, b, c] },
    'asv|John|3': { 1: [c] },
  });
  changeInk({ added: [placed('kjv|John|3', '17', 'd')], removed: [] });
  await settleRecentInk();
  // Nothing is being saved and the recent list is empty, so there is no promise to wait for.
  expect(settleRecentInk()).toBeUndefined();
  // Settling wrote the whole normalized map, so the old spellings are gone from the stored value
  // too.
  expect(Object.keys(kvStore.getJSON('qm_bible_ink', {}))).toEqual(['kjv|John|3', 'asv|John|3']);
});

test('a book is erased in its version, and brought back whole', () => {
  const john = [placed('kjv|John|3', '16', 'a'), placed('kjv|John|4', '1', 'b')];
  const others = [placed('kjv|1 John|3', '16', 'c'), placed('asv|John|3', '16', 'd')];
  changeInk({ added: [...john, ...others], removed: [] });
  const before = inkStore.get();

  // The search starts with "kjv|John|", which neither "kjv|1 John|3" nor the ASV key begins with.
  const erased = bookInk('kjv', 'John');
  expect(erased).toEqual(john);
  changeInk({ added: [], removed: erased });
  expect(Object.keys(inkStore.get())).toEqual(['kjv|1 John|3', 'asv|John|3']);
  changeInk({ added: erased, removed: [] });
  // The second adding replaces items by id instead of doubling them. The restored chapters now
  // stand last, which `toEqual` does not mind.
  changeInk({ added: erased, removed: [] });
  expect(inkStore.get()).toEqual(before);
  expect(chapterInk('kjv|John|3')).toEqual({ 16: [item('a')] });
});
