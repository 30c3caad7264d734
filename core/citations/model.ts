import { joinNames, splitAuthors, splitNames } from './names';
import { isIssueLabel, periodicalIssue, periodicalTitle } from './periodicals';
import type { BookCitation, CitedBook, CitedSection, WebCitation } from './types';

const ORDINAL_WORDS = 'first second third fourth fifth sixth seventh eighth ninth tenth'.split(' ');
const ORDINAL_ENDINGS = ['st', 'nd', 'rd'];
const CONTENTS = [
  '(?:the |table of |synopsis of )?contents?(?: of .*\\bvol(?:ume)?\\b.*)?',
  'list of (?:abbreviations|engravings|figures|illustrations|maps|plates|portraits)',
  '(?:the )?subscribers\\b.*',
];
const INDEX = '(?:[ivx]+\\. )?(?:general |topical )?index(?:es)?(?: (?:of|to|[a-z]+\\.) .*)?';
/** Who has them open cites the book itself. */
const FRONT_MATTER = ['front\\s?matter', '(?:half[- ])?title[- ]?page.*', ...CONTENTS];
/** Sections that are no pieces of their own: who quotes from them cites the book. The last are a lexicon's. */
const NO_PIECE = anyOf([
  ...FRONT_MATTER,
  'errata|additions and corrections|advertisements',
  INDEX,
  'full text|section \\d+',
  '\\p{L}(?:: .* – .*)?',
]);
const IS_FRONT_MATTER = anyOf(FRONT_MATTER);
const IS_LIST = anyOf([...CONTENTS, INDEX]);

/** What the build adds to a title to tell it from others in the contents. */
const ADDED_TO_TITLE = /\s*\(\d+ of \d+\)\s*$|, from Chapter [IVXLC]+$|, continued$| \(article\)$/;

/**
 * A place in a book. Whatever names a writer, a piece or a page asks `bookCitation` or `writersOf`
 * for it: an editor has not written his collection, nor a preacher the note on his life.
 */
export interface BookPosition {
  book: CitedBook;
  section?: CitedSection | null;
  paragraph?: Pick<CitedSection, 'author'> | null;
  /** A chapter's title, which is cited in place of the section's. */
  chapter?: string | null;
  page?: number | string | null;
}

/** Who wrote the words there, in one line; empty where the book names nobody. */
export function writersOf(position: BookPosition): string {
  return joinNames(bookCitation(position).authors);
}

/**
 * "Oliver Heywood, in C. H. Spurgeon": whom the writer of a book quotes, or has a piece by, is not its author. An
 * edited collection is its writers' own.
 */
export function writerInBook(writer: string, bookAuthor: string | null | undefined): string {
  const isOthers =
    writer && bookAuthor && !bookAuthor.includes(writer) && !/\(editors?\)/.test(bookAuthor);
  return isOthers ? `${writer}, in ${bookAuthor}` : writer;
}

/** When the words there were written or first came out. Some volumes have works of several years. */
export function yearOf({ book, section }: Pick<BookPosition, 'book' | 'section'>): number | null {
  const year = section?.year === undefined ? book.year : section.year;
  return Number(year) > 0 ? Number(year) : null;
}

export function bookCitation(position: BookPosition): BookCitation {
  const { book, section, chapter, page } = position;
  const writer = position.paragraph?.author ?? section?.author;
  const isPeriodical = book.categories?.includes('Periodicals') ?? false;
  const names = splitAuthors(book);
  // A periodical's record names its editor, who is not the author of its pieces.
  const [authors, editors] = isPeriodical
    ? [[], names.editors.length > 0 ? names.editors : names.authors]
    : [names.authors, names.editors];
  const isSelfPublished = /^the author$/i.test(book.publisher ?? '');
  const cutSection = section && {
    ...section,
    title: section.title?.replace(ADDED_TO_TITLE, ''),
  };
  const writers = writer == null ? authors : splitNames(writer);
  const isOthers = !isPeriodical && writers.length > 0 && writers.join() !== authors.join();
  return {
    kind: isPeriodical ? 'periodical' : 'book',
    authors: writers,
    bookAuthors: authors,
    editors,
    translators: splitNames(book.translators ?? ''),
    title: isPeriodical ? periodicalTitle(book) : (book.title ?? ''),
    volume: book.volume || null,
    place: book.place || null,
    publisher: (isSelfPublished ? authors.join(' and ') : book.publisher) || null,
    year: Number(book.year) > 0 ? Number(book.year) : null,
    pieceYear: section?.year,
    editionYear: editionYearOf(book),
    isUndated: Boolean(book.publisher && book.editionNote?.startsWith('Text of an undated')),
    section: chapter
      ? chapterTitle(chapter)
      : sectionTitle(cutSection, book, { isPeriodical, isOthers }),
    issue: isPeriodical ? periodicalIssue(cutSection, book) : null,
    page: page || null,
  };
}

