/*
 * Checks the built manuscript data rather than the code that makes it: it reads the JSON of each
 * New Testament book and the table of witnesses, and is skipped where they have not been built.
 * The first test holds every book to the rules of the format, with the verses of the KJV as the
 * measure. The others look at single verses where it is known which witnesses have the words, lack
 * them or have a hole.
 */
import { ABSENT_VERSE, type ManuscriptBook, type WitnessTable } from '@contract/editions';
import { books } from '@core/bible/books';
import { expect, test } from 'vitest';
import { readBuilt, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const testIfBuilt = test.runIf(hasContent('/data/manuscripts/'));
const read = (book: number) => readBuilt<ManuscriptBook>(`/data/manuscripts/${book}.json`);

/** The witnesses with and without the verse, by the letters that people know them by. */
function sidesOf(book: number, chapter: number, verse: number) {
  // A verse that the data does not have gives two empty lists, so the comparison fails with a
  // plain difference instead of a type error.
  const readings = read(book)[chapter]?.[verse]?.r ?? [];
  const witnesses = (has: boolean) =>
    readings.filter(({ t }) => (t !== ABSENT_VERSE) === has).flatMap(({ w }) => w);
  return { with: witnesses(true), without: witnesses(false) };
}

testIfBuilt(
  'every verse has its witnesses, and all are in the table',
  () => {
    const table = readBuilt<WitnessTable>('/data/manuscripts/witnesses.json');
    for (const { id, abbrev, ...book } of books.filter(({ testament }) => testament === 'NT')) {
      // The list of glosses stands beside the chapters under its own key, and has to be taken out
      // before the rest is walked as chapters.
      const { _g: glosses, ...chapters } = read(id);
      const verses = Object.entries(chapters).flatMap(([chapter, found]) =>
        Object.entries(found).map(([verse, readings]) => ({
          ...readings,
          at: `${chapter}:${verse}`,
        })),
      );
      const kjv = versesOf('KJV', [{ id, abbrev, ...book }]);
      // The order counts too, but Object.entries gives whole-number keys in ascending order, so
      // this finds verses that are missing or too many, not how the file orders them.
      expect(verses.map(({ at }) => at)).toEqual(
        kjv.map(({ chapter, num }) => `${chapter}:${num}`),
      );

      const readings = verses.flatMap(({ r }) => r);
      const codes = [
        ...readings.flatMap(({ w }) => w),
        ...verses.flatMap(({ f = [] }) => f.map(({ w }) => w)),
      ];
      // The table has one entry for a manuscript, not for its hands: "01*" and "01c" are both
      // looked up as "01".
      expect(codes.filter((code) => !table[code.replace(/[*c]$/, '')])).toEqual([]);
      // Each word of a reading has one gloss number, so a text of five words needs five, and an
      // absent verse none.
      expect(
        readings.filter(
          ({ t, g }) => (g?.length ?? 0) !== (t === ABSENT_VERSE ? 0 : t.split(' ').length),
        ),
      ).toEqual([]);
      // Gloss numbers count from 0: with three glosses, 3 is already out of range.
      expect(
        readings.flatMap(({ g = [] }) => g).filter((gloss) => gloss >= glosses.length),
      ).toEqual([]);
      // No witness stands on two sides, but for the hands of one manuscript.
      const isTwice = ({ r, f = [] }: (typeof verses)[number]) => {
        // Correctors are left out, so "01*" in one reading and "01c" in another pass, while "03"
        // in two readings, or in a reading and a fragment, does not.
        const all = [
          ...r.flatMap(({ w }) => w.filter((code) => !code.endsWith('c'))),
          ...f.map(({ w }) => w),
        ];
        return new Set(all).size < all.length;
      };
      expect(verses.filter(isTwice).map(({ at }) => at)).toEqual([]);
    }
  },
  60_000,
);

testIfBuilt('disputed verses have their witnesses on the right side', () => {
  const [mark, john] = [41, 43];
  // The order is checked as well. Readings follow each other, those with more witnesses first, and
  // only within one do parchments precede editions: SBL comes before 032 because they differ in
  // wording.
  expect(sidesOf(mark, 16, 9)).toEqual({
    with: ['02', 'KJTR', 'RP', 'ST', 'SBL', '032', '04', '05'],
    without: ['01', '03', 'SR', 'WH'],
  });
  expect(sidesOf(john, 5, 4)).toEqual({
    with: ['KJTR', 'RP', 'ST', '02'],
    without: ['P66', 'P75', '01', '03', '04', '05', '029', '032', 'SBL', 'SR', 'WH'],
  });
  expect(sidesOf(john, 7, 53)).toEqual({
    with: ['KJTR', 'RP', 'ST', '05'],
    without: ['P66', 'P75', '01', '03', '029', '032', 'SBL', 'SR', 'WH'],
  });
  // One inner list means that both editions share a single reading, and that no other reading has
  // the word.
  const heavenly = read(62)[5]?.[7]?.r.filter(({ t }) => t.includes('οὐρανῷ'));
  expect(heavenly?.map(({ w }) => w)).toEqual([['KJTR', 'ST']]);
});

testIfBuilt('a witness that has a hole at a verse does not omit it', () => {
  // Papyrus 45 is lost at John 5, and Alexandrinus lacks the leaves of John 6:50 to 8:52.
  const at = read(43);
  // Searching the JSON covers readings and fragments at once, and the quotes make the code match
  // as a whole.
  const everywhere = JSON.stringify([at[5]?.[4], at[7]?.[53]]);
  expect(everywhere).not.toContain('"P45"');
  expect(JSON.stringify(at[7])).not.toContain('"02"');
  // Its words are lost in Romans 5:1, where it can be read only in part.
  expect(read(45)[5]?.[1]?.f?.[0]?.w).toBe('0220');
});
