/*
 * Checks that built-in Bible books are read lazily, once, and shared between `asvText` and
 * `bibleBookModules`. Spies on `XMLHttpRequest` count or break the synchronous reads, while the
 * content manifest tells whether the ASV is installed.
 */
import { BOOK_CODES, books } from '@core/bible/books';
import { expect, test, vi } from 'vitest';
import { fetchContentJSON } from '@/store/content';
import { asvText } from './asvText';
import { bibleBookModules } from './bibleBookModules';
import { hasBuiltInText } from './installed';

test('a book is read at its first use, and only then', () => {
  const opened = vi.spyOn(XMLHttpRequest.prototype, 'open');
  expect(Object.keys(asvText)).toEqual(BOOK_CODES);
  expect(bibleBookModules.map(({ bookId, fullName }) => [bookId, fullName])).toEqual(
    books.map(({ id, name }) => [id, name]),
  );
  expect(opened).not.toHaveBeenCalled();

  // The list counts from zero, so 30 is the 31st book. Its text is taken several times, yet one
  // request is made, for the parsed file is kept.
  const obadiah = bibleBookModules[30];
  expect(obadiah?.text.kjv?.[1]?.verses).toHaveLength(21);
  expect(obadiah?.text.kjv).toBe(obadiah?.text.kjv);
  expect(opened).toHaveBeenCalledOnce();
});

test('a book holds the very chapters of the ASV, or none where it is not installed', async () => {
  const { hashes } = await fetchContentJSON<{ hashes: object }>('/data/content-manifest.json');
  expect(hasBuiltInText('ASV')).toBe('/data/bibles/ASV/exod.json' in hashes);
  expect(asvText.exod?.[8]?.verses.length).toBe(hasBuiltInText('ASV') ? 32 : undefined);
  expect(bibleBookModules[1]?.text.asv).toBe(asvText.exod);
});

test('a failed read is not taken for a missing book', () => {
  // A `send` that does nothing leaves the status at 0, which throws before anything is stored. The
  // mock holds for one call, so the next use reads Jude's 25 verses.
  vi.spyOn(XMLHttpRequest.prototype, 'send').mockImplementationOnce(() => {});
  expect(() => bibleBookModules[64]?.text.kjv).toThrow('HTTP 0');
  expect(bibleBookModules[64]?.text.kjv?.[1]?.verses).toHaveLength(25);
});
