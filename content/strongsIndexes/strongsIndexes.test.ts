/*
 * Checks the built Strong's files against each other, against the King James text and against some
 * well-known words. The tests are skipped unless both indexes are there.
 */
import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import {
  STRONGS_WORDS_FILES,
  type StrongsIndex,
  type StrongsWords,
  type VerseKey,
} from '@contract/searchIndexes';
import { books } from '@core/bible/books';
import { expect, test } from 'vitest';
import { readBuilt, readOnce, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const whenBuilt = test.runIf(
  hasContent('/data/greek-strongs-index.json', '/data/hebrew-strongs-index.json'),
);

/**
 * Passed as functions and called only within the tests, so nothing is read here while the tests
 * are being declared.
 */
const kjv = readOnce(
  () =>
    new Map(
      versesOf('KJV').map(({ book, chapter, num, text }) => [
        `${books.find(({ abbrev }) => abbrev === book)?.id}:${chapter}:${num}` as VerseKey,
        text,
      ]),
    ),
);
const greek = readOnce(() => readBuilt<StrongsIndex>('/data/greek-strongs-index.json'));
const hebrew = readOnce(() => readBuilt<StrongsIndex>('/data/hebrew-strongs-index.json'));

whenBuilt.each([greek, hebrew])('each number has real verses, a gloss and forms', (read) => {
  const index = read();
  const keys = Object.values(index.verses).flat();
  expect(keys.filter((key) => !kjv().has(key))).toEqual([]);
  const numbers = Object.keys(index.verses);
  expect(numbers).toHaveLength(index.meta.totalStrongs);
  expect(numbers.filter((number) => !index.forms[number])).toEqual([]);
  // A word of the Textus Receptus alone may have none.
  const unexplained = numbers.filter((number) => !index.glosses[number]);
  // A missing gloss is allowed only for a number that stands in exactly one verse.
  expect(unexplained.filter((number) => index.verses[number]?.length !== 1)).toEqual([]);
  expect(Object.values(index.lemmas).filter((number) => !index.verses[number])).toEqual([]);
});

whenBuilt('the verses of a number are those where its word stands', () => {
  // Lists the verses of a number whose English has none of the expected words. A verse that the
  // King James text lacks is listed too, as its text counts as empty.
  const without = (index: StrongsIndex, number: string, english: RegExp) =>
    (index.verses[number] ?? []).filter((key) => !english.test(kjv().get(key) ?? ''));
  expect(greek().lemmas.ἀγάπη).toBe('G26');
  // In Philippians 1 the two Greek texts have verses 16 and 17 in another order.
  expect(without(greek(), 'G26', /love|charit|dear/i)).toEqual(['50:1:16']);
  expect(greek().verses.G26).toEqual(expect.arrayContaining(['43:5:42', '46:13:13', '50:1:17']));
  // A few verses may render the word otherwise, so up to three exceptions pass.
  expect(without(hebrew(), 'H2617', /merc|kind|good|favour|piti/i).length).toBeLessThan(4);
  expect(hebrew().verses.H2617).toContain('19:136:26');
  expect(hebrew().verses.H7225?.[0]).toBe('1:1:1');
  // John 5:4 is not in the main text of the SBL edition, so this fails if the other editions are
  // no longer read.
  expect(greek().verses.G3553).toEqual(['43:5:4']);
});

whenBuilt('a Hebrew word is found as it is written in the text', () => {
  // The key has no vowel points and keeps the prefix, yet leads to the number of the noun alone.
  expect(hebrew().surfaceForms?.בראשית).toEqual(['H7225']);
  expect(hebrew().surfaceForms?.אלהים?.[0]).toBe('H430');
  expect(hebrew().lemmas.אֱלֹהִים).toBe('H430');
});

whenBuilt('each number has its usual lemma and its gloss', () => {
  const words = readBuilt<StrongsWords>(STRONGS_WORDS_FILES.greek);
  // Compared as lists, so the words file must have the same numbers as the glosses, in the same
  // order.
  expect(Object.keys(words)).toEqual(Object.keys(greek().glosses));
  expect([words.G26?.[0], words.G3962]).toEqual(['ἀγάπη', ['πατήρ', greek().glosses.G3962]]);
});

whenBuilt('each Hebrew number has its word, and a gloss in plain letters', () => {
  const words = Object.entries(readBuilt<StrongsWords>(STRONGS_WORDS_FILES.hebrew));
  expect(words.filter(([, [lemma, gloss]]) => !lemma || /[`*_<>]/.test(gloss))).toEqual([]);
});

whenBuilt('a verse has its words in their order, each as often as it stands there', () => {
  const numbersOf = readBuilt<VerseStrongsIndex>(VERSE_STRONGS_FILE);
  // H853 comes twice: unlike the verses of the index, this list keeps repetitions.
  expect(numbersOf['Genesis 1:1']?.join(' ')).toBe('H7225 H1254 H430 H853 H8064 H853 H776');
  expect(numbersOf['John 1:1']?.slice(0, 6).join(' ')).toBe('G1722 G746 G1510 G3588 G3056 G2532');
});
