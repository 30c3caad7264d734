/*
 * Checks that `foldForSearch` drops case, accents, vowel points and outer blanks, and writes final
 * sigma as the ordinary one.
 */
import { expect, test } from 'vitest';
import { foldForSearch } from './foldForSearch';

test.each([
  ['λόγος', 'λογοσ'],
  ['ΛΌΓΟΣ', 'λογοσ'],
  ['ᾧ', 'ω'],
  ['ἀλλ’', 'αλλ'],
  ['חֶ֫סֶד', 'חסד'],
  ['\ufb2a\u05b8לוֹם', 'שלום'],
  ['agapē', 'agape'],
  ['ḥesed', 'hesed'],
  ['ʾĕlōhîm', 'elohim'],
  ['bə·reʾshit', 'bereshit'],
  [' Grüße ', 'gruße'],
])('"%s" is searched as "%s"', (text, folded) => {
  expect(foldForSearch(text)).toBe(folded);
});
