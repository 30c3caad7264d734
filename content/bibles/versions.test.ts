/*
 * Checks the built Bible texts on disk against the book table, fixed verse counts, sample phrases
 * and one another. The KJV is the yardstick: its chapters give the verse numbers expected of the
 * ASV, and its psalm titles those expected of the ASV and YLT. Tests of the other versions depend
 * on hasContent, so a machine that could not build one of them passes over its checks.
 */
import { readdirSync } from 'node:fs';
import { bookCode, books } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { describe, expect, test } from 'vitest';
import { FOLDER, readBuilt, textAt, versesOf, violations } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const newTestament = books.filter(({ testament }) => testament === 'NT');
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

// The patterns are matched against a verse's keys joined by commas, as "num,text,notes", so they
// fix the order of the fields as well as their names.
for (const [version, fields] of [
  ['KJV', /^num,text(,notes)?$/],
  ['ASV', /^num,text$/],
] as const) {
  // The KJV has no guard, so a missing KJV file fails the test instead of skipping it.
  test.runIf(version === 'KJV' || hasContent('/data/bibles/ASV'))(
    `the ${version} has every verse of the book table, and nothing else`,
    () => {
      for (const book of books) {
        const read = (id: string) =>
          readBuilt<ChapterMap>(`/data/bibles/${id}/${bookCode(book)}.json`);
        const [chapters, kjv] = [read(version), read('KJV')];
        expect(Object.keys(chapters)).toEqual(upTo(book.chapters).map(String));
        for (const [number, chapter] of Object.entries(chapters)) {
          expect(Object.keys(chapter)).toEqual(['verses']);
          // For the KJV itself this proves that the numbers run from 1 without a gap. For the ASV
          // it also demands as many verses in each chapter as the KJV has.
          expect(chapter.verses.map(({ num }) => num)).toEqual(
            upTo(kjv[number]?.verses.length ?? 0),
          );
        }
        const verses = Object.values(chapters).flatMap(({ verses }) => verses);
        expect(verses).toHaveLength(book.verses);
        expect(verses.filter((verse) => !fields.test(String(Object.keys(verse))))).toEqual([]);
      }
    },
    60_000,
  );
}

describe.each([
  ['BSB', books, 31_086, 'Zech 9:4', 'impoverish her and cast her wealth into the sea, and'],
  ['YLT', books, 31_102, 'Gen 1:4', 'the light that {it is} good'],
  ['ANDERSON', newTestament, 7956, 'Matt 2:3', 'heard <i>these things</i>, he'],
  ['ROTHERHAM', newTestament, 7941, 'Matt 1:18', 'birth, of [Jesus] Christ'],
  ['LO', newTestament, 7955, 'Matt 2:23', 'Prophet <i>concerning Jesus</i>, that'],
])('%s', (version, ofBooks, count, ref, words) => {
  test.runIf(hasContent(`/data/bibles/${version}`))('has its books, in clean text', () => {
    expect(readdirSync(`${FOLDER}/data/bibles/${version}`)).toHaveLength(ofBooks.length);
    const verses = versesOf(version, ofBooks);
    expect(verses).toHaveLength(count);
    // Each alternative is one trace of bad conversion: empty text, stray or doubled spaces, tags
    // other than i, a missing space as in "sea,and", a space before a stop, or doubled
    // punctuation. Listing the places, not a count, shows in a failure which verses to look at.
    expect(
      violations(
        verses,
        /^$|^ | $| {2}|<i> |`|<(?!\/?i>)|[a-z][,;][a-z]| [,.;:!?)]|[(‘“] |[,;],|\.[,:?]|--/,
      ),
    ).toEqual([]);
    expect(textAt(verses, ref)).toContain(words);
    // The limit of 30 to 60 characters after "of " catches a last verse that was cut short or ran
    // on into other matter.
    expect(textAt(verses, 'Rev 22:21')).toMatch(/^(The|May the) (grace|favou?r) of .{30,60}$/);
  });
});

/**
 * A title counts only when the brackets open the verse and a space follows them, so bracketed
 * words further on are ignored.
 */
const titledPsalms = (version: string) =>
  versesOf(version)
    .filter(({ text }) => /^\[[^\]]+\] /.test(text))
    .map(({ book, chapter, num }) => `${book} ${chapter}:${num}`);

test.each(['ASV', 'YLT'])('%s sets the same titles of psalms apart as the KJV', (version) => {
  if (hasContent(`/data/bibles/${version}`))
    expect(titledPsalms(version)).toEqual(titledPsalms('KJV'));
});

test.runIf(hasContent('/data/bibles/ANDERSON'))(
  'a heading stands before the verse it opens',
  () => {
    const { headings } = readBuilt<ChapterMap>('/data/bibles/ANDERSON/rom.json')[1] ?? {};
    // The repeated 18 stands for two headings before the same verse, and both must be kept.
    expect(headings?.map(({ before }) => before)).toEqual([1, 16, 18, 18]);
  },
);
