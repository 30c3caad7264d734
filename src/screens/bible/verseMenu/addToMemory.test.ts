/*
 * Checks that adding a passage keeps its verses in order, even though the first is added a second
 * time to become the one requested.
 */
import { expect, test } from 'vitest';
import { FROM_BIBLE, readMemoryLists, takeMemoryListRequest } from '@/store/memoryLists';
import { addToMemory } from './addToMemory';

test('a passage is added in its order, and opened at its first verse', () => {
  const refs = ['John 3:16', 'John 3:17', 'John 3:18'];
  addToMemory(refs.map((ref) => ({ ref, text: 'For God', version: 'KJV' })));
  expect(readMemoryLists()[FROM_BIBLE]?.verses.map(({ ref }) => ref)).toEqual(refs);
  expect(takeMemoryListRequest()?.ref).toBe('John 3:16');
});
