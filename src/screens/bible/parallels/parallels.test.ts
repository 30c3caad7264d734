/*
 * Pins down the functions behind the comparison of Greek verses: cutting glosses to stems,
 * matching stems, writing Greek in Latin letters, and compareGreek, which builds on the stems.
 * Words are made by hand as small records, so no data is loaded.
 */
import { expect, test } from 'vitest';
import { compareGreek } from './compareGreek';
import { glossStem, glossStems, stemsMatch } from './englishStems';
import { transliterateGreek } from './greekWord';

// The ending goes without regard to meaning, hence "wa". Such short stems are left out of the
// matching later.
test.each([
  ['churches', 'church'],
  ['mercies', 'mercy'],
  ['was', 'wa'],
])('the stem of "%s" is "%s"', (word, stem) => {
  expect(glossStem(word)).toBe(stem);
});

// The comma ends the first meaning. In the second gloss "the", "one" and "who" have fewer than
// four letters, and "believes" loses its "es".
test('a gloss is known by the longer words of its first meaning', () => {
  expect(glossStems('love, affection (of God)')).toEqual(['love']);
  expect(glossStems('the one who believes')).toEqual(['believ']);
});

// "lov" has three letters, so it would have to be equal; from four on, one stem may begin the
// other.
test.each([
  ['lov', 'love', false],
  ['love', 'loved', true],
  ['word', 'words', true],
])('"%s" and "%s" match: %s', (one, other, expected) => {
  expect(stemsMatch(one, other)).toBe(expected);
});

// Editors' signs, accents and stops vanish, and so does the rough breathing: no "h" is written.
test.each([
  ['λόγος', 'logos'],
  ['εὐαγγέλιον,', 'euaggelion'],
  ['⸀ἡμέρα·', 'emera'],
  ['υἱοὶ', 'uioi'],
])('%s reads "%s"', (greek, latin) => {
  expect(transliterateGreek(greek)).toBe(latin);
});

test('two verses are compared by the words that only one of them has', () => {
  const word = (s: string, g: string) => ({ t: s, l: s, s, m: '', g });
  const [walk, life, love] = [word('G1', 'walk'), word('G2', 'life'), word('G3', 'beloved one')];
  // The repeated walk counts once and the word without a number not at all, which leaves walk,
  // life and beloved.
  const comparison = compareGreek(
    { words: [walk, walk, life], text: 'walk in newness of life,' },
    { words: [walk, love, word('', 'a')], text: 'the beloved walks' },
  );
  expect(comparison).toMatchObject({ commonCount: 1, total: 3, otherStems: ['beloved'] });
  expect(comparison.onlyInBase).toEqual([{ word: life, rendering: 'life,' }]);
  expect(comparison.onlyInOther).toEqual([{ word: love, rendering: 'beloved' }]);
});

test('a word is shown as the version renders it, however short, or as its gloss is found', () => {
  const word = (s: string, g: string) => ({ t: s, l: s, s, m: '', g });
  // The first two words share a phrase, so both read "of God", without the comma of the text.
  // "was" isn't in the text and is dropped. The fourth word has no link, so its gloss "work" finds
  // "worker".
  const renderings = [
    { greek: [0, 1], phrases: ['of God'] },
    { greek: [2], phrases: ['mighty', 'was'] },
  ];
  const { onlyInBase } = compareGreek(
    {
      words: [word('G1', 'the'), word('G2', 'god'), word('G3', 'power'), word('G4', 'work')],
      text: 'the worker of God, mighty still',
      renderings,
    },
    { words: [], text: '' },
  );
  expect(onlyInBase.map(({ rendering }) => rendering)).toEqual([
    'of God',
    'of God',
    'mighty',
    'worker',
  ]);
});