function chapterTitle(title: string): string | null {
  return withoutEndDots(title.replace(/^(?:\d+|[IVXLC]+)[.:]\s+/, '')) || null;
}

/** What another than the book's author wrote is a piece, though it stands in the "Front Matter": he has no book of his own. */
function sectionTitle(
  section: BookPosition['section'],
  book: CitedBook,
  { isPeriodical, isOthers }: { isPeriodical: boolean; isOthers: boolean },
) {
  const title = withoutEndDots(section?.title ?? '');
  const isPiece = namesPiece(title) || (isOthers && title !== '');
  const saysNothing = title === book.title || !isPiece;
  return saysNothing || (isPeriodical && isIssueLabel(title)) ? null : title;
}

function anyOf(titles: string[]): RegExp {
  return new RegExp(`^(?:${titles.join('|')})$`, 'iu');
}

export function isFrontMatter(title: string): boolean {
  return IS_FRONT_MATTER.test(title);
}

/** A table of contents or an index, which says nothing by itself. */
export function isList(title: string): boolean {
  return IS_LIST.test(title);
}

export function namesPiece(title: string): boolean {
  return title !== '' && !NO_PIECE.test(title);
}

function withoutEndDots(text: string): string {
  return text.trim().replace(/\.+$/, '');
}

export function editionOf({ edition, editionNote }: CitedBook): string | null {
  if (edition?.trim()) return edition.trim();
  const ordinal = /^Text of the (\w+) edition/i.exec(editionNote ?? '')?.[1] ?? '';
  if (/^\d+(?:st|nd|rd|th)$/.test(ordinal)) return `${ordinal} ed.`;
  const index = ORDINAL_WORDS.indexOf(ordinal.toLowerCase());
  return index < 0 ? null : `${index + 1}${ORDINAL_ENDINGS[index] ?? 'th'} ed.`;
}

/** The year of a later printing, where the book's place and publisher are that printing's. */
export function editionYearOf({ place, publisher, year, editionNote }: CitedBook): number | null {
  if (!place || !publisher || !(Number(year) > 0)) return null;
  const note = editionNote ?? '';
  const [, imprint = '', printed] =
    /^Text of[^()]*\(([^()]*)\b(\d{4})\b[^()]*\)/.exec(note) ??
    /^Text of the [^,]*edition[^,]*,\s*([^:]+):.+,\s*(\d{4})\b/.exec(note) ??
    [];
  const [city = ''] = place.toLowerCase().split(',');
  const isSamePlace = imprint.toLowerCase().includes(city);
  return isSamePlace && Number(printed) > Number(year) ? Number(printed) : null;
}

interface CitedPage {
  authors?: string[] | string | null;
  site?: string | null;
  publisher?: string | null;
  title?: string | null;
  url: string;
  published?: string | null;
}

export function webCitation(page: CitedPage, accessed: Date | string = new Date()): WebCitation {
  const hostname = /^\w+:\/\/(?:[^/?#]*@)?(?:www\.)?([^/:?#]+)/i.exec(page.url)?.[1];
  const site = page.site || page.publisher || hostname || '';
  return {
    kind: 'web',
    authors: [page.authors ?? []]
      .flat()
      .map((name) => name.trim().replace(/^by\s+/i, ''))
      .filter((name) => name && !/^(?:admin|staff|editor)$/i.test(name)),
    editors: [],
    title: (page.title || page.url).trim(),
    site,
    publisher: page.publisher && page.publisher !== site ? page.publisher : null,
    published: page.published || null,
    url: page.url,
    accessed,
    year: Number(/^\d{4}/.exec(page.published ?? '')?.[0]) || null,
  };
}
