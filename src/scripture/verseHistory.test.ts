/*
 * Checks the stored history of passages through its public methods and through the raw record in
 * `kvStore`. All tests share that one record, so it is emptied before each of them.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { verseHistory } from './verseHistory';

const labels = () => verseHistory.getAll().map(verseHistory.label);

beforeEach(() => void verseHistory.clear());

test('a place stands once, newest first, whether it came as numbers or as digits', () => {
  verseHistory.push({ book: 'John', chapter: 3, verse: 16 });
  verseHistory.push({ book: 'John', chapter: 3 });
  // The first place again, now in digits: it moves to the front instead of standing twice.
  verseHistory.push({ book: 'John', chapter: '3', verse: '16' });
  expect(kvStore.getJSON(verseHistory.KEY, null)).toEqual([
    { book: 'John', chapter: '3', verse: '16' },
    { book: 'John', chapter: '3', verse: null },
  ]);
  verseHistory.remove({ book: 'John', chapter: 3, verse: null });
  expect(labels()).toEqual(['John 3:16']);
});

test('the 26th place drops the oldest', () => {
  // Chapters 1 to 26 go in and 25 stay, so chapter 1 is gone and chapter 2 stands last.
  for (let chapter = 1; chapter <= 26; chapter++) verseHistory.push({ book: 'Acts', chapter });
  expect([labels().length, labels().at(-1)]).toEqual([25, 'Acts 2']);
});

test('listeners are called for every write, and an incomplete place is none', () => {
  const listener = vi.fn();
  onTestFinished(verseHistory.subscribe(listener));
  verseHistory.push({ book: 'John' });
  verseHistory.remove({ chapter: 3 });
  expect(listener).not.toHaveBeenCalled();
  verseHistory.push({ book: 'John', chapter: 1 });
  expect(listener).toHaveBeenCalledOnce();
});

// JSON of the wrong shape, a list without any place in it, and text that is not JSON.
test.each(['{"a":1}', '[null,7]', '[oops'])('a stored %s reads as empty', (stored) => {
  kvStore.setItem(verseHistory.KEY, stored);
  expect(labels()).toEqual([]);
  expect(verseHistory.push({ book: 'John', chapter: 1 })).toHaveLength(1);
});
