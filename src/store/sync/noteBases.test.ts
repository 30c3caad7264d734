/*
 * Replaces one character at a time in a 24-character text and expects a distinct `toBase` hash for
 * each version; all are equally long, so the length part cannot help.
 */
import { expect, test } from 'vitest';
import { toBase } from './noteBases';

test('no two of many small edits of a note pass for the same', () => {
  const text = 'Grace to you and peace. ';
  const versions = new Set<string>();
  for (let index = 0; index < text.length; index += 1) {
    for (let letter = 32; letter < 8000; letter += 1) {
      versions.add(text.slice(0, index) + String.fromCharCode(letter) + text.slice(index + 1));
    }
  }
  const hashes = new Set([...versions].map((version) => toBase(version)?.[0]));
  expect(hashes.size).toBe(versions.size);
});
