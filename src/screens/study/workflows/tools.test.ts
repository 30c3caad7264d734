/*
 * Pins down how typed passages are read, what a tool is asked to open at, and which tools a search
 * finds. The screen opener is mocked, so the tests look at its arguments and no screen opens.
 */
import { expect, test, vi } from 'vitest';
import { openScreen } from '@/kit/openScreen';
import { formatPassage, parsePassage, searchStudyTools } from './tools';
import { openTool } from './worksheet/openTool';

vi.mock('@/kit/openScreen');

test.each([
  ['john 3:16', 'John 3:16'],
  ['1john 3:16', '1 John 3:16'],
  [' song  OF solomon 2 ', 'Song of Solomon 2'],
  ['Rom. 8:28-30', 'Rom 8:28'],
  ['3 John 4', '3 John 4'],
  ['John', ''],
  ['John 3:16, 18', ''],
  ['John 3:1600', ''],
  ['4 Kings 2', ''],
])('the passage "%s" is read as "%s"', (typed, expected) => {
  // Unreadable text gives null, which a default parameter does not replace; as undefined it falls
  // back to {} and prints ''.
  expect(formatPassage(parsePassage(typed) ?? undefined)).toBe(expected);
});

test.each<[string, object | undefined, string, object | undefined]>([
  ['BIBLE TEXTS', undefined, 'Rom 8:28', { book: 'Rom', chapter: 8, verse: 28 }],
  ['BIBLE TEXTS', undefined, 'Jude 3', { book: 'Jude', chapter: 1, verse: 3 }],
  ['BIBLE TEXTS', undefined, 'Lesson 3', undefined],
  ['BIBLE TEXTS', { book: 'John', chapter: 3 }, 'Rom 8:28', { book: 'John', chapter: 3 }],
  ['WORD STUDY', undefined, 'Rom 8:28', undefined],
])('%s with the target %j and the passage "%s" opens at %j', (module, data, passage, expected) => {
  openTool({ module, label: '', data }, passage);
  // The time stamp differs from run to run, so a number of whatever value passes. Where no target
  // is expected, the request stays undefined.
  const request = expected && { ...expected, _ts: expect.any(Number) };
  expect(openScreen).toHaveBeenLastCalledWith(module, request, 'alongside');
});

test('tools are found by their name, hint and group', () => {
  const found = (typed: string) => searchStudyTools(typed).map(({ label }) => label);
  expect(found(' greek ')).toEqual(['Greek NT', 'Word Study', 'Lexicon']);
  expect(found('historical')).toEqual(['Debates', 'Timeline', 'People']);
  // An empty search keeps the whole catalogue: 11 + 3 + 11 tools.
  expect(found('')).toHaveLength(25);
});
