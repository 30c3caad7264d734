/*
 * Checks loaded chapters of both versions and both testaments, and the answer for an unknown book.
 * The Strong's numbers of a verse are joined with spaces and must contain the given run, so their
 * order counts too.
 */
import { hasContent } from '@content/checks/hasContent';
import { expect, test } from 'vitest';
import { type AlignedVersion, loadAlignedChapter } from './loadChapter';

/**
 * Malachi 4 is the end of chapter 3 in Hebrew Bibles, so its words come from another chapter.
 */
const chapters: [string, number, AlignedVersion, verse: number, behind: string][] = [
  ['1 Corinthians', 13, 'BSB', 4, 'G3588 G26 G3114'],
  ['John', 3, 'KJV', 16, 'G3779 G1063 G25'],
  ['Malachi', 4, 'BSB', 1, 'H3588 H2009 H3117'],
  ['Psalms', 3, 'BSB', 1, 'H3068 H4100'],
];

test.runIf(hasContent('/data/align/'))(
  'English verses have their own words of the original, wherever those stand',
  async () => {
    for (const [book, chapter, version, verse, behind] of chapters) {
      const { rows, message } = await loadAlignedChapter(book, chapter, version);
      const row = rows.find(({ num }) => num === verse);
      expect(message).toBeUndefined();
      expect(row?.groups.length).toBeGreaterThan(0);
      expect(row?.orig.map(({ s }) => s).join(' ')).toContain(behind);
    }
  },
);

test('a book that is none has no rows, but a message', async () => {
  expect(await loadAlignedChapter('Tobit', 1, 'BSB')).toEqual({
    rows: [],
    message: 'No book “Tobit”.',
  });
});
