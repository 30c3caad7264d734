import { books } from '../bible/books';
import { BOOK_NAME_FORMS, resolveRefBookName } from '../bible/references/bookNames';
import { parseRomanNumeral } from '../bible/references/romanNumerals';
import { readPassages } from '../search/passages';

const NUMBERS = String.raw`(?<numbers>(?:\d+|[ivxlc]+)(?:[\s.,;–—-]+(?:\d+|[ivxlc]+))*)\.?$`;
/** "Chapter XIII", "Chapters VI.-IX" */
const CHAPTERS = new RegExp(String.raw`^chap(?:ters?|s?\.)\s+${NUMBERS}`, 'i');
/** "The Parables of the Kingdom. Matt. xiii" */
const PLACE_AT_END = new RegExp(
  String.raw`[.)]\s+(?<name>${BOOK_NAME_FORMS})\.?\s+(?=[ivxlc])${NUMBERS}`,
  'i',
);
const AFTER_PLACE = /\s+(?:B\. ?C|A\. ?D)\.\s.*$|\s*\([^()]*\)$/;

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
  const title = sectionTitle.replace(AFTER_PLACE, '');
  const { numbers } = CHAPTERS.exec(title)?.groups ?? {};
  if (numbers) return covers(numbers, chapter) && isOn(bookTitle, book);
  const place = PLACE_AT_END.exec(title)?.groups;
  if (place) return resolveRefBookName(place.name ?? '') === book && covers(place.numbers, chapter);
  return readPassages(title)?.some((it) => it.book === book && it.chapter === chapter) ?? false;
}

/** As a condition of SQL: the titles that may name a chapter which their sections do not cite. */
export const mayExplain = (title: string) =>
  `(${title} LIKE 'Chap%' OR ${title} GLOB '*[a-z]. [ivxlc]*')`;

/** Of "viii.-ix. 35" the Roman numbers are chapters, and the others verses. */
function covers(numbers = '', chapter: number): boolean {
  const chapters = /[ivxlc]/i.test(numbers) ? /(-|–|—)?\s*([ivxlc]+)/gi : /(-|–|—)?\s*(\d+)/g;
  let last = 0;
  for (const [, dash, number = ''] of numbers.matchAll(chapters)) {
    const first = dash ? last : 0;
    last = Number(number) || (parseRomanNumeral(number) ?? 0);
    if (chapter === last || (first && first <= chapter && chapter <= last)) return true;
  }
  return false;
}

/** "Matthew to Acts" is on neither, and "John Woolman’s Journal" on nothing of the kind. */
function isOn(title: string, book: string): boolean {
  const named = books.filter(({ name }) => new RegExp(`\\b${name}\\b`).test(title));
  return named.length === 1 && named[0]?.name === book && title.endsWith(book);
}
