/*
 * Tests how witnesses are named and summed up and how readings are compared, on a small table.
 * Codes that it lacks, such as 03 and P66, test the fallback to the id.
 */
import type { VerseReadings, WitnessTable } from '@contract/editions';
import { expect, test } from 'vitest';
import { describeWitness, readingWords, summarize } from './witnesses';

const witnesses: WitnessTable = {
  '01': { sig: 'ℵ', name: 'Codex Sinaiticus', link: 'https://example.org/01' },
  '02': { name: 'Codex Alexandrinus', link: 'javascript:alert(1)' },
  TR: { kind: 'edition' },
};

// Codes are counted, not manuscripts as such: 01*, 03, 01c and 05 make four, and TR is left out as
// an edition.
test.each([
  [
    [
      ['01*', '03'],
      ['01c', '05', 'TR'],
    ],
    0,
    '2 readings · 4 manuscripts',
  ],
  [[['01', '03']], 1, 'all 2 manuscripts agree · 1 fragmentary'],
  [[['TR']], 0, 'editions only'],
])('witnesses %j and %i fragments: %s', (codes, fragments, expected) => {
  const readings = {
    r: codes.map((w) => ({ t: 'λόγος', w })),
    f: Array(fragments).fill({ w: 'P75', t: '' }),
  };
  expect(summarize(readings, witnesses)).toBe(expected);
});

test('a witness is shown with its sign and hand, and opens web pages only', () => {
  const shown = (code: string) => {
    const { label, name, link } = describeWitness(code, witnesses);
    return [label, name, link];
  };
  // The table has no "01c", so the c is read as a hand, and sign, name and link come from "01".
  expect(shown('01c')).toEqual(['ℵ 01ᶜ', 'Codex Sinaiticus (corrected)', 'https://example.org/01']);
  expect(shown('02')).toEqual(['02', 'Codex Alexandrinus', undefined]);
  expect(shown('P66*')).toEqual(['P66*', 'P66 (first hand)', undefined]);
});

test('the words in which a reading departs from the first are told', () => {
  const readings: VerseReadings = {
    r: [
      { t: 'εἶπεν δὲ ὁ Ἰησοῦς', w: [] },
      { t: 'ὁ δὲ Ἰησοῦς εἶπεν', w: [], g: [0, -1] },
      { t: '(verse absent)', w: [] },
    ],
  };
  const departing = (reading: number) =>
    readingWords(readings, reading)
      .filter(({ isDifferent }) => isDifferent)
      .map(({ text }) => text);
  // In both readings δὲ stands before Ἰησοῦς, so these two are common, while ὁ and εἶπεν have
  // changed places around them. The first reading and an absent verse have no departing words.
  expect([0, 1, 2].map(departing)).toEqual([[], ['ὁ', 'εἶπεν'], []]);
  // Two gloss indexes are given for four words; the words past the end of the list get -1 too.
  expect(readingWords(readings, 1).map(({ gloss }) => gloss)).toEqual([0, -1, -1, -1]);
});
