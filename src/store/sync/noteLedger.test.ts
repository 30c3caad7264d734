/*
 * Puts each code unit from 32 to 7999 at each position of a short text and expects `agreedOn` to
 * hash every distinct result differently.
 */
import { expect, test } from 'vitest';
import { agreedOn } from './noteLedger';

test('no two of many small edits of a note pass for the same', () => {
  const text = 'Grace to you and peace. ';
  const versions = new Set<string>();
  for (let place = 0; place < text.length; place += 1) {
    for (let letter = 32; letter < 8000; letter += 1) {
      versions.add(text.slice(0, place) + String.fromCharCode(letter) + text.slice(place + 1));
    }
  }
  // The Set holds the unchanged text once, though each position yields it.
  const hashes = new Set([...versions].map((version) => agreedOn(version)?.[0]));
  expect(hashes.size).toBe(versions.size);
}, 30_000);
