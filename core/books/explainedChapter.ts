import { books } from '../bible/books';
import { BOOK_NAME_FORMS, resolveRefBookName } from '../bible/references/bookNames';
import { parseRomanNumeral } from '../bible/references/romanNumerals';
import { readPassages } from '../search/passages';
import { withoutTags } from './searchText';
import type { BookParagraph } from './types';

const NUMBERS = String.raw`(?<numbers>(?:\d+|[ivxlc]+)(?:[\s.,;–—-]+(?:\d+|[ivxlc]+))*)\.?$`;
/** "Chapter XIII", "Chapters VI.-IX" */
const CHAPTERS = new RegExp(String.raw`^chap(?:ters?|s?\.)\s+${NUMBERS}`, 'i');
/** "Rev. iv., v.", and at the end of a title: "The Parables of the Kingdom. Matt. xiii" */
const PLACE = new RegExp(
  String.raw`(?:^|[.)]\s+)(?<name>${BOOK_NAME_FORMS})[.,]?\s+(?=[ivxlc])${NUMBERS}`,
  'i',
);
const AFTER_PLACE = /\s+(?:B\. ?C|A\. ?D)\.\s.*$|\s*\([^()]*\)$/;

/** "Rev. xii.", "“Go ye.”—Matt. xxviii. 19", "Ruth i. 16.—Thy people shall be my people" */
const TEXTS = [/(?:^|[”.]\s?[—–]\s?)(?:St\. )?([^”—]{4,80})$/, /^([^”—]{4,60})\s?—/];
const PRINTED_NAME = new RegExp(`^(?:${BOOK_NAME_FORMS})\\b`, 'i');
/** Its own title may be printed before the text that a chapter treats. */
const OPENING = 3;

/**
 * The chapters of the Bible that a section of a book explains, such as "Luke 15": those in its own
 * title, "Psalms 21 to 24 (A. R. Fausset)"; as "Chapter XIII" of "Notes on the New Testament:
 * Revelation"; or those of the text at its head.
 */
export function explainedChapters(
  bookTitle: string,
  sectionTitle: string,
  paragraphs: readonly Pick<BookParagraph, 'text'>[],
): string[] {
  const inTitle = chaptersInTitle(bookTitle, sectionTitle.replace(AFTER_PLACE, ''));
  if (inTitle.length > 0) return [...new Set(inTitle)];
  const texts = paragraphs.slice(0, OPENING).map(chaptersOfText);
  return [...new Set(texts.find((chapters) => chapters.length > 0))];
}

function chaptersInTitle(bookTitle: string, title: string): string[] {
  const { numbers } = CHAPTERS.exec(title)?.groups ?? {};
  if (numbers) return inBook(treatedBook(bookTitle), numbers);
  return chaptersIn(title);
}

function chaptersOfText(paragraph: Pick<BookParagraph, 'text'>): string[] {
  const text = withoutTags(paragraph.text)
    .trim()
    .replace(/\s*\(R\.V\.\)/, '');
  const places = TEXTS.map((place) => place.exec(text)?.[1] ?? '');
  return chaptersIn(places.find((place) => PRINTED_NAME.test(place)) ?? '');
}

function chaptersIn(text: string): string[] {
  const { name, numbers } = PLACE.exec(text)?.groups ?? {};
  if (name) return inBook(resolveRefBookName(name), numbers);
  return (readPassages(text) ?? []).map(({ book, chapter }) => `${book} ${chapter}`);
}

/** Of "viii.-ix. 35" the Roman numbers are chapters, and the others verses. */
function inBook(book: string | null | undefined, numbers = ''): string[] {
  if (!book) return [];
  const chapters = /[ivxlc]/i.test(numbers) ? /(-|–|—)?\s*([ivxlc]+)/gi : /(-|–|—)?\s*(\d+)/g;
  const found: number[] = [];
  for (const [, dash, number = ''] of numbers.matchAll(chapters)) {
    const last = Number(number) || (parseRomanNumeral(number) ?? 0);
    for (let next = (found.at(-1) ?? last) + 1; dash && next < last; next += 1) found.push(next);
    found.push(last);
  }
  return found.map((chapter) => `${book} ${chapter}`);
}

/** "Matthew to Acts" treats neither alone, and "John Woolman’s Journal" nothing of the kind. */
function treatedBook(title: string): string | undefined {
  const [named, ...others] = books.filter(({ name }) => new RegExp(`\\b${name}\\b`).test(title));
  return others.length === 0 && named && title.endsWith(named.name) ? named.name : undefined;
}
