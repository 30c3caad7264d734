/*
 * Checks the conversion of verse numbers between the English and the Hebrew Bible: there and back,
 * for psalm titles, for verses that English joins, and for the label that shows both numbers. Most
 * cases go through the fixed tables; the last passes a chapter length of its own.
 */
import { expect, test } from 'vitest';
import {
  bothNumbers,
  englishToHebrewRef,
  hebrewToEnglishRef,
  hebrewVersesOf,
  toHebrewVersification,
} from './versification';

const at = (text: string) => text.split(':').map(Number) as [number, number];
const label = ({ chapter, verse }: { chapter: number; verse: number | null }) =>
  `${chapter}:${verse}`;

// Only verses with a single counterpart can stand here, since both directions are checked. Psalm
// 51 has two title verses, so English 1 is Hebrew 3.
test.each([
  ['Genesis', '1:1', '1:1'],
  ['Genesis', '31:55', '32:1'],
  ['Genesis', '32:24', '32:25'],
  ['Numbers', '29:40', '30:1'],
  ['1 Kings', '22:53', '22:54'],
  ['1 Chronicles', '12:5', '12:6'],
  ['Nehemiah', '7:69', '7:68'],
  ['Psalms', '3:1', '3:2'],
  ['Psalms', '13:5', '13:6'],
  ['Psalms', '23:1', '23:1'],
  ['Psalms', '51:1', '51:3'],
  ['Song of Solomon', '6:13', '7:1'],
  ['Joel', '2:28', '3:1'],
  ['Malachi', '4:6', '3:24'],
])('%s %s is Hebrew %s, and back', (book, english, hebrew) => {
  expect(label(englishToHebrewRef(book, ...at(english)))).toBe(hebrew);
  expect(label(hebrewToEnglishRef(book, ...at(hebrew)))).toBe(english);
});

// Without a verse, verse 1 finds the chapter and the result's verse stays null: Joel 4 gives
// chapter 3. Psalm 13 has as many verses in both numberings, so its title cannot be told from the
// length.
test.each([
  ['1 Kings', '22', '44', '22:43', false],
  ['1 Chronicles', '12', '5', '12:4', false],
  ['Numbers', '25', '19', '26:1', false],
  ['Psalms', '51', '2', '51:1', true],
  ['Psalms', '13', '1', '13:1', true],
  ['Psalms', '3', '', '3:null', false],
  ['Joel', '4', null, '3:null', false],
])('Hebrew %s %s:%s is English %s', (book, chapter, verse, english, title) => {
  const ref = hebrewToEnglishRef(book, chapter, verse);
  expect([label(ref), ref.title]).toEqual([english, title]);
  expect(ref.heb).toEqual({ chapter: Number(chapter), verse: Number(verse) || null });
});

test.each([
  ['Psalms', 5, 8, 'Psalms 5:7 (Hebrew 5:8)'],
  ['Psalms', 51, 2, 'Psalms 51, title (Hebrew 51:2)'],
  ['Genesis', 32, 11, 'Genesis 32:10 (Hebrew 32:11)'],
  ['Joel', 3, 1, 'Joel 2:28 (Hebrew 3:1)'],
  ['Psalms', 1, 1, 'Psalms 1:1'],
])('Hebrew %s %i:%i stands as %s beside English text', (book, chapter, verse, label) => {
  expect(bothNumbers(hebrewToEnglishRef(book, chapter, verse))).toBe(label);
});

// The result is sorted by Hebrew position, so a joined verse may come before the direct one, as
// 25:19 does for Numbers 26:1.
test.each([
  ['Nehemiah', '7:68', []],
  ['Nehemiah', '7:69', ['7:68']],
  ['Numbers', '26:1', ['25:19', '26:1']],
  ['1 Samuel', '20:42', ['20:42', '21:1']],
  ['1 Kings', '22:43', ['22:43', '22:44']],
  ['Psalms', '51:0', ['51:1', '51:2']],
  ['Psalms', '1:0', []],
])('the words of %s %s stand in Hebrew %j', (book, english, hebrew) => {
  expect(hebrewVersesOf(book, ...at(english)).map(label)).toEqual(hebrew);
});

// Psalm 3 has 8 English verses: 9 moves verse 1 to 2, while 12 differs by 4 and moves nothing.
test("a loaded psalm's length tells its title, when it is a verse or two longer", () => {
  const firstVerse = (length?: number) =>
    toHebrewVersification('Psalms', 3, 1, length ? { verses: Array(length) } : null).verse;
  expect([firstVerse(), firstVerse(9), firstVerse(12)]).toEqual([1, 2, 1]);
});
