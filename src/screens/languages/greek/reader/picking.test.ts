/*
 * Tests picking a range of words and toggling one word, on a small chapter of two verses.
 */
import type { InterlinearWord } from '@contract/interlinear';
import { expect, test } from 'vitest';
import { pickUpTo, togglePicked } from './picking';

const word: InterlinearWord = { t: '', l: '', s: '', g: '', m: '' };
/**
 * The keys are inserted in reading order, which pickUpTo relies on to find what lies between two
 * words.
 */
const words = new Map(['3.0', '3.1', '3.2', '3.3', '4.0', '4.1', '4.2'].map((key) => [key, word]));

test('a word is picked up to from the last one, and alone when it stands before that', () => {
  const picked = pickUpTo(['3.2'], '4.1', words);
  expect(picked).toEqual(['3.2', '3.3', '4.0', '4.1']);
  // The last pick, 4.1, is at index 5 and 3.0 at index 0, so slice(6, 1) is empty and 3.0 is added
  // alone.
  expect(pickUpTo(picked, '3.0', words)).toEqual([...picked, '3.0']);
  expect(togglePicked(togglePicked(picked, '4.2'), '4.2')).toEqual(picked);
});
