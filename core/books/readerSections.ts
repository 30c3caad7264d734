/**
 * The reader's section list. Every annotation counts its section in this list, so a change to a
 * rule here moves the places that users have stored without a paragraph number.
 */
import { oneLine } from '../text/oneLine';
import { plainParagraphText, textOfParagraph } from './paragraphText';
import { firstPageMarker, PAGE_MARKER } from './text/patterns';
import type {
  ReaderBook,
  ReaderBookMeta,
  ReaderParagraph,
  ReaderSection,
  SourceParagraph,
  SourceSection,
} from './types';

const TITLE_PAGE_ID = '__title_page__';

/**
 * The whole title must be the name, with or without a full stop: "Mark." is one, "Matthew 1" is
 * not.
 */
const BOOK_NAME = new RegExp(
  '^(?:MATTHEW|MARK|LUKE|JOHN|ACTS|ROMANS|GENESIS|EXODUS|HEBREWS|JAMES|REVELATION|JUDE|TITUS|' +
    'PHILEMON|CORINTHIANS|GALATIANS|EPHESIANS|PHILIPPIANS|COLOSSIANS|THESSALONIANS|TIMOTHY|' +
    'PETER)\\.?$',
  'i',
);

/** "12. …" or "§ IV. …" */
export function isNumberedTitle(title: string): boolean {
  // The full stop is required, and Roman numerals count only after the sign, so "IV. Of Faith" is
  // not numbered.
  return /^(?:\d+|§\s+[IVXLCDM]+)\./.test(title.trim());
}

export function isBookNameTitle(title: string): boolean {
  return BOOK_NAME.test(title.trim());
}

export function isFrontMatterTitle(title: string): boolean {
  return /^front\s?matter$/i.test(title.trim());
}

/** The form in which a title and a text are compared. */
export function normalizeText(text: string): string {
  return oneLine(text.toLowerCase().replace(/[–—]/g, '-'));
}

export function sectionText({ content, text, body, paragraphs = [] }: SourceSection): string {
  // The first of these that is not empty wins, so a section with `content` never shows its
  // paragraphs here.
  return content || text || body || paragraphs.map(textOfParagraph).join('\n\n');
}

/**
 * The order of the steps matters. Sections are copied before folding changes them, repeated titles
 * go before a part label is looked for at the top, and the title page comes last, because it needs
 * to know which sections are left empty.
 */
export function buildReaderSections(book?: ReaderBook | SourceSection[] | null): ReaderSection[] {
  const given = Array.isArray(book) ? book : (book?.sections ?? book?.pages ?? book?.chapters);
  if (!book || !Array.isArray(given)) return [];
  // Advertisements are dropped before anything is counted, so they take up no index in the list.
  const sections = given.filter((section) => section && section.type !== 'ad').map(copySection);
  const folded = foldMinorSections(sections);
  for (const section of folded) section.paragraphs = withoutOwnTitle(section);
  const list = folded.flatMap(splitPartLabel).flatMap(splitSermons);
  return withTitlePage(list, Array.isArray(book) ? {} : (book.meta ?? book));
}

function copySection(section: SourceSection): ReaderSection {
  // map makes a new array, so foldInto can push to it without changing the given section. Only a
  // section with no paragraphs array is split from its text; an empty array stays empty.
  const paragraphs = section.paragraphs?.map(toParagraph) ?? splitText(sectionText(section));
  return { ...section, title: section.title ?? '', paragraphs };
}

function toParagraph(given: SourceParagraph): ReaderParagraph {
  if (typeof given === 'string') return { text: given };
  // A paragraph that has text is passed on as the same object, shared with the source, so later
  // steps copy it before they change it.
  return given?.text ? (given as ReaderParagraph) : { ...given, text: textOfParagraph(given) };
}

function splitText(text: string): ReaderParagraph[] {
  // Blank lines part the paragraphs. The page is read from the piece as it was, since the text
  // loses its markers.
  return text
    .split(/\n\s*\n/)
    .filter((piece) => piece.trim())
    .map((piece) => ({ text: piece.replace(PAGE_MARKER, ''), page: firstPageMarker(piece) }));
}

