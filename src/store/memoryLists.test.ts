/*
 * Follows a verse from the Bible into the list of verses to learn, and the request to open that
 * list from its storing to its taking. The tests share one stored request key and one collection
 * of lists, both cleared before each test.
 */
import { on } from '@contract/events';
import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from './kvStore';
import {
  addVerseToMemory,
  memoryVerseIndex,
  readMemoryLists,
  requestMemoryList,
  takeMemoryListRequest,
} from './memoryLists';

/**
 * The double space and the braces are there to be removed: the list should hold "For God so
 * loved".
 */
const john = { ref: 'John 3:16', text: 'For  God {so} loved', version: 'kjv' };
const list = () => readMemoryLists()['custom-from-bible'];

beforeEach(() => void kvStore.clearAll());

test('a verse is learned once in each version, and its list is asked for each time', () => {
  const added = vi.fn();
  const stop = on('qm-memory-added', added);
  // The missing difference between "kjv" and "KJV" makes the second call find the verse already
  // there. It still returns true, because the verse is in the list.
  expect([addVerseToMemory(john), addVerseToMemory({ ...john, version: 'KJV' })]).toEqual([
    true,
    true,
  ]);
  expect(list()).toMatchObject({
    title: 'From the Bible',
    verses: [{ ref: 'John 3:16', text: 'For God so loved', version: 'KJV' }],
    description: '1 verse added from the Bible',
  });
  addVerseToMemory({ ...john, version: 'ASV' });
  expect(list()?.description).toBe('2 verses added from the Bible');
  // Two calls for the KJV and one for the ASV: the event is sent even when no verse was added.
  expect(added).toHaveBeenCalledTimes(3);
  stop();

  const request = takeMemoryListRequest();
  // A new request overwrites the one before, so only the ASV call is left to take.
  expect(request).toEqual({ list: 'custom-from-bible', ref: 'John 3:16', version: 'ASV' });
  // Both verses have the same reference, so the version decides: KJV is at 0 and ASV at 1.
  expect(memoryVerseIndex({ verses: list()?.verses ?? [] }, request ?? {})).toBe(1);
  expect(takeMemoryListRequest()).toBeUndefined();
});

test('nothing to learn changes nothing, and what others wrote stays', () => {
  const own = { title: 'Psalms', verses: [] };
  kvStore.setJSON('quillmeridian_memorization_custom_lists', { mine: own });
  expect(addVerseToMemory({ ref: 'John 3:16', text: ' {} ' })).toBe(false);
  addVerseToMemory(john);
  // Matched loosely because reading fills in the fields that the stored list lacks, such as its
  // icon.
  expect(readMemoryLists().mine).toMatchObject(own);
});

test.each([
  ['custom-123', { list: 'custom-123' }],
  ['{"list":"a"}', { list: 'a' }],
  ['{"ref":"John 3:16"}', undefined],
])('a stored request %s is taken as %o', (text, request) => {
  // Text that is no JSON is taken whole as a list's id, while JSON without a list names nothing to
  // open.
  kvStore.setItem('qm_memory_open_list', text);
  expect(takeMemoryListRequest()).toEqual(request);
  // Null shows two things: taking removed even the unusable request, and an empty id stored no new
  // one.
  expect([requestMemoryList(''), kvStore.getItem('qm_memory_open_list')]).toEqual([false, null]);
});
