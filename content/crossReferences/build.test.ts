/*
 * Checks the built cross references: that each target is a verse of the KJV, that the total and
 * one known entry are right, and that the table of book parts cuts the big file at the right
 * bytes.
 */
import { readFileSync } from 'node:fs';
import type { BookParts } from '@contract/bookParts';
import { books } from '@core/bible/books';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt, versesOf } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import type { CrossReferences } from './build';

test.runIf(hasContent('/data/crossRefs.json'))(
  'all cross references lead to real verses',
  () => {
    const all = readBuilt<CrossReferences>('/data/crossRefs.json');
    // Verses carry the book's abbreviation but references its lower-case name, so this map brings
    // them to one form.
    const names = new Map(books.map(({ abbrev, name }) => [abbrev, name.toLowerCase()]));
    const real = new Set(
      versesOf('KJV').map(({ book, chapter, num }) => `${names.get(book)},${chapter},${num}`),
    );
    const references = Object.values(all).flatMap(Object.values).flatMap(Object.values).flat();
    expect(references).toHaveLength(344_789);
    // The first three fields turn into "romans,5,8", the form held in the set; the votes are left
    // off.
    expect(references.filter((reference) => !real.has(String(reference.slice(0, 3))))).toEqual([]);
    expect(all.john?.[3]?.[16]?.[0]).toEqual(['romans', 5, 8, 476]);

    const parts = readBuilt<BookParts>('/data/crossRefs-books.json');
    const file = readFileSync(`${FOLDER}/data/crossRefs.json`);
    // The offsets count bytes, so the cut is made on the buffer and not on decoded text.
    const partOf = (book: string) => String(file.subarray(...(parts[book] ?? []))).trim();
    // John's part ends with the comma before the next book, which has to go before parsing.
    // Revelation is last and has none.
    expect(JSON.parse(`{${partOf('john').slice(0, -1)}}`)).toEqual({ john: all.john });
    expect(JSON.parse(`{${partOf('revelation')}}`)).toEqual({ revelation: all.revelation });
  },
  60_000,
);
