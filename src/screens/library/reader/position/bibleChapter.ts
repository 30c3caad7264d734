/*
 * Finds the section of a book that treats a Bible chapter or verse, and the place within that
 * section. Titles are tried in turn as exact names, ranges, chapters under a book heading and
 * Roman numerals; a separate search goes by the references in the text. Names and titles are
 * compared in normalized form, so case and punctuation do not matter. The section finders return
 * -1 when nothing fits.
 */
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { parseRomanNumeral, toRomanNumeral } from '@core/bible/references/romanNumerals';
import { subHeadingOf } from '@core/books/readerBook';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';
import type { Passage } from '@core/search/passages';

/**
 * Written in capitals because it is tested against normalized titles.
 */
const NEXT_BOOK = /GOSPEL ACCORDING TO|EPISTLE|ACTS OF THE|REVELATION OF/;
const NOT_EXPOSITION = /^(front ?matter|title page|(table of )?contents|summary|(\w+ )?index)\b/i;
const OPENING_PARAGRAPHS = 3;

/**
 * "Chapters VI.-IX" becomes "CHAPTERS VI IX", and "Psalms 23" becomes "PSALM 23".
 */
const normalize = (title: string) =>
  title
    .toUpperCase()
    .replace(/[^A-Z0-9]+/g, ' ')
    .replace(/\bPSALMS\b/, 'PSALM')
    .trim();

type Titled = Pick<ReaderSection, 'title'>;

/** The section of a commentary that treats a passage, or -1. */
export function findComment(
  { title, sections }: { title: string; sections: readonly Titled[] },
  { book, chapter, verse }: Passage,
): number {
  const index = findBibleChapterSection(sections, book, chapter, verse);
  return index < 0 ? findSectionByNumber({ title, sections }, book, chapter) : index;
}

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
  // Without a whole chapter number from 1 up, ranges and Roman numerals make no sense, so the
  // exact match is the last word.
  if (exact >= 0 || !Number.isInteger(chapter) || chapter < 1) return exact;

  const spanning = titles.findIndex((title) => {
    const [, name, first, last] = /^(.+) (\d+) TO (\d+)$/.exec(title) ?? [];
    // "Acts 9 to 12" serves chapter 10, as 9 <= 10 <= 12.
    return name === book && Number(first) <= chapter && chapter <= Number(last);
  });
  if (spanning >= 0) return spanning;

  const roman = toRomanNumeral(chapter).toUpperCase();
  const underBook = findUnderBookHeading(titles, book, `CHAPTER ${roman}`);
  if (underBook >= 0) return underBook;

  // The space after the numeral keeps chapter V from matching "Romans VIII:5-11". Among several
  // parts of a chapter, the one that covers the verse wins, else the first.
  const parts = titles.flatMap((title, i) => (title.startsWith(`${book} ${roman} `) ? i : []));
  return parts.find((i) => verse && covers(sections[i]?.title ?? '', verse)) ?? parts[0] ?? -1;
}

/** "Notes on Genesis" calls its sections "Chapter III" or "Chapters VI.-IX", after the Bible's. */
export function findSectionByNumber(
  { title, sections }: { title: string; sections: readonly { title: string }[] },
  bibleBook: string,
  chapter: number,
): number {
  // An empty name is refused first, since every title would include it.
  if (!bibleBook || !normalize(title).includes(normalize(bibleBook))) return -1;
  return sections.findIndex((section) => {
    const [, numerals] = /^CHAPTERS? ([IVXLC ]+)$/.exec(normalize(section.title)) ?? [];
    const chapters = numerals?.split(' ').map((it) => parseRomanNumeral(it) ?? Number.NaN) ?? [];
    // "CHAPTERS VI IX" gives 6 and 9, so chapter 7 fits. Without numerals the minimum is Infinity,
    // and an unreadable one gives NaN; both fail the test.
    return Math.min(...chapters) <= chapter && chapter <= Math.max(...chapters);
  });
}

/**
 * For an exposition whose chapters are the author's own: the section that takes its text from the
 * Bible chapter, else the one that cites it most, or -1.
 */