/** Numbered points become sub-headers of the chapter before them, once there has been one. */
function foldMinorSections(sections: ReaderSection[]): ReaderSection[] {
  const list: ReaderSection[] = [];
  let hasSeenChapter = false;
  for (const section of sections) {
    const isNumbered = isNumberedTitle(section.title);
    // Level 1 keeps a section from being folded, even when its title is numbered or a book name.
    const isMinor = section.level !== 1 && (isNumbered || isBookNameTitle(section.title));
    // Numbered and minor sections leave the flag as it is. Front matter clears it, so numbered
    // sections after it are chapters again.
    if (!isNumbered && !isMinor) hasSeenChapter = !isFrontMatterTitle(section.title);
    const previous = list.at(-1);
    // A numbered section becomes a chapter as long as none has been seen. A book name with nothing
    // before it has nowhere to fold and is pushed as it is.
    if (isNumbered && !hasSeenChapter) list.push({ ...section, _isChapter: true });
    else if (isMinor && previous) foldInto(previous, section);
    else list.push(section);
  }
  return list;
}

function foldInto(chapter: ReaderSection, section: ReaderSection): void {
  // The title becomes a paragraph of the chapter, so the section's own repeat of it is left out
  // below.
  chapter.paragraphs.push({ text: section.title, _isSubHeader: true });
  for (const paragraph of withoutOwnTitle(section)) chapter.paragraphs.push(paragraph);
  // sectionText prefers `content` to paragraphs, so without this the folded text would be missing
  // from it. A chapter without content needs nothing.
  if (chapter.content) chapter.content += `\n\n${sectionText(section)}`;
}

/** The text may repeat the title without its "Chapter IV." */
function withoutOwnTitle({ title, paragraphs }: ReaderSection): ReaderParagraph[] {
  const [first] = paragraphs;
  // A first paragraph with notes stays even if it repeats the title, since its notes would go with
  // it.
  if (!first || first.notes?.length || first.text.length > 2 * title.length) return paragraphs;
  const [whole, repeated] = [title, first.text].map(withoutEndMarks) as [string, string];
  // For "Chapter V. Of the Covenants" the text "Of the Covenants." goes, but "Covenants" is under
  // half the title and stays. A text of nothing but marks is empty here and never counts as a
  // repeat.
  const repeatsTitle = repeated.length > whole.length / 2 && whole.endsWith(repeated);
  return repeatsTitle ? withoutFirst(paragraphs, 1) : paragraphs;
}

const withoutEndMarks = (text: string) => normalizeText(text).replace(/[^\p{L}\p{N}]+$/u, '');

/** The next paragraph stands for those that go, so that a link to one of them still arrives. */
function withoutFirst(paragraphs: ReaderParagraph[], count: number): ReaderParagraph[] {
  const [next, ...rest] = paragraphs.slice(count);
  // With no paragraph left there is none to carry the numbers, and they are dropped.
  if (!next) return [];
  // Numbers are gathered in reading order: those a dropped paragraph already stood for, then its
  // own. If 0 is dropped before 1, paragraph 1 gets pnLead [0].
  const gone = paragraphs.slice(0, count).flatMap(({ pnLead = [], pn }) => pnLead.concat(pn ?? []));
  return [gone.length > 0 ? { ...next, pnLead: gone.concat(next.pnLead ?? []) } : next, ...rest];
}

