/*
 * Feeds each text to the cleaner twice, whole and one character at a time, and expects the same
 * result both ways. There are three sources in every row, so a mark with a higher number has to
 * vanish.
 */
import { expect, test } from 'vitest';
import { cleanWhole, createAnswerCleaner } from './cleanAnswer';

// In "[1, 3; 7]" the 7 is dropped, and 1 and 3 get a bracket each.
test.each([
  ['Faith comes by hearing [2].', 'Faith comes by hearing [2].'],
  ['By grace [9], through faith [1].', 'By grace, through faith [1].'],
  ['So all of them say [1, 3; 7] and [1–2]', 'So all of them say [1][3] and [1][2]'],
  ['The law [Source 2], and more [Source 7].', 'The law [2], and more.'],
  ['Grace【2】 and peace 【1†source】【8】', 'Grace[2] and peace [1]'],
  ['The just shall live.[^1]', 'The just shall live.[^1]'],
  ['See [the book](https://bad.example/x) and ![it](x)', 'See the book and it'],
  ['A mark [2](https://bad.example) that links', 'A mark 2 that links'],
  ['<b>Bold</b> <script>alert(1)</script> 1 < 2', 'Bold alert(1) 1 < 2'],
  ['Dear <name>, read <your verse>.', 'Dear [name], read [your verse].'],
  ['<think>Which passage [1]?</think>\nThis one [1].', 'This one [1].'],
  ['[Jesus] wept! [sic', '[Jesus] wept! [sic'],
  ['> [1] Blessed is he. [2] But his delight', '> 1. Blessed is he. 2. But his delight'],
  ['“He [Paul] went” [3]', '“He [Paul] went” [3]'],
])('%j is shown as %j, however it comes', (written, shown) => {
  // cleanWhole trims its result, so the joined pieces are trimmed too.
  expect(cleanWhole(written, 3)).toBe(shown);
  const cleaner = createAnswerCleaner(3);
  const letters = [...written].map((letter) => cleaner.add(letter)).join('');
  expect((letters + cleaner.end()).trim()).toBe(shown);
});
