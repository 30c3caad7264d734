/*
 * Pins down which Bible chapters a section of a book is said to explain. The first table gives no
 * paragraphs, so the titles alone decide; the second uses a section title that names no chapter,
 * so the opening text must. Both include near misses that have to give an empty list.
 */
import { expect, test } from 'vitest';
import { explainedChapters } from './explainedChapter';

const REVELATION = 'Notes on the New Testament: Revelation';
const GENESIS = 'Notes on the Book of Genesis';

// The Roman number that opens a lecture's title is its own, as "XI." before "Matt. xiii", and must
// not be read as a chapter. A book title counts only when it ends in the one Bible book it names.
test.each([
  [REVELATION, 'Chapter XIII', ['Revelation 13']],
  [GENESIS, 'Chapter 22', ['Genesis 22']],
  [GENESIS, 'Chapters IV., V', ['Genesis 4', 'Genesis 5']],
  [GENESIS, 'Chapters VI.-IX', ['Genesis 6', 'Genesis 7', 'Genesis 8', 'Genesis 9']],
  ['Lectures', 'XI. The Kingdom. Matt. xiii', ['Matthew 13']],
  ['Lectures', 'VIII. The Signs. Matt. viii.-ix. 35.', ['Matthew 8', 'Matthew 9']],
  [
    'Lectures',
    'VII. The Gospel. (“Sermon.”) Matt. v., vi., vii',
    ['Matthew 5', 'Matthew 6', 'Matthew 7'],
  ],
  ['A History', 'Chapter III. The Flood. Gen. iv.–v. B.C. 4004–2348', ['Genesis 4', 'Genesis 5']],
  ['Sermons', 'The Gospel of Mark: A Life. I', []],
  ['The Whole Bible', 'Psalms 21 to 23 (A. R. Fausset)', ['Psalms 21', 'Psalms 22', 'Psalms 23']],
  ['The Book of Revelation', 'Chapter XI. The First Beast', []],
  ['John Woolman’s Journal', 'Chapter III', []],
  ['Notes on the New Testament: Matthew to Acts', 'Chapter II', []],
])('%s, %s, explains %j', (title, section, chapters) => {
  expect(explainedChapters(title, section, [])).toEqual(chapters);
});

test.each([
  ['<scripture ref="Revelation 12">Rev. xii.</scripture>', ['Revelation 12']],
  ['Rev. iv., v.', ['Revelation 4', 'Revelation 5']],
  ['Hebrews vii. 1–28 (R.V.)', ['Hebrews 7']],
  ['“And he said, Go.”—St. Luke x. 25-37.', ['Luke 10']],
  ['Rev. xxi. 1-xxii. 5.', ['Revelation 21', 'Revelation 22']],
  ['Ruth i. 16.—Thy people shall be my people.', ['Ruth 1']],
  ['Paul says so in Rom. v. 1.', []],
  ['June 19.', []],
])('a section that opens with %s explains %j', (opening, chapters) => {
  // The printed heading comes first and "See Acts 2." last, so the opening must be found behind a
  // heading, and a passing mention must not stand in when it gives nothing.
  const paragraphs = ['CHAPTER IX. THE LAMP', opening, 'See Acts 2.'].map((text) => ({ text }));
  expect(explainedChapters('Lectures', 'Chapter IX. The Lamp', paragraphs)).toEqual(chapters);
});
