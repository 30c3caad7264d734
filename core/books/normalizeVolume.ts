/** The reader's last try at a book that is still one section: it is cut at chapter headings. */
import { capitalize } from '../text/capitalize';
import { oneLine } from '../text/oneLine';
import { textOfParagraph } from './paragraphText';
import { firstPageMarker, PAGE_MARKER } from './text/patterns';
import type { ReaderBook, SourceParagraph, SourceSection } from './types';

/**
 * A section runs from `startIdx` up to the next boundary, so boundaries must stand in ascending
 * order. The type matters later: a standalone title is left out of its section's content.
 */
interface Boundary {
  startIdx: number;
  title: string;
  page: number | null;
  author?: string;
  type: 'section' | 'page-title' | 'title-byline' | 'standalone-title';
}

const TOC_HEADING = /^(?:TABLE\s+OF\s+)?CONTENTS\b/i;
/**
 * The title, at least three leader dots, then the page at the end of the line: "REPENTANCE .....
 * 12" gives "REPENTANCE" and 12.
 */
const TOC_LINE = /^(.{5,}?)\s*[.·…]{3,}\s*(\d{1,4})\s*$/;
const TOC_FOOTNOTE_LINE = /\(footnote:\d+\)\s*(.+?)\s*[.·…]{3,}\s*(\d{1,4})/;
/**
 * At least five characters without lower case or digits. White space includes line breaks, so a
 * heading may run over several lines.
 */
