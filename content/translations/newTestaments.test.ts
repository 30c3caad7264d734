import type { GermanWord, LatinBook, LewisShort } from '@contract/latinAndGerman';
import { books, greekCode } from '@core/bible/books';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { describe, expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const newTestament = books.filter(({ testament }) => testament === 'NT');

function readWords(folder: string) {
  const verses = new Map<string, GermanWord[]>();
  for (const book of newTestament) {
    const { chapters } = readBuilt<LatinBook>(`/data/${folder}/${greekCode(book)}.json`);
    for (const { chapter, verses: read } of chapters)
      for (const { verse, words = [] } of read)
        verses.set(`${book.abbrev} ${chapter}:${verse}`, words);
  }
  return verses;
}

describe.each([
  ['latinMerged', 'Mark 9:1', 'Et dicebat', 'John 6:51', 'mea est pro mundi vita.'],
  ['german', 'Mark 9:1', 'Und er', 'John 6:51', 'Leben der Welt.'],
])('%s', (folder, first, start, second, end) => {
  test.runIf(hasContent(`/data/${folder}/`))('has the verses of the English Bibles', () => {
    const verses = readWords(folder);
    const counts = readBuilt<number[][]>(VERSE_COUNTS_PATH);
    const expected = newTestament.flatMap(({ id, abbrev }) =>
      (counts[id - 1] ?? []).flatMap((count, chapter) =>
        Array.from({ length: count }, (_, verse) => `${abbrev} ${chapter + 1}:${verse + 1}`),
      ),
    );
    expect([...verses.keys()]).toEqual(expected);
    const textOf = (ref: string) =>
      verses
        .get(ref)
        ?.map(({ b = '', t, p = '' }) => b + t + p)
        .join(' ');
    expect(textOf(first)).toMatch(new RegExp(`^${start}`));
    expect(textOf(second)).toContain(end);

    const words = [...verses.values()].flat();
    expect(words.filter(({ g }) => g).length / words.length).toBeGreaterThan(0.9);
    expect(words.filter(({ t }) => !/^\p{L}.*\p{L}$|^\p{L}$/u.test(t))).toEqual([]);
  });
});

test.runIf(hasContent('/data/latinMerged/', '/data/lewis-short.json'))(
  'the second word of John has its form, its meaning and its article',
  () => {
    expect(readWords('latinMerged').get('John 1:1')?.[1]).toEqual({
      t: 'principio',
      g: 'beginning',
      l: 'principium',
      m: 'N-ABL-SG-N',
    });
    const { entries } = readBuilt<LewisShort>('/data/lewis-short.json');
    expect(entries.principium?.s?.[0]?.t).toMatch(/^A beginning/);
  },
);
