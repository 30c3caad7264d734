/*
 * Checks that text decoded in steps equals the text that was encoded.
 */
import { expect, test } from 'vitest';
import { decodeNext, decodeText } from './decodeText';

test('letters of several bytes are whole wherever the steps and the pieces of a file end', () => {
  // None, one or two bytes in front shift the letters, so that the ends of the steps cut them at
  // different places.
  for (const start of ['', 'a', 'ab']) {
    const text = `${start}${'λόγος – בְּרֵאשִׁית 𐤀 '.repeat(5000)}`;
    const bytes = new TextEncoder().encode(text);
    expect(decodeText(bytes) === text).toBe(true);
    const decoder = new TextDecoder();
    const [first, rest] = [bytes.subarray(0, 70_001), bytes.subarray(70_001)];
    expect(decodeNext(decoder, first) + decodeNext(decoder, rest) === text).toBe(true);
  }
});

test('a file that was cut off within a letter shows it', () => {
  // Each letter begins with two bytes, so the third byte is only half of the second letter.
  expect(decodeText(new TextEncoder().encode('λό').subarray(0, 3))).toBe('λ\uFFFD');
});