export function findSectionByReferences(
  sections: readonly ReaderSection[],
  bibleBook: string,
  chapter: number,
  verse?: number | null,
): number {
  const book = normalize(bibleBook);
  const versesIn = (text: string) =>
    findScriptureRefs(text, { verseExists: () => true })
      .filter((ref) => normalize(ref.book) === book && Number(ref.chapter) === chapter)
      .map((ref) => Number(ref.verse));
  const candidates = [...sections.entries()].filter(([, it]) => !NOT_EXPOSITION.test(it.title));

  const texts = candidates
    .flatMap(([index, { title, paragraphs }]) =>
      [title, ...paragraphs.slice(0, OPENING_PARAGRAPHS).flatMap(markedReferences)]
        .flatMap(versesIn)
        .map((firstVerse) => ({ index, firstVerse })),
    )
    .sort((a, b) => a.firstVerse - b.firstVerse);
  // Takes the nearest start at or before the verse, or the earliest start if all come later. With
  // starts at 1, 9 and 9, verse 12 gives 9.
  const start = (texts.findLast((it) => it.firstVerse <= (verse || 1)) ?? texts[0])?.firstVerse;
  // Several sections may share that start. The sort is stable, so this finds the first of them in
  // book order.
  const text = texts.find((it) => it.firstVerse === start);
  if (text) return text.index;

  // The closing spaces keep chapter 1 from counting "Romans 12:3", yet let a bare "Romans 1"
  // count.
  const citesChapter = (ref: string) => `${normalize(ref)} `.startsWith(`${book} ${chapter} `);
  const [most] = candidates
    .map(([index, { paragraphs }]) => ({
      index,
      count: paragraphs.flatMap(markedReferences).filter(citesChapter).length,
    }))
    .sort((a, b) => b.count - a.count);
  // On a tie the earlier section wins, and a count of 0 is no match.
  return most?.count ? most.index : -1;
}

function markedReferences({ text }: ReaderParagraph): string[] {
  return text.match(/(?<=<scripture ref=")[^"]+/g) ?? [];
}

/** Where a section holds several chapters, each stands under a sub-heading. */
export function findChapterHeading(section: ReaderSection, { book, chapter }: Passage) {
  const wanted = `${normalize(book)} ${chapter}`;
  return section.paragraphs.map(subHeadingOf).find((heading) => normalize(heading) === wanted);
}

/** The paragraph with which the comment on a verse begins, under a heading such as "Matthew 12:1-8", or 0. */
export function findVerseComment(
  { paragraphs }: ReaderSection,
  { book, chapter, verse = 0 }: Passage,
): number {
  const ofChapter = `${normalize(book)} ${chapter} `;
  // Takes the last heading that starts at or before the verse: with "Matthew 12:1-8" and "Matthew
  // 12:9-14", verse 10 gives the second. A heading without a colon yields NaN and is passed over.
  const heading = paragraphs.findLastIndex(({ type = 'p', text }) => {
    const first = Number(/:\s*(\d+)/.exec(text)?.[1]);
    return type.startsWith('h') && first <= verse && normalize(text).startsWith(ofChapter);
  });
  // Steps past the heading to its comment; a miss of -1 becomes 0.
  return heading + 1;
}

function findUnderBookHeading(titles: string[], book: string, wanted: string): number {
  const heading = titles.findIndex((title) => title.includes(book));
  if (heading < 0) return -1;
  const isNextBook = (title: string) => NEXT_BOOK.test(title) && !title.includes(book);
  // Stops at the wanted chapter or at the next book's heading, whichever comes first, so that
  // "CHAPTER III" of a later book is not taken for this one's.
  const end = titles.findIndex(
    (title, i) => i > heading && (title === wanted || isNextBook(title)),
  );
  return titles[end] === wanted ? end : -1;
}

function covers(title: string, verse: number): boolean {
  // A single verse such as ":5" covers 5 to 5. A title without a colon gives NaN and covers
  // nothing.
  const [, first, last = first] = /:\s*(\d+)(?:\s*-\s*(\d+))?/.exec(title) ?? [];
  return Number(first) <= verse && verse <= Number(last);
}
