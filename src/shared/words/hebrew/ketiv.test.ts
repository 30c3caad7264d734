/*
 * Checks which words of a verse are shown and which note each gets, as decided by the flags k, kt,
 * nq and nk.
 */
import type { HebrewInterlinearWord } from '@contract/interlinear';
import { expect, test } from 'vitest';
import { ketivNote, visibleHebrewWords } from './ketiv';

/**
 * The slash in the text lets the expected titles prove that it is removed.
 */
const word = (flags: Partial<HebrewInterlinearWord>): HebrewInterlinearWord => {
  return { t: 'הוֹ/צֵא', s: '', m: '', g: '', ...flags };
};

test('a verse shows what is read, and what is written only where nothing is read for it', () => {
  const words = [word({ k: true }), word({ kt: 'הוצא' }), word({}), word({ k: true, nq: true })];
  // Word 0 is dropped, and the others keep their old indexes.
  expect(visibleHebrewWords(words).map(({ i }) => i)).toEqual([1, 2, 3]);
  expect(visibleHebrewWords(undefined)).toEqual([]);
});

// The first row has two flags: kt wins over nq.
test.each([
  [{ kt: 'הוצא', nq: true }, 'K', 'Written (ketiv): הוצא. Shown: the qere, as read.'],
  [{ k: true, nq: true }, 'K', 'Written (ketiv) but not read: הוֹצֵא'],
  [{ nk: true }, 'Q', 'Read (qere) but not written: הוֹצֵא'],
] as const)('%o is marked %s', (flags, label, title) => {
  expect(ketivNote(word(flags))).toEqual({ label, title });
});

test('a word that is read as it is written has no mark', () => {
  expect(ketivNote(word({}))).toBeNull();
});
