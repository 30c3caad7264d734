/*
 * Checks that the search for a verse settles on the last one at or before the number asked for.
 */
import { expect, test } from 'vitest';
import { nearestVerse } from './verseElements';

// Past the end, as with 99, the last verse stands in.
test.each([
  [3, 'verse-3'],
  // The Greek text has no John 5:4.
  [4, 'verse-3'],
  [99, 'verse-5'],
])('asked for verse %i, a text with 3 and 5 shows "%s"', (wanted, expected) => {
  const pane = document.createElement('div');
  pane.innerHTML = '<p id="verse-3"></p><p id="verse-5"></p>';
  expect(nearestVerse(pane, 'verse-', wanted)?.id).toBe(expected);
});
