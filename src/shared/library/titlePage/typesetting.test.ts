/*
 * Checks the rules for setting a title page on short invented lines: where the author goes, where
 * a line may break, which headings count as the title page and how long the longest word is. The
 * functions are pure, so no test needs any setup.
 */
import { expect, test } from 'vitest';
import {
  isTitlePageHeading,
  longestWord,
  splitTitleLine,
  tieShortWords,
  withAuthorLine,
} from './typesetting';

test.each([
  ['title publisher year', 'A. Writer', 'title by author publisher year'],
  ['title', 'A. Writer', 'title by author'],
  ['title author', 'A. Writer', 'title author'],
  ['title', ' N/A ', 'title'],
  ['title', undefined, 'title'],
])('the blocks %s with the author %s', (kinds, author, expected) => {
  const blocks = kinds.split(' ').map((t) => ({ t }));
  expect(withAuthorLine(blocks, author).map(({ t }) => t)).toEqual(expected.split(' '));
});

test('an editor is named as one', () => {
  const [, by, author] = withAuthorLine([{ t: 'title' }], 'A. Writer and B. Other (editors)');
  expect([by?.text, author?.text]).toEqual(['edited by', 'A. Writer and B. Other']);
});

// The comma in "1,000" has no blank after it and is no break. Sixteen times "Long, " makes 96
// characters, over the limit of 90, so that line stays whole.
test('a line breaks between its phrases only', () => {
  expect(splitTitleLine('1,000 Hymns, Old—New')).toEqual(['1,000 Hymns, ', 'Old—', 'New']);
  expect(splitTitleLine('Long, '.repeat(16))).toHaveLength(1);
  expect(tieShortWords('The Rev. J. Doe & Sons').split(' ')).toHaveLength(2);
});

// A number may follow "front matter", but only brackets may follow "title page".
test('the headings that the title page replaces', () => {
  const titles = ['FRONT MATTER 2', ' Title Page (1850)', 'Title pages of old', 'Front matters'];
  expect(titles.map(isTitlePageHeading)).toEqual([true, true, false, false]);
});

test('the longest word is counted with what is tied to it, and parted at hyphens', () => {
  expect(longestWord('The Anti-Christian\nlibrary')).toBe('Christian'.length);
  expect(longestWord('by Rev. J. Baird')).toBe('Rev. J. Baird'.length);
});
