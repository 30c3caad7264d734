/*
 * Pins down the helpers of the word view that need no screen: cleaning verse text, matching
 * requested words, sorting and naming centuries, and citing passages. Most cases sit where a rule
 * turns.
 */
import type { WriterPassage } from '@contract/wordStudy';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { expect, test } from 'vitest';
import { cleanKjvText } from './evidence/evidenceItems';
import { findRequestedWord, isSameWord } from './findRequestedWord';
import { citePassage, englishTerms, writersCsvFileName } from './writers';
import { centuryKey, centuryLabel, periodOf, sortCenturies } from './years';

const option: WordOption = {
  kind: 'lemma',
  value: 'ἀγάπη',
  lemma: 'ἀγάπη',
  num: 'G26',
  gloss: 'love',
  count: 116,
  aliases: [],
  label: '',
};

test('the words that the translators supplied stay, and their notes go', () => {
  // The colon removes a whole group, while "{it; but}" has only a semicolon and loses just its
  // braces.
  expect(cleanKjvText('he took {it; but} he {was}, {the light: Heb. lights} gone «Selah»')).toBe(
    'he took it; but he was, gone Selah',
  );
});

test('a requested word is found by its lemma, and known again', () => {
  expect(findRequestedWord([option], { strong: null, lemma: 'ἀγάπη' })).toBe(option);
  expect(findRequestedWord([option], { strong: 'H26', lemma: 'אהב' })).toBeNull();
  expect(isSameWord(option, { strong: 'G26' })).toBe(true);
  // The number agrees but the lemma does not, and each part given has to match.
  expect(isSameWord(option, { strong: 'G26', lemma: 'ἀγαπάω' })).toBe(false);
});

test('the centuries before Christ come first, and what has no date last', () => {
  const years = [-101, -100, -1, 0, 99, 100, null];
  // Year -100 still belongs to the first century BC and -101 to the second; year 0 counts as the
  // first century AD.
  expect(years.map(centuryKey)).toEqual(['-2', '-1', '-1', '1', '1', '2', 'undated']);
  expect(sortCenturies(['undated', '2', '-1', '1', '-2']).map(centuryLabel)).toEqual([
    '2nd c. BC',
    '1st c. BC',
    '1st c. AD',
    '2nd c. AD',
    'undated',
  ]);
  // 11 takes "th" as a teen, though its last digit is 1.
  expect(['11', '21', '23'].map(centuryLabel)).toEqual(['11th c. AD', '21st c. AD', '23rd c. AD']);
  // The middle year decides: -300.5 is classical, -300 already hellenistic, and 1 roman.
  expect([periodOf(-400, -201), periodOf(-300, -300), periodOf(0, 2)]).toEqual([
    'classical',
    'hellenistic',
    'roman',
  ]);
});

test('a passage is cited by its page, or else by its section', () => {
  const passage = { title: 'Lectures', section: 'IV' } as WriterPassage;
  expect(citePassage(passage)).toBe('Lectures, “IV”');
  expect(citePassage({ ...passage, year: 1838, page: '12–13' })).toBe('Lectures (1838), pp. 12–13');
  // "end" is dropped because it has fewer than four letters.
  expect(englishTerms('to love, be fond of; to cherish / the end')).toEqual([
    'love',
    'fond',
    'cherish',
  ]);
  expect(englishTerms('I speak, am silent')).toEqual(['speak', 'silent']);
  // The empty number adds no hyphen; the last one stands for the question mark.
  expect(writersCsvFileName({ ...option, lemma: 'a/b?', num: '' })).toBe('word-study-a-b-.csv');
});
