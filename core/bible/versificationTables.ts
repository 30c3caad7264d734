/** English verses `first` to `last` of a chapter, and the Hebrew verse at which they begin. */
type MovedRange = [
  book: string,
  chapter: number,
  first: number,
  last: number,
  hebrewChapter: number,
  hebrewFirst: number,
];

export const MOVED_RANGES: readonly MovedRange[] = [
  ['Genesis', 31, 55, 55, 32, 1],
  ['Genesis', 32, 1, 32, 32, 2],
  ['Exodus', 8, 1, 4, 7, 26],
  ['Exodus', 8, 5, 32, 8, 1],
  ['Exodus', 22, 1, 1, 21, 37],
  ['Exodus', 22, 2, 31, 22, 1],
  ['Leviticus', 6, 1, 7, 5, 20],
  ['Leviticus', 6, 8, 30, 6, 1],
  ['Numbers', 16, 36, 50, 17, 1],
  ['Numbers', 17, 1, 13, 17, 16],
  ['Numbers', 29, 40, 40, 30, 1],
  ['Numbers', 30, 1, 16, 30, 2],
  ['Deuteronomy', 12, 32, 32, 13, 1],
  ['Deuteronomy', 13, 1, 18, 13, 2],
  ['Deuteronomy', 22, 30, 30, 23, 1],
  ['Deuteronomy', 23, 1, 25, 23, 2],
  ['Deuteronomy', 29, 1, 1, 28, 69],
  ['Deuteronomy', 29, 2, 29, 29, 1],
  ['1 Samuel', 21, 1, 15, 21, 2],
  ['1 Samuel', 23, 29, 29, 24, 1],
  ['1 Samuel', 24, 1, 22, 24, 2],
  ['2 Samuel', 18, 33, 33, 19, 1],
  ['2 Samuel', 19, 1, 43, 19, 2],
  ['1 Kings', 4, 21, 34, 5, 1],
  ['1 Kings', 5, 1, 18, 5, 15],
  ['1 Kings', 22, 44, 53, 22, 45],
  ['2 Kings', 11, 21, 21, 12, 1],
  ['2 Kings', 12, 1, 21, 12, 2],
  ['1 Chronicles', 6, 1, 15, 5, 27],
  ['1 Chronicles', 6, 16, 81, 6, 1],
  ['1 Chronicles', 12, 5, 40, 12, 6],
  ['2 Chronicles', 2, 1, 1, 1, 18],
  ['2 Chronicles', 2, 2, 18, 2, 1],
  ['2 Chronicles', 14, 1, 1, 13, 23],
  ['2 Chronicles', 14, 2, 15, 14, 1],
  ['Nehemiah', 4, 1, 6, 3, 33],
  ['Nehemiah', 4, 7, 23, 4, 1],
  ['Nehemiah', 7, 69, 73, 7, 68],
  ['Nehemiah', 9, 38, 38, 10, 1],
  ['Nehemiah', 10, 1, 39, 10, 2],
  ['Job', 41, 1, 8, 40, 25],
  ['Job', 41, 9, 34, 41, 1],
  ['Psalms', 13, 1, 5, 13, 2],
  ['Ecclesiastes', 5, 1, 1, 4, 17],
  ['Ecclesiastes', 5, 2, 20, 5, 1],
  ['Song of Solomon', 6, 13, 13, 7, 1],
  ['Song of Solomon', 7, 1, 13, 7, 2],
  ['Isaiah', 9, 1, 1, 8, 23],
  ['Isaiah', 9, 2, 21, 9, 1],
  ['Isaiah', 64, 1, 1, 63, 19],
  ['Isaiah', 64, 2, 12, 64, 1],
  ['Jeremiah', 9, 1, 1, 8, 23],
  ['Jeremiah', 9, 2, 26, 9, 1],
  ['Ezekiel', 20, 45, 49, 21, 1],
  ['Ezekiel', 21, 1, 32, 21, 6],
  ['Daniel', 4, 1, 3, 3, 31],
  ['Daniel', 4, 4, 37, 4, 1],
  ['Daniel', 5, 31, 31, 6, 1],
  ['Daniel', 6, 1, 28, 6, 2],
  ['Hosea', 1, 10, 11, 2, 1],
  ['Hosea', 2, 1, 23, 2, 3],
  ['Hosea', 11, 12, 12, 12, 1],
  ['Hosea', 12, 1, 14, 12, 2],
  ['Hosea', 13, 16, 16, 14, 1],
  ['Hosea', 14, 1, 9, 14, 2],
  ['Joel', 2, 28, 32, 3, 1],
  ['Joel', 3, 1, 21, 4, 1],
  ['Jonah', 1, 17, 17, 2, 1],
  ['Jonah', 2, 1, 10, 2, 2],
  ['Micah', 5, 1, 1, 4, 14],
  ['Micah', 5, 2, 15, 5, 1],
  ['Nahum', 1, 15, 15, 2, 1],
  ['Nahum', 2, 1, 13, 2, 2],
  ['Zechariah', 1, 18, 21, 2, 1],
  ['Zechariah', 2, 1, 13, 2, 5],
  ['Malachi', 4, 1, 6, 3, 19],
];