const UPPER_HEADING = /^[A-Z][A-Z\s\-—–,.'":;!?()&]{4,}$/;
/**
 * The page marker brings a capturing group of its own, so the title is group 2. Another group in
 * the marker would shift it.
 */
const PAGE_TITLE_LINE = new RegExp(String.raw`^${PAGE_MARKER.source}\s*(.+)$`);
const SECTION_HEADINGS =
  /^(?:SECTION\s+[IVX]+|FOREWORD|PREFACE|INTRODUCTION|SYNOPSIS|EXEGESIS OF[A-Z ]+|STUDY OF TOPICS|FAITH|REPENTANCE|CONFESSION|BAPTISM)$/i;
const BOILERPLATE_LINES = [
  /^\(?\s*CLICK\s*(?:HERE\s*)?FOR\s*TABLE\s*OF\s*CONTENTS\s*\)?$/i,
  /^Copyright\s+by\b/i,
  /^Printed\s+in\s+United\s+States/i,
];
const SMALL_WORDS = new Set(
  'a an the and but or nor for yet so in on at to by of up as is it'.split(' '),
);

/** Core is compiled without the types of a browser or of Node; both have this. */
declare const console: { info(line: string): void };
const log = (line: string) => console.info(`[Normalizer] ${line}`);

/** The same record, unless it could be cut. */
export function normalizeVolume<Book extends ReaderBook | null | undefined>(book: Book): Book {
  const given = book?.chapters ?? book?.sections ?? book?.pages;
  // Several sections, or none, leave an empty list here, which the length test below turns away.
  const paragraphs = (Array.isArray(given) && given.length === 1 && given[0]?.paragraphs) || [];
  if (!book || paragraphs.length < 10) return book;
  log(`"${book.meta?.title ?? book.title}": one section of ${paragraphs.length} paragraphs`);

  const contents = readContents(paragraphs);
  log(`${contents.size} contents entries`);
  const ways = {
    'named sections': () => namedSections(paragraphs),
    'chapter headings': () => chapterBoundaries(paragraphs, contents),
  };
  // The ways are tried in this order, and a later one runs only if the earlier gave fewer than two
  // sections. Front matter counts too, so one chapter heading behind a long introduction is
  // enough.
  for (const [name, findBoundaries] of Object.entries(ways)) {
    const sections = buildVolumeSections(paragraphs, findBoundaries()) ?? [];
    if (sections.length < 2) continue;
    log(`split at ${name} into ${sections.length} sections`);
    // `chapters` is read before `sections` above, so the old single chapter has to go or it would
    // hide the new sections.
    return { ...book, chapters: undefined, sections };
  }
  log('could not be split');
  return book;
}

/** The volume's own contents pages: the page of each title, by `tocKey`. */
function readContents(paragraphs: SourceParagraph[]): Map<string, number> {
  const pages = new Map<string, number>();
  let isInContents = false;
  for (const paragraph of paragraphs) {
    const text = textOfParagraph(paragraph).trim();
    isInContents ||= TOC_HEADING.test(text) || text.includes('TABLE OF CONTENTS');
    if (!isInContents) continue;
    const lines = text.split('\n').map((line) => line.trim());
    for (const line of lines) {
      if (!/[.·…]{3}/.test(line)) continue;
      const [, title, page] = TOC_LINE.exec(line) ?? TOC_FOOTNOTE_LINE.exec(line) ?? [];
      if (title) pages.set(tocKey(title), Number(page));
    }
    const last = lines.at(-1) ?? '';
    // Until an entry is found the contents stay open, so the heading may stand in a paragraph of
    // its own. After that they go on only while a paragraph ends in an entry, a contents heading
    // or "PAGE".
    if (pages.size > 0)
      isInContents = TOC_LINE.test(last) || TOC_HEADING.test(last) || last === 'PAGE';
  }
  return pages;
}

function namedSections(paragraphs: SourceParagraph[]): Boundary[] {
  const boundaries = paragraphs.flatMap((paragraph, startIdx): Boundary[] => {
    if (typeof paragraph === 'string' || paragraph.indent) return [];
    const title = paragraph.text?.trim() ?? '';
    const page = paragraph.page ?? null;
    return SECTION_HEADINGS.test(title) ? [{ startIdx, title, page, type: 'section' }] : [];
  });
  // A single heading must give nothing here. Together with front matter it would make two
  // sections, and the chapter headings would not be tried.
  return boundaries.length >= 2 ? boundaries : [];
}

function chapterBoundaries(paragraphs: SourceParagraph[], contents: Map<string, number>) {
  return paragraphs.flatMap((paragraph, startIdx): Boundary[] => {
    const heading = readHeading(textOfParagraph(paragraph).trim(), contents);
    return heading ? [{ ...heading, title: titleCase(heading.title), startIdx }] : [];
  });
}

/**
 * Tries three forms, from the surest sign to the weakest: capitals right behind a page marker, a
 * first line in capitals that the contents or a byline confirm, and a short paragraph that is only
 * a marker and capitals.
 */
function readHeading(
  text: string,
  contents: Map<string, number>,
): Omit<Boundary, 'startIdx'> | null {
  if (BOILERPLATE_LINES.some((line) => line.test(text))) return null;
  const page = firstPageMarker(text);
  const afterMarker = PAGE_TITLE_LINE.exec(text)?.[2]?.trim() ?? '';
  if (UPPER_HEADING.test(afterMarker)) return { title: afterMarker, page, type: 'page-title' };

  const [title = '', second = ''] = text.split('\n', 2).map((line) => line.trim());
  if (UPPER_HEADING.test(title)) {
    const key = tocKey(title);
    // Twenty characters are enough, so "the doctrine of the trinity" matches a longer entry that
    // begins the same way. Shorter keys have to be equal.
    const isListed = [...contents.keys()].some((other) => other.slice(0, 20) === key.slice(0, 20));
    const author = /^By\s+([A-Z].*)/.exec(second)?.[1];
    // A title missing from the contents needs both a byline on its second line and enough text
    // behind it in the same paragraph.
    if (isListed || (author && text.length > 200)) {
      // The contents are asked by the full key, so a title matched only by its beginning takes the
      // page of its marker, or null.
      return { title, page: contents.get(key) ?? page, author, type: 'title-byline' };
    }
  }

  const bare = page !== null && text.length < 200 ? text.replace(PAGE_MARKER, '').trim() : '';
  return UPPER_HEADING.test(bare) ? { title: bare, page, type: 'standalone-title' } : null;
}

export function buildVolumeSections(
  paragraphs: SourceParagraph[],
  boundaries: Boundary[],
): SourceSection[] | null {
  const [first] = boundaries;
  if (!first) return null;
  const chapters = boundaries.map(({ startIdx, title, page, author = null, type }, i) => {
    const own = paragraphs.slice(startIdx, boundaries[i + 1]?.startIdx);
    // The title paragraph leaves the content but stays in `paragraphs`. When it is all the section
    // has, it is kept, so that the content is not empty.
    const content = joinTexts(type === 'standalone-title' && own.length > 1 ? own.slice(1) : own);
    return { title, content, paragraphs: own, startPage: page ?? firstPageMarker(content), author };
  });
  return [...frontMatter(joinTexts(paragraphs.slice(0, first.startIdx))), ...chapters];
}

/** None when it is no more than contents and imprint. */
function frontMatter(content: string): SourceSection[] {
  // This stripped text only serves to measure what remains; the section gets the content in full.
  // At 200 characters or fewer, the text before the first boundary goes into no section.
  const prose = content
    .replace(PAGE_MARKER, '')
    .replace(/CONTENTS.*?PAGE\s*\n/is, '')
    .replace(/Copyright.*\n/i, '')
    .replace(/Printed in.*\n/i, '')
    .replace(/\(CLICK[^)]*\)/gi, '');
  if (prose.trim().length <= 200) return [];
  const startPage = firstPageMarker(content);
  return [{ title: "Publisher's Introduction", content, startPage, type: 'front-matter' }];
}

function joinTexts(paragraphs: SourceParagraph[]): string {
  return paragraphs.map(textOfParagraph).join('\n\n');
}

export function titleCase(text: string): string {
  // The dash parts words, so "GRACE--THE GIFT" becomes "Grace—the Gift". The first word is
  // capitalized even when it is a small one. The pattern must stay without groups, since the
  // callback takes its second argument as the offset.
  return text
    .replaceAll('--', '—')
    .toLowerCase()
    .replace(/[^\s—]+/g, (word, at) => (at > 0 && SMALL_WORDS.has(word) ? word : capitalize(word)));
}

/**
 * Dashes turn into spaces before punctuation is dropped, so that "FAITH--ITS NATURE" and "Faith,
 * its nature." share the key "faith its nature".
 */
export function tocKey(title: string): string {
  return oneLine(
    title
      .toLowerCase()
      .replace(/[-—–]+/g, ' ')
      .replace(/[.,;:!?'"()]/g, ''),
  );
}
