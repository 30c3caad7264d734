import { type BookInfo, findBook } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import type { VerseRef } from '../formats/bible';

/** Verses of the Greek that have other numbers in Hebrew: where they begin there. */
type Range = [first: number, last: number, hebrewChapter: number, hebrewFirst: number];

const END = 200;

/** By book and chapter of the Greek. The tabernacle and Solomon’s temple are told in another order. */
const MOVED: Record<string, Range[]> = {
  'Exodus 36': [[8, 38, 39, 1]],
  'Exodus 37': [
    [1, 2, 36, 8],
    [3, 6, 36, 35],
    [7, 21, 38, 9],
  ],
  'Exodus 38': [
    [1, 3, 37, 1],
    [4, 4, 37, 5],
    [5, 9, 37, 6],
    [10, 10, 37, 13],
    [11, 13, 37, 15],
    [14, 15, 37, 18],
    [16, 17, 37, 23],
    [18, 18, 36, 34],
    [19, 20, 36, 37],
    [21, 21, 38, 20],
    [22, 24, 38, 2],
    [25, 25, 37, 29],
    [26, 26, 38, 8],
    [27, 27, 40, 30],
  ],
  'Exodus 39': [
    [1, 4, 38, 24],
    [5, 9, 38, 27],
    [10, 10, 38, 31],
    [11, 12, 39, 32],
    [13, 13, 39, 1],
    [14, 14, 39, 33],
    [15, 15, 39, 35],
    [16, 17, 39, 37],
    [18, 18, 39, 36],
    [19, 19, 39, 41],
    [20, 20, 39, 40],
    [21, 21, 39, 34],
    [22, 23, 39, 42],
  ],
  'Leviticus 8': [[19, 29, 8, 20]],
  '1 Kings 4': [
    [17, 18, 4, 18],
    [19, 19, 4, 17],
  ],
  '1 Kings 7': [
    [1, 4, 7, 13],
    [5, 6, 7, 17],
    [7, 7, 7, 21],
    [8, 9, 7, 19],
    [10, 11, 7, 23],
    [12, 12, 7, 26],
    [13, 13, 7, 25],
    [14, 17, 7, 27],
    [18, 31, 7, 32],
    [32, 32, 7, 47],
    [33, 33, 7, 46],
    [34, 37, 7, 48],
    [38, 49, 7, 1],
    [50, 50, 7, 12],
  ],
  '1 Kings 20': [[1, END, 21, 1]],
  '1 Kings 21': [[1, END, 20, 1]],
  'Psalms 9': [[22, END, 10, 1]],
  'Psalms 12': [[1, END, 13, 2]],
  'Psalms 113': [
    [1, 8, 114, 1],
    [9, END, 115, 1],
  ],
  'Psalms 114': [[1, END, 116, 1]],
  'Psalms 115': [[1, END, 116, 10]],
  'Psalms 146': [[1, END, 147, 1]],
  'Psalms 147': [[1, END, 147, 12]],
  'Proverbs 24': [
    [35, 53, 30, 15],
    [54, END, 31, 1],
  ],
  'Malachi 3': [
    [22, 23, 3, 23],
    [24, 24, 3, 22],
  ],
  'Daniel 3': [[91, END, 3, 24]],
  'Daniel 4': [
    [1, 3, 3, 31],
    [4, END, 4, 1],
  ],
};

/** Lettered verses of the Greek that Hebrew has elsewhere. */
const LETTERED = new Map(
  [...'fghiklmnopqrst'].map((letter, index) => [`Proverbs 24:22${letter}`, index + 1]),
);

/**
 * The English place of a verse of the Septuagint; none where it goes beyond the Hebrew Bible. A
 * lettered verse, "2a", joins the one before it. Jeremiah keeps the order of the Greek.
 */
export function englishPlace(
  printed: BookInfo,
  chapter: number,
  label: string,
): VerseRef | undefined {
  const verse = Number.parseInt(label, 10);
  const isNehemiah = printed.name === 'Ezra' && chapter > 10;
  const book = isNehemiah ? findBook('Nehemiah') : printed;
  if (!book || (book.name === 'Psalms' && chapter > 150)) return undefined;
  if (book.name === 'Jeremiah') return { book, chapter, verse };
  // The prayer in the furnace, which Hebrew does not have.
  if (book.name === 'Daniel' && chapter === 3 && verse > 23 && verse < 91) {
    return { book, chapter, verse: 23 };
  }
  const agur = LETTERED.get(`${book.name} ${chapter}:${label}`);
  if (agur) return { book, chapter: 30, verse: agur };

  const hebrew = hebrewPlace(book.name, isNehemiah ? chapter - 10 : chapter, verse);
  const english = hebrewToEnglishRef(book.name, hebrew.chapter, hebrew.verse);
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}

function hebrewPlace(name: string, chapter: number, verse: number) {
  for (const [first, last, to, hebrewFirst] of MOVED[`${name} ${chapter}`] ?? []) {
    if (verse >= first && verse <= last) return { chapter: to, verse: hebrewFirst + verse - first };
  }
  // From Psalm 10 to 145 the Greek is one behind, since its Psalm 9 has two.
  const isBehind = name === 'Psalms' && chapter >= 10 && chapter <= 145;
  return { chapter: isBehind ? chapter + 1 : chapter, verse };
}

/** Jeremiah in Hebrew: from a verse on, it is that verse of the Greek. */
const JEREMIAH: [chapter: number, from: number, greekChapter: number, greekFrom: number][] = [
  [25, 15, 32, 1],
  [44, 1, 51, 1],
  [45, 1, 51, 31],
  [46, 1, 26, 1],
  [47, 1, 29, 1],
  [48, 1, 31, 1],
  [49, 34, 25, 14],
  [49, 28, 30, 23],
  [49, 23, 30, 29],
  [49, 7, 30, 1],
  [49, 1, 30, 17],
  [50, 1, 27, 1],
  [51, 1, 28, 1],
];

/** Where a verse of the Hebrew Bible stands in the files of the Septuagint. */
export function septuagintPlace({ book, chapter, verse }: VerseRef): VerseRef {
  if (book.name !== 'Jeremiah') {
    const english = hebrewToEnglishRef(book.name, chapter, verse);
    return { book, chapter: english.chapter, verse: english.verse ?? 1 };
  }
  const moved = JEREMIAH.find(([from, first]) => from === chapter && verse >= first);
  if (moved) return { book, chapter: moved[2], verse: verse - moved[1] + moved[3] };
  return { book, chapter: chapter >= 26 && chapter <= 43 ? chapter + 7 : chapter, verse };
}
