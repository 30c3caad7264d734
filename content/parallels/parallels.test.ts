/*
 * Holds the built quotations and parallels against the Bible's own text. The places they name must
 * be verses there, chosen verses must lead where they are expected to, and verses that speak of
 * something written must have a source. A test is skipped where the file it reads has not been
 * built.
 */
import {
  type ByVerse,
  OT_IN_NT_FILE,
  type OtInNtIndex,
  type PaulineParallels,
} from '@contract/editions';
import { books, findBook } from '@core/bible/books';
import { expect, test } from 'vitest';
import { readBuilt, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const newTestament = versesOf(
  'KJV',
  books.filter(({ testament }) => testament === 'NT'),
);
/**
 * Every verse of the KJV as a label such as “Isaiah 7:14”, the form to which the tests bring the
 * places they look up.
 */
const real = new Set(
  versesOf('KJV').map(({ book, chapter, num }) => `${findBook(book)?.name} ${chapter}:${num}`),
);

test.runIf(hasContent(OT_IN_NT_FILE))('quotations have English numbers on both sides', () => {
  const { fwd, rev } = readBuilt<OtInNtIndex>(OT_IN_NT_FILE);
  // Makes labels of an index's keys and of its entries alike. An entry has a list of verses in
  // `fwd` and a single number in `rev`; wrapping it in an array and flattening that makes a list
  // of both.
  const labelsIn = (index: ByVerse<[string, number, number | number[]][]>) =>
    Object.entries(index).flatMap(([name, chapters]) =>
      Object.entries(chapters).flatMap(([chapter, verses]) =>
        Object.entries(verses).flatMap(([verse, entries]) => [
          `${findBook(name)?.name} ${chapter}:${verse}`,
          ...entries.flatMap(([book, number, found]) =>
            [found].flat().map((one) => `${book} ${number}:${one}`),
          ),
        ]),
      ),
    );
  expect([...labelsIn(fwd), ...labelsIn(rev)].filter((label) => !real.has(label))).toEqual([]);

  expect(fwd.matthew?.[1]?.[23]).toEqual([['Isaiah', 7, [14]]]);
  expect(rev.isaiah?.[7]?.[14]).toEqual([['Matthew', 1, 23]]);
  // Joel 3:1 in Hebrew numbers, as Psalm 45:7 is for the next line. Both are also verses in
  // English, so the check against real labels would let the wrong number through.
  expect(fwd.acts?.[2]?.[17]).toEqual([['Joel', 2, [28]]]);
  expect(fwd.hebrews?.[1]?.[8]).toEqual([['Psalms', 45, [6]]]);
  // Verses quoted from one chapter are gathered in one entry.
  expect(fwd.luke?.[2]?.[23]).toEqual([['Exodus', 13, [2, 12, 15]]]);
  expect(fwd.matthew?.[22]?.[23]).toBeUndefined();
});

/** That he is called a Nazarene, that he suffers and rises, and the rivers of living water. */
const NOWHERE_IN_THESE_WORDS = ['Matt 2:23', 'Luke 24:46', 'John 7:38'];

test.runIf(hasContent(OT_IN_NT_FILE))(
  'what is said to be written has its place in the Old Testament',
  () => {
    const { fwd } = readBuilt<OtInNtIndex>(OT_IN_NT_FILE);
    const says =
      /it is written(?! of)|(spoken|said) (of )?by .*prophet|scripture (saith|hath said|was fulfilled)/;
    const unknown = newTestament.filter(({ book, chapter, num, text }) => {
      const verses = fwd[findBook(book)?.name.toLowerCase() ?? '']?.[chapter] ?? {};
      // The words may follow in the next verses.
      return says.test(text) && ![num, num + 1, num + 2].some((verse) => verses[verse]);
    });
    // The whole list is compared, so the test also fails when one of these exceptions gets a
    // source and should leave the list.
    expect(unknown.map(({ at }) => at)).toEqual(NOWHERE_IN_THESE_WORDS);
  },
);

test.runIf(hasContent('/data/pauline-parallels.json'))(
  'Paul’s parallels share their wording',
  () => {
    const { parallels } = readBuilt<PaulineParallels>('/data/pauline-parallels.json');
    // The keys are labels already; the entries are brought to the same form.
    const labels = Object.entries(parallels).flatMap(([label, found]) => [
      label,
      ...found.map(([book, chapter, verse]) => `${book} ${chapter}:${verse}`),
    ]);
    expect(labels.filter((label) => !real.has(label))).toEqual([]);
    // Parallels are sorted by weight, so the first is the one that shares the weightiest words.
    expect(parallels['Romans 6:4']?.[0]).toEqual(['Colossians', 2, 12]);
    expect(parallels['Colossians 3:16']?.[0]).toEqual(['Ephesians', 5, 19]);
    // "What saith the scripture?" stands in both, and no more.
    expect(parallels['Romans 11:2'] ?? []).not.toContainEqual(['Romans', 4, 3]);
  },
);
