import { toRomanNumeral } from '@core/bible/references/romanNumerals';
import { subHeadingOf } from '@core/books/readerBook';
import type { ReaderSection } from '@core/books/types';

const NEXT_BOOK = /GOSPEL ACCORDING TO|EPISTLE|ACTS OF THE|REVELATION OF/;

const normalize = (title: string) =>
  title
    .toUpperCase()
    .replace(/[^A-Z0-9]+/g, ' ')
    .replace(/\bPSALMS\b/, 'PSALM')
    .trim();

/** The section of a commentary that treats a chapter, or -1. */
export function findBibleChapterSection(
  sections: readonly { title: string }[],
  bibleBook: string,
  chapter: number,
  verse?: number | null,
): number {
  const book = normalize(bibleBook);
  if (!book) return -1;
  const titles = sections.map(({ title }) => normalize(title));
  const exact = titles.indexOf(`${book} ${chapter}`);
  if (exact >= 0 || !Number.isInteger(chapter) || chapter < 1) return exact;

  const spanning = titles.findIndex((title) => {
    const [, name, first, last] = /^(.+) (\d+) TO (\d+)$/.exec(title) ?? [];
    return name === book && Number(first) <= chapter && chapter <= Number(last);
  });
  if (spanning >= 0) return spanning;

  const roman = toRomanNumeral(chapter).toUpperCase();
  const underBook = findUnderBookHeading(titles, book, `CHAPTER ${roman}`);
  if (underBook >= 0) return underBook;

  const parts = titles.flatMap((title, i) => (title.startsWith(`${book} ${roman} `) ? i : []));
  return parts.find((i) => verse && covers(sections[i]?.title ?? '', verse)) ?? parts[0] ?? -1;
}

/** Where a section holds several chapters, each stands under a sub-heading. */
export function findChapterHeading(section: ReaderSection, bibleBook: string, chapter: number) {
  const wanted = `${normalize(bibleBook)} ${chapter}`;
  return section.paragraphs.map(subHeadingOf).find((heading) => normalize(heading) === wanted);
}

function findUnderBookHeading(titles: string[], book: string, wanted: string): number {
  const heading = titles.findIndex((title) => title.includes(book));
  if (heading < 0) return -1;
  const isNextBook = (title: string) => NEXT_BOOK.test(title) && !title.includes(book);
  const end = titles.findIndex(
    (title, i) => i > heading && (title === wanted || isNextBook(title)),
  );
  return titles[end] === wanted ? end : -1;
}

function covers(title: string, verse: number): boolean {
  const [, first, last = first] = /:\s*(\d+)(?:\s*-\s*(\d+))?/.exec(title) ?? [];
  return Number(first) <= verse && verse <= Number(last);
}
