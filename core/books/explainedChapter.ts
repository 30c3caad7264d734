import { books } from '../bible/books';
import { parseRomanNumeral } from '../bible/references/romanNumerals';
import { readPassages } from '../search/passages';

const CHAPTER = /^chap(?:ter|\.)\s+([ivxlc]+|\d+)\.?$/i;

/**
 * Whether a section of a book explains a chapter of the Bible: by its own title, "Psalms 21 to 24
 * (A. R. Fausset)", or as "Chapter XIII" of "Notes on the New Testament: Revelation".
 */
export function explainsChapter(
  bookTitle: string,
  sectionTitle: string,
  book: string,
  chapter: number,
): boolean {
  const title = sectionTitle.replace(/\s*\(.*$/, '');
  const [, number] = CHAPTER.exec(title) ?? [];
  if (number) {
    return (Number(number) || parseRomanNumeral(number)) === chapter && isOn(bookTitle, book);
  }
  return readPassages(title)?.some((it) => it.book === book && it.chapter === chapter) ?? false;
}

/** "Matthew to Acts" is on neither, and "John Woolman’s Journal" on nothing of the kind. */
function isOn(title: string, book: string): boolean {
  const named = books.filter(({ name }) => new RegExp(`\\b${name}\\b`).test(title));
  return named.length === 1 && named[0]?.name === book && title.endsWith(book);
}