/** A section that opens with "PART III." and a title becomes a divider and a section. */
function splitPartLabel(section: ReaderSection): ReaderSection[] {
  const { id = '', number, startPage, paragraphs } = section;
  // A proofread section has its true title already.
  if (paragraphs[0]?.proofread) return [section];
  const [label = '', title = ''] = paragraphs.slice(0, 2).map(({ text }) => text.trim());
  // Heading marks, small letters and a missing full stop are all allowed, so "## Part ii" gives
  // "ii". "Part 2" is no label.
  const numeral = /^(?:#{1,3} )?PART\s+([IVXLCDM]+)\.?$/i.exec(label)?.[1];
  // A second line of 250 characters or more is taken for prose, and the section stays whole.
  if (!numeral || !title || title.length >= 250) return [section];
  const divider = { id: `${id}__part_label`, title: `PART ${numeral.toUpperCase()}.` };
  // The divider takes the number and start page but no paragraphs. Both lines leave the section,
  // and links to them go to the third paragraph.
  return [
    { ...divider, number, startPage, type: 'part', paragraphs: [], _isDivider: true },
    { ...section, title: plainParagraphText(title), paragraphs: withoutFirst(paragraphs, 2) },
  ];
}

/** A long run of sermons that are told apart only by lines such as "No. 12". */
function splitSermons(section: ReaderSection): ReaderSection[] {
  const { id = '', number = '', startPage, paragraphs } = section;
  // Both limits must be passed, more than 200 paragraphs and at least five number lines, so that a
  // short list of numbers does not cut up a chapter.
  if (paragraphs.length <= 200) return [section];
  const starts = paragraphs.flatMap(({ text }, i) =>
    /^\s*No\.?\s*\d+\.?\s*$/.test(text) ? i : [],
  );
  if (starts.length < 5) return [section];

  const sermons = starts.map((start, i) => {
    // For the last sermon the next start is undefined, and slice runs to the end.
    const own = paragraphs.slice(start, starts[i + 1]);
    // The heading is looked for in the three lines after the number. Without one the sermon takes
    // the section's title.
    const heading = own.slice(1, 4).find(({ text }) => isSermonTitle(text.trim()));
    const title = heading?.text.trim() || section.title || 'Sermon';
    // Sermons count from 1: the second one of section 4 has the number "4.2".
    const names = { id: `${id}__sermon_${i + 1}`, number: `${number}.${i + 1}`, title };
    return { ...names, startPage, paragraphs: own };
  });
  const before = paragraphs.slice(0, starts[0]);
  // What stands before the first number line keeps the section's own id and title; if there is
  // nothing, no empty section is left.
  return before.length > 0 ? [{ ...section, paragraphs: before }, ...sermons] : sermons;
}

function isSermonTitle(text: string): boolean {
  // At least six capitals are needed, so "ON GRACE", with seven, is a title and "NO. 12" is not.
  return text.length <= 90 && text === text.toUpperCase() && /(?:[A-Z][^A-Z]*){6}/.test(text);
}

/** Leading sections that hold nothing but their titles are the lines of a title page. */
function withTitlePage(sections: ReaderSection[], meta: ReaderBookMeta): ReaderSection[] {
  const firstReal = sections.findIndex((section) => !isEmpty(section));
  // When no section has text, all of them go into the title page.
  const empty = firstReal < 0 ? sections : sections.slice(0, firstReal);
  // A title or author in the meta makes one empty section enough; otherwise it takes two. With
  // none the list is returned as it is.
  if (empty.length < (meta.title || meta.author ? 1 : 2)) return sections;
  const titlePage = {
    id: TITLE_PAGE_ID,
    number: 0,
    title: 'TITLE PAGE',
    startPage: empty[0]?.startPage || '1',
    paragraphs: titlePageLines(meta, empty),
  };
  return [titlePage, ...sections.slice(empty.length)];
}

function isEmpty({ title, paragraphs }: ReaderSection): boolean {
  const text = normalizeText(paragraphs.map((paragraph) => paragraph.text).join(' '));
  // A text equal to the title counts as empty only under 100 characters; a longer one is kept as
  // text.
  return !text || (text.length < 100 && text === normalizeText(title));
}

function titlePageLines(meta: ReaderBookMeta, empty: ReaderSection[]): ReaderParagraph[] {
  const { title, author, publisher, publicationDate, description } = meta;
  // The year may be a number; as a string it can be compared with publicationDate below, so that
  // the same year is not shown twice.
  const year = String(meta.year ?? '').trim();
  const fragments = empty
    .map((section) => section.title.trim())
    .filter((text) => text && text.toLowerCase() !== 'introduction');
  // The order here is the order on the page. A missing value is undefined, false or empty and is
  // dropped at the end.
  const lines: [string | false | undefined, ReaderParagraph['titleMark']?][] = [
    [title, 'title'],
    [author && `by ${author}`, 'author'],
    [year && `Published ${year}`, 'year'],
    [publisher, 'publisher'],
    [meta.publicationPlace || meta.place || meta.city, 'place'],
    [publicationDate !== year && publicationDate, 'publicationDate'],
    [fragments.join(' '), 'fragment'],
    [description !== title && description],
  ];
  return lines.flatMap(([text, titleMark]) => (text ? { text, titleMark } : []));
}
