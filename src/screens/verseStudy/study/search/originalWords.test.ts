/*
 * Runs the search for original words against the real word data, with English words, a name, Greek
 * in either script and a number as typed text.
 */
import { hasContent } from '@content/checks/hasContent';
import { STRONGS_WORDS_FILES } from '@contract/searchIndexes';
import { expect, test, vi } from 'vitest';
import { findOriginalWords } from './originalWords';

test.runIf(hasContent(STRONGS_WORDS_FILES.greek, '/data/kjv-word-to-strongs.json')).each([
  ['sin', ['G266', 'G264', 'H2403', 'H2398']],
  ['love', ['G25', 'G26', 'G5368', 'H157']],
  ['judge', ['G2919', 'G2923', 'H8199']],
  ['heart', ['G2588', 'H3820']],
  ['walk', ['G4043', 'H1980']],
  ['living water', ['G2198', 'G5204', 'H2416', 'H4325']],
  ['Natan', ['G3481', 'H5416']],
  ['agape', ['G26']],
  ['λόγος', ['G3056']],
  ['g26', ['G26']],
])('the main words for “%s” are among the first six', async (typed, numbers) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const found = (await findOriginalWords(typed, 6)).map(({ strongs }) => strongs);
  // Order and further finds do not matter; a row passes when its numbers are somewhere among the
  // six at most.
  expect(found).toEqual(expect.arrayContaining(numbers));
});