/** Hebrew verses that the English Bible counts as a part of their neighbour. */
export const JOINED_IN_ENGLISH: readonly MovedRange[] = [
  ['Numbers', 26, 1, 1, 25, 19],
  ['1 Kings', 22, 43, 43, 22, 44],
  ['1 Chronicles', 12, 4, 4, 12, 5],
];

/** "And he arose and departed" ends the English chapter; its reference is not converted. */
export const LAST_WORDS_IN_NEXT_CHAPTER: MovedRange = ['1 Samuel', 20, 42, 42, 21, 1];

/** The Hebrew text lacks this verse, and gives its number to the next. */
export const ONLY_IN_ENGLISH = 'Nehemiah 7:68';

/** The number of verses of each psalm in English, from Psalm 1 on. */
export const ENGLISH_PSALM_VERSES: readonly number[] = [
  6, 12, 8, 8, 12, 10, 17, 9, 20, 18, 7, 8, 6, 7, 5, 11, 15, 50, 14, 9, 13, 31, 6, 10, 22, 12, 14,
  9, 11, 12, 24, 11, 22, 22, 28, 12, 40, 22, 13, 17, 13, 11, 5, 26, 17, 11, 9, 14, 20, 23, 19, 9, 6,
  7, 23, 13, 11, 11, 17, 12, 8, 12, 11, 10, 13, 20, 7, 35, 36, 5, 24, 20, 28, 23, 10, 12, 20, 72,
  13, 19, 16, 8, 18, 12, 13, 17, 7, 18, 52, 17, 16, 15, 5, 23, 11, 13, 12, 9, 9, 5, 8, 28, 22, 35,
  45, 48, 43, 13, 31, 7, 10, 10, 9, 8, 18, 19, 2, 29, 176, 7, 8, 9, 4, 8, 5, 6, 5, 6, 8, 8, 3, 18,
  3, 3, 21, 26, 9, 8, 24, 13, 10, 7, 12, 15, 21, 10, 20, 14, 9, 6,
];

/** Psalms that are longer in Hebrew, where their title is a verse or two. */
export const PSALMS_ONE_LONGER: readonly number[] = [
  3, 4, 5, 6, 7, 8, 9, 12, 18, 19, 20, 21, 22, 30, 31, 34, 36, 38, 39, 40, 41, 42, 44, 45, 46, 47,
  48, 49, 53, 55, 56, 57, 58, 59, 61, 62, 63, 64, 65, 67, 68, 69, 70, 75, 76, 77, 80, 81, 83, 84,
  85, 88, 89, 92, 102, 108, 140, 142,
];
export const PSALMS_TWO_LONGER: readonly number[] = [51, 52, 54, 60];
