/*
 * Checks that Greek letters pass in a content path, while relative paths, "..", double slashes,
 * spaces, escapes and queries are refused.
 */
import { expect, test } from 'vitest';
import { isSafeContentPath } from './fileNames';

test('a content path leads nowhere else', () => {
  for (const path of ['/xml-v3/a-book.xml', '/data/wordstudy/usage/λ.json'])
    expect(isSafeContentPath(path)).toBe(true);
  for (const path of ['data/a.json', '/../a.json', '/a/..b', '//host/a', '/a b', '/a%2e', '/a?b'])
    expect(isSafeContentPath(path)).toBe(false);
});
