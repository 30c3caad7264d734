export type Testament = 'OT' | 'NT';

export interface BookInfo {
  /** The canonical position, from Genesis 1 to Revelation 66. */
  id: number;
  /** The spelling of every reference and record: "Psalms", "1 Samuel". */
  name: string;
  /** The OSIS identifier. */
  abbrev: string;
  testament: Testament;
  /** Chapters and verses are counted as in the King James Version. */
  chapters: number;
  verses: number;
}

const OLD_TESTAMENT_BOOKS = 39;

const rows: [name: string, abbrev: string, chapters: number, verses: number][] = [
  ['Genesis', 'Gen', 50, 1533],
  ['Exodus', 'Exod', 40, 1213],
  ['Leviticus', 'Lev', 27, 859],
  ['Numbers', 'Num', 36, 1288],
  ['Deuteronomy', 'Deut', 34, 959],
  ['Joshua', 'Josh', 24, 658],
  ['Judges', 'Judg', 21, 618],
  ['Ruth', 'Ruth', 4, 85],
  ['1 Samuel', '1Sam', 31, 810],
  ['2 Samuel', '2Sam', 24, 695],
  ['1 Kings', '1Kgs', 22, 816],
  ['2 Kings', '2Kgs', 25, 719],
  ['1 Chronicles', '1Chr', 29, 942],
  ['2 Chronicles', '2Chr', 36, 822],
  ['Ezra', 'Ezra', 10, 280],
  ['Nehemiah', 'Neh', 13, 406],
  ['Esther', 'Esth', 10, 167],
  ['Job', 'Job', 42, 1070],
  ['Psalms', 'Ps', 150, 2461],
  ['Proverbs', 'Prov', 31, 915],
  ['Ecclesiastes', 'Eccl', 12, 222],
  ['Song of Solomon', 'Song', 8, 117],
  ['Isaiah', 'Isa', 66, 1292],
  ['Jeremiah', 'Jer', 52, 1364],
  ['Lamentations', 'Lam', 5, 154],
  ['Ezekiel', 'Ezek', 48, 1273],
  ['Daniel', 'Dan', 12, 357],
  ['Hosea', 'Hos', 14, 197],
  ['Joel', 'Joel', 3, 73],
  ['Amos', 'Amos', 9, 146],
  ['Obadiah', 'Obad', 1, 21],
  ['Jonah', 'Jonah', 4, 48],
  ['Micah', 'Mic', 7, 105],
  ['Nahum', 'Nah', 3, 47],
  ['Habakkuk', 'Hab', 3, 56],
  ['Zephaniah', 'Zeph', 3, 53],
  ['Haggai', 'Hag', 2, 38],
  ['Zechariah', 'Zech', 14, 211],
  ['Malachi', 'Mal', 4, 55],
  ['Matthew', 'Matt', 28, 1071],
  ['Mark', 'Mark', 16, 678],
  ['Luke', 'Luke', 24, 1151],
  ['John', 'John', 21, 879],
  ['Acts', 'Acts', 28, 1007],
  ['Romans', 'Rom', 16, 433],
  ['1 Corinthians', '1Cor', 16, 437],
  ['2 Corinthians', '2Cor', 13, 257],
  ['Galatians', 'Gal', 6, 149],
  ['Ephesians', 'Eph', 6, 155],
  ['Philippians', 'Phil', 4, 104],
  ['Colossians', 'Col', 4, 95],
  ['1 Thessalonians', '1Thess', 5, 89],
  ['2 Thessalonians', '2Thess', 3, 47],
  ['1 Timothy', '1Tim', 6, 113],
  ['2 Timothy', '2Tim', 4, 83],
  ['Titus', 'Titus', 3, 46],
  ['Philemon', 'Phlm', 1, 25],
  ['Hebrews', 'Heb', 13, 303],
  ['James', 'Jas', 5, 108],
  ['1 Peter', '1Pet', 5, 105],
  ['2 Peter', '2Pet', 3, 61],
  ['1 John', '1John', 5, 105],
  ['2 John', '2John', 1, 13],
  ['3 John', '3John', 1, 14],
  ['Jude', 'Jude', 1, 25],
  ['Revelation', 'Rev', 22, 404],
];

export const books: readonly BookInfo[] = rows.map(([name, abbrev, chapters, verses], index) => {
  const testament = index < OLD_TESTAMENT_BOOKS ? 'OT' : 'NT';
  return { id: index + 1, name, abbrev, testament, chapters, verses };
});

const byName = new Map<string, BookInfo>();
for (const book of books)
  byName.set(book.name.toLowerCase(), book).set(book.abbrev.toLowerCase(), book);

/** By its full name or its OSIS identifier, in any case; other spellings are the parsers' work. */
export function findBook(name: string | null | undefined): BookInfo | undefined {
  return name ? byName.get(name.toLowerCase()) : undefined;
}

export function getBookById(id: number): BookInfo | undefined {
  return books.find((book) => book.id === id);
}

/** "1 Cor" for "1 Corinthians"; a name that is no book's is cut short. */
export function shortBookName(name: string): string {
  const found = findBook(name) ?? findBook(OTHER_NAMES.get(name));
  if (found) return found.abbrev.replace(/^\d/, '$& ');
  return name.replace(/^(\d\s+)?(\S{4})\S{2}.*$/, '$1$2');
}

/** By what `shortBookName` writes, or by what `findBook` takes. */
export function findBookByShortName(name: string | undefined): BookInfo | undefined {
  return findBook(name) ?? findBook(name?.replace(/^(\d) /, '$1'));
}

const OTHER_NAMES = new Map([
  ['Psalm', 'Psalms'],
  ['Song of Songs', 'Song of Solomon'],
]);

/** In these a lone number is a verse: "Jude 3". */
export const ONE_CHAPTER_BOOKS: ReadonlySet<string> = new Set(
  books.filter(({ chapters }) => chapters === 1).map(({ name }) => name),
);

const NUMBER_WORDS = ['', 'one', 'two', 'three'];

/** The book's name in the files of the Bible versions and of the Hebrew text: "onesam". */
export function bookCode(book: BookInfo): string {
  return greekCode(book).replace(/^\d/, (digit) => NUMBER_WORDS[Number(digit)] ?? digit);
}

/** The book's name in the files of the Greek text: "1cor". */
export function greekCode({ abbrev }: BookInfo): string {
  return abbrev.toLowerCase();
}

export const BOOK_CODES: readonly string[] = books.map(bookCode);
