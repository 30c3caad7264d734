/*
 * Checks how a word, given as plain text or as an object with varying field names, is reduced to a
 * language, a Strong's number and a lemma, and how numbers alone are brought into comparable form.
 */
import { expect, test } from 'vitest';
import { normalizeGreekStrongs, normalizeWordKey, strongsKey } from './wordLanguage';

// The rows also fix which hint wins: a number's letter goes before the lemma's script, and a known
// source before `lang`. Without any hint, " 430 " is only trimmed and gets no letter.
test.each([
  ['H0430', 'hebrew', 'H430', ''],
  [' g 26 ', 'greek', 'G26', ''],
  ['λόγος', 'greek', null, 'λόγος'],
  ['λόγος דבר', null, null, 'λόγος דבר'],
  ['love', null, null, 'love'],
  [{ strongs: '0430', lemma: 'אֱלֹהִים' }, 'hebrew', 'H430', 'אֱלֹהִים'],
  [{ strongs: '', s: 'G26a' }, 'greek', 'G26', ''],
  [{ strongs: 'G26', l: 'דבר' }, 'greek', 'G26', 'דבר'],
  [{ strongs: ' 430 ' }, null, '430', ''],
  [{ num: 26, t: 'ἀγάπη' }, 'greek', 'G26', ''],
  [{ source: ' Macula Hebrew', lang: 'grc' }, 'hebrew', null, ''],
  [{ source: 'notes', lang: 'grc' }, 'greek', null, ''],
  [null, null, null, ''],
])('%j', (word, lang, strongs, lemma) => {
  expect(normalizeWordKey(word)).toEqual({ lang, strongs, lemma });
});

test("a Strong's number is compared without zeros and suffix, and only with its letter", () => {
  expect([' g0025', 'H430a', '25', undefined].map(strongsKey)).toEqual(['G25', 'H430', '', '']);
});

test('a Greek number is compared without its leading zeros', () => {
  // "G1722a" gives null here, where `strongsKey` would drop the suffix and give "G1722".
  const numbers = ['G0846', 'g846', 'G1722a', 'H430', '846', '', undefined];
  expect(numbers.map(normalizeGreekStrongs)).toEqual([
    'G846',
    'G846',
    null,
    null,
    null,
    null,
    null,
  ]);
});
