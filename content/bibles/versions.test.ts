import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { CREDITS_FILE, type Dataset } from '@contract/credits';
import { bookCode, books } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { describe, expect, test } from 'vitest';
import { FOLDER, isExpected, readBuilt, textAt, versesOf, violations } from '../checks/built';
import type { CrossReferences } from '../crossReferences';
import { SOURCES } from '../sources/table';

const MANIFEST = '/data/content-manifest.json';
const { hashes } = readBuilt<{ hashes: Record<string, string> }>(MANIFEST);
const newTestament = books.filter(({ testament }) => testament === 'NT');
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

test('the manifest names every file by the first ten digits of its SHA-1', () => {
  const paths = readdirSync(FOLDER, { recursive: true })
    .map((name) => `/${name}`.replaceAll('\\', '/'))
    .filter((path) => path.endsWith('.json') && path !== MANIFEST);
  const sha1 = (path: string) =>
    createHash('sha1')
      .update(readFileSync(FOLDER + path))
      .digest('hex');
  expect(hashes).toEqual(Object.fromEntries(paths.map((path) => [path, sha1(path).slice(0, 10)])));
}, 60_000);

test.each([
  ['kjv', '/data/bibles/KJV/gen.json'],
  ['asv', '/data/bibles/ASV/gen.json'],
  ['rotherham', '/data/bibles/ROTHERHAM/matt.json'],
  ['sblgnt', '/data/greekNT/matt_1.json'],
  ['oshb', '/data/hebrewOT/gen_1.json'],
  ['crossReferences', '/data/crossRefs.json'],
] as const)('%s is credited exactly when it is installed', (source, path) => {
  const names = readBuilt<Dataset[]>(CREDITS_FILE).map(({ name }) => name);
  expect(names.includes(SOURCES[source].credit.name)).toBe(path in hashes);
});

for (const [version, fields] of [
  ['KJV', /^num,text(,notes)?$/],
  ['ASV', /^num,text$/],
] as const) {
  test.runIf(version === 'KJV' || isExpected('/data/bibles/ASV'))(
    `the ${version} has every verse of the book table, and nothing else`,
    () => {
      for (const book of books) {
        const read = (id: string) =>
          readBuilt<ChapterMap>(`/data/bibles/${id}/${bookCode(book)}.json`);
        const [chapters, kjv] = [read(version), read('KJV')];
        expect(Object.keys(chapters)).toEqual(upTo(book.chapters).map(String));
        for (const [number, chapter] of Object.entries(chapters)) {
          expect(Object.keys(chapter)).toEqual(['verses']);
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
  ['ANDERSON', newTestament, 7946, 'Matt 2:3', 'heard <i>these things</i>, he'],
  ['ROTHERHAM', newTestament, 7941, 'Matt 1:18', 'birth, of [Jesus] Christ'],
])('%s', (version, ofBooks, count, ref, words) => {
  test.runIf(isExpected(`/data/bibles/${version}`))('has its books, in clean text', () => {
    expect(readdirSync(`${FOLDER}/data/bibles/${version}`)).toHaveLength(ofBooks.length);
    const verses = versesOf(version, ofBooks);
    expect(verses).toHaveLength(count);
    expect(violations(verses, /^$|^ | $| {2}|`|<(?!\/?i>)|[a-z][,;][a-z]/)).toEqual([]);
    expect(textAt(verses, ref)).toContain(words);
    expect(textAt(verses, 'Rev 22:21')).toMatch(/^The (grace|favour) of .{30,60}$/);
  });
});

test.runIf(isExpected('/data/bibles/ANDERSON'))(
  'a heading stands before the verse it opens',
  () => {
    const { headings } = readBuilt<ChapterMap>('/data/bibles/ANDERSON/rom.json')[1] ?? {};
    expect(headings?.map(({ before }) => before)).toEqual([1, 16, 18, 18]);
  },
);

test.runIf(isExpected('/data/crossRefs.json'))(
  'all cross references lead to real verses',
  () => {
    const all = readBuilt<CrossReferences>('/data/crossRefs.json');
    const names = new Map(books.map(({ abbrev, name }) => [abbrev, name.toLowerCase()]));
    const real = new Set(
      versesOf('KJV').map(({ book, chapter, num }) => `${names.get(book)},${chapter},${num}`),
    );
    const references = Object.values(all).flatMap(Object.values).flatMap(Object.values).flat();
    expect(references).toHaveLength(344_789);
    expect(references.filter((reference) => !real.has(String(reference.slice(0, 3))))).toEqual([]);
    expect(all.john?.[3]?.[16]?.[0]).toEqual(['romans', 5, 8, 476]);
  },
  60_000,
);
