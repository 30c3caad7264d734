import { expect, test } from 'vitest';
import { explainsChapter } from './explainedChapter';

test.each([
  ['Notes on the New Testament: Revelation', 'Chapter XIII', 'Revelation', 13, true],
  ['Notes on the New Testament: Revelation', 'Chapter XII', 'Revelation', 13, false],
  ['Notes on the Book of Genesis', 'Chapter 22', 'Genesis', 22, true],
  ['Commentary on the Whole Bible', 'Psalms 21 to 24 (A. R. Fausset)', 'Psalms', 23, true],
  ['The Book of Revelation', 'Chapter XI. The First Beast', 'Revelation', 11, false],
  ['John Woolman’s Journal', 'Chapter III', 'John', 3, false],
  ['Notes on the New Testament: Matthew to Acts', 'Chapter II', 'Acts', 2, false],
])('%s, %s, on %s %i: %j', (title, section, book, chapter, isSo) => {
  expect(explainsChapter(title, section, book, chapter)).toBe(isSo);
});
