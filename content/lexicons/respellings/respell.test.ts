/*
 * Runs respell with the sound tables in use, so that spelling rules and syllable breaks are tested
 * together.
 */
import { expect, test } from 'vitest';
import { GERMAN_SOUNDS, LATIN_SOUNDS } from './sounds';
import { respell } from './syllables';

// In "patris" both t and r open the second syllable; in "principio" n closes the first and "ch"
// opens the next.
test.each([
  ['principio', 'preen-chee-pee-oh'],
  ['cælo', 'cheh-loh'],
  ['gratia', 'grah-tsee-ah'],
  ['agnus', 'ah-nyoos'],
  ['nihil', 'nee-keel'],
  ['Jesus', 'yeh-soos'],
  ['patris', 'pah-trees'],
])('Latin %s sounds like %s', (word, sound) => {
  expect(respell(word, LATIN_SOUNDS)).toBe(sound);
});

test.each([
  ['Wort', 'vort'],
  ['sprach', 'shprahkh'],
  ['gegeben', 'ge-gay-ben'],
  ['gesagt', 'ge-zahkt'],
  ['Sünde', 'zuen-duh'],
  ['Königreich', 'kur-nikh-rahykh'],
  ['Christus', 'kris-toos'],
])('German %s sounds like %s', (word, sound) => {
  expect(respell(word, GERMAN_SOUNDS)).toBe(sound);
});
