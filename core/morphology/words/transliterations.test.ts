/*
 * Compares transliterations by a key for the usual ways of writing a word and by a looser one for
 * its sound, then looks for spoken spellings made with the original word's help.
 */
import { expect, test } from 'vitest';
import { soundKey, spellingsOf, translitKey } from './transliterations';

test('ways of transliterating a word have one key', () => {
  const keys = ['Chesed', 'chessed', 'khesed', 'hesed'].map(translitKey);
  expect(new Set(keys)).toEqual(new Set(['hesed']));
  expect(translitKey('Philippos')).toBe('filipos');
  expect(translitKey('tzedek')).toBe(translitKey('tsedeq'));
  expect(translitKey('emeth')).toBe(translitKey('emet'));
  // Both become "adonau": a final "ai" turns into "ay" before y turns into u.
  expect(translitKey('Adonai')).toBe(translitKey('adonay'));
  expect(translitKey('ecclesia')).toBe(translitKey('ekklēsia'));
});

test.each([
  ['vayomer', 'wayyomer'],
  ['kapar', 'kaphar'],
  ['bereishith', 'bərēʾshît'],
  ['tsedaqah', 'tzedaka'],
  ['evangelion', 'euaggelion'],
  ['ishah', 'ʾishshah'],
])('“%s” sounds like “%s”', (one, other) => {
  expect(soundKey(one)).toBe(soundKey(other));
});

test.each([
  ['hesed', 'חֶסֶד', 'chesed'],
  ['dabar', 'דָּבָר', 'davar'],
  ['melek', 'מֶלֶךְ', 'melekh'],
  ['shabbat', 'שַׁבָּת', 'shabbat'],
  ['hokmah', 'חׇכְמָה', 'chokmah'],
  ['yhwh', 'יְהוָה', 'yahweh'],
  ['graphē', 'γραφή', 'graphe'],
])('%s is also found as it is spoken', (transliteration, word, spoken) => {
  // The list keeps each stage: "hokmah" gives "chokmah" after its ḥet, then "chokhmah" after its
  // kaf.
  expect(spellingsOf(transliteration, word)).toContain(spoken);
});
