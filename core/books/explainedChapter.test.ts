import { expect, test } from 'vitest';
import { explainsChapter } from './explainedChapter';

test.each([
  ['Notes on the New Testament: Revelation', 'Chapter XIII', 'Revelation', 13, true],
  ['Notes on the New Testament: Revelation', 'Chapter XII', 'Revelation', 13, false],
  ['Notes on the Book of Genesis', 'Chapter 22', 'Genesis', 22, true],
  ['Notes on the Book of Genesis', 'Chapters IV., V', 'Genesis', 5, true],
  ['Notes on the Book of Genesis', 'Chapters VI.-IX', 'Genesis', 7, true],
  ['Notes on the Book of Genesis', 'Chapters VI.-IX', 'Genesis', 10, false],
  ['Notes on the Book of Genesis', 'Chapters XXXVII-L', 'Genesis', 41, true],
  ['Lectures', 'XI. The Kingdom. Matt. xiii', 'Matthew', 13, true],
  ['Lectures', 'VIII. The Signs. Matt. viii.-ix. 35.', 'Matthew', 9, true],
  ['Lectures', 'VII. The Gospel. (“Sermon.”) Matt. v., vi., vii', 'Matthew', 6, true],
  ['Lectures', 'III. His Herald. Matt. iii. 1-12.', 'Matthew', 5, false],
  ['A History', 'Chapter III. The Flood. Gen. iv.–ix. B.C. 4004–2348', 'Genesis', 6, true],
  ['Sermons', 'The Gospel of Mark: A Life. I', 'Mark', 1, false],
  ['Commentary on the Whole Bible', 'Psalms 21 to 24 (A. R. Fausset)', 'Psalms', 23, true],
  ['The Book of Revelation', 'Chapter XI. The First Beast', 'Revelation', 11, false],
  ['John Woolman’s Journal', 'Chapter III', 'John', 3, false],
  ['Notes on the New Testament: Matthew to Acts', 'Chapter II', 'Acts', 2, false],
])('%s, %s, on %s %i: %j', (title, section, book, chapter, isSo) => {
  expect(explainsChapter(title, section, book, chapter)).toBe(isSo);
});
