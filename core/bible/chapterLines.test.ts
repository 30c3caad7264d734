/*
 * Checks that chapters are read back equal from several JSON layouts, and that a missing chapter
 * gives undefined instead of an error.
 */
import { expect, test } from 'vitest';
import { readChapterLine, writeChapterLines } from './chapterLines';

/**
 * JSON escapes the line break in the verse, so it cannot split a chapter's line.
 */
const chapters = [1, 2, 3].map((chapter) => ({ chapter, verses: [{ t: `Grüße,\n${chapter}` }] }));

test.each([
  ['in lines', writeChapterLines(chapters)],
  ['without lines', JSON.stringify({ chapters })],
  ['in other lines', JSON.stringify({ chapters }, null, 2)],
  ['without its first chapter', writeChapterLines(chapters.slice(1)), chapters.slice(1)],
])('one chapter is read from a book %s', (_, text, held = chapters) => {
  expect(JSON.parse(text)).toEqual({ chapters: held });
  const book = new TextEncoder().encode(text);
  for (const chapter of held) expect(readChapterLine(book, chapter.chapter)).toEqual(chapter);
  for (const missing of [4, 5, 6]) expect(readChapterLine(book, missing)).toBeUndefined();
});
