/*
 * Turns a book's sections into the rows of a table of contents and answers questions about those
 * rows. Each section becomes an entry with a label, a shown type, a level and a divider flag;
 * entries not worth a row are then dropped, and neighbours with equal labels get their full titles
 * back. An entry's index is fixed before anything is dropped, so it still points into the book's
 * sections when the list is filtered or a row is clicked.
 */
import {
  isBookNameTitle,
  isFrontMatterTitle,
  isNumberedTitle,
  normalizeText,
  sectionText,
} from '@core/books/readerSections';
import { contentsLabel } from '@core/books/text/titles';
import type { ReaderSection, ReaderSectionIndex } from '@core/books/types';
import { escapeRegExp } from '@core/text/escapeRegExp';

export interface ContentsEntry {
  section: ReaderSection;
  label: string;
  index: ReaderSectionIndex;
  /** What it is shown as, which may not be the section's own type. */
  type: string | undefined;
  /** From 0 to 3. */
  level: number;
  /** A heading without a text of its own: it opens the next real entry. */
  isDivider: boolean;
}

const PART_TITLE =
  /^(?:(?:PART|BOOK)\s+(?:[IVXLCDM]+|\d+)\.?(?:\s|$)|Number\s+\d+\s*[-–—]\s|Issue\s+\d+)/i;

const BOOK_TITLES = [
  'ACTS OF THE APOSTLES',
  'HARMONY OF THE FOUR GOSPELS',
  'REVELATION OF (?:ST\\.? )?JOHN',
  'EPISTLE (?:TO|OF) (?:THE )?\\w+',
  'GOSPEL (?:OF|ACCORDING TO) (?:ST\\.? )?\\w+',
  'THE (?:ACTS|GOSPEL|REVELATION|EPISTLE).*',
  'VOLUME (?:[IVXLCDM]+|\\d+)',
];
/**
 * Each blank in the list matches any run of whitespace, and the whole title has to match, apart
 * from one closing full stop.
 */
const BOOK_TITLE = new RegExp(`^(?:${BOOK_TITLES.join('|').replaceAll(' ', '\\s+')})\\.?$`, 'i');

/** Lines of a title page or of a synopsis that a scan took for headings. */
const STRAY_TITLE =
  /^(?:(?:OF|FOR)\s+THE?|WITH|BY|AND|TO|FROM|DESIGNED|(?:ETC|VIZ|I\.E|E\.G)\.?|ANALYSIS|TABLE|SUMMARY|OUTLINE)$/i;

/**
 * The position of a group is its level: part and book are 0, chapter 1, section 2, subsection 3.
 * Keys are lower case, so a type is lowered before it is looked up.
 */
const LEVELS = new Map(
  [
    ['part', 'book'],
    ['chapter', 'lesson', 'sermon', 'discourse'],
    ['section', 'rule', 'article'],
    ['subsection', 'heading'],
  ].flatMap((types, level) => types.map((type) => [type, level] as const)),
);

export function buildContentsEntries(sections: readonly ReaderSection[]): ContentsEntry[] {
  // Numbers come last because withNumber compares an entry with the rows that are left beside it.
  return sections.map(toEntry).filter(isWorthARow).map(withNumber);
}

/** Two sermons on one text keep their numbers, by which alone they can be told apart. */
function withNumber(entry: ContentsEntry, at: number, entries: ContentsEntry[]): ContentsEntry {
  const isShared = [entries[at - 1], entries[at + 1]].some((it) => it?.label === entry.label);
  return isShared ? { ...entry, label: entry.section.title || entry.label } : entry;
}

function toEntry(section: ReaderSection, index: number): ContentsEntry {
  const title = section.title.trim();
  const type = shownType(section, title);
  // Counts only for a type that LEVELS does not know. A section level of 1 gives 0, a missing one
  // gives 1, and 6 is held at 3.
  const ownLevel = Math.min(Math.max((section.level ?? 2) - 1, 0), 3);
  const level = LEVELS.get(type?.toLowerCase() || 'chapter') ?? ownLevel;
  const isDivider = isOnlyHeading(section, type, index);
  return { section, label: contentsLabel(title), index, type, level, isDivider };
}

function isOnlyHeading(section: ReaderSection, type: string | undefined, index: number): boolean {
  const isPart = type === 'part' || type === 'book';
  // A paragraph of 100 characters or fewer is no body, unless it has a ui.
  const hasBody = section.paragraphs.some(({ text, ui }) => ui || text.trim().length > 100);
  // In a proofread book a short article is an article, and "The Epistle of…" may be the epistle.
  if (isProofread(section)) return isPart && !hasBody;
  // Here the title alone made it a book, and then even a long text does not keep it from being a
  // divider.
  if (type === 'book' && section.type !== 'book') return true;
  // The first section is spared, as is front matter, unless it is shown as a part or book.
  return !hasBody && (isPart || (index > 0 && !isFrontMatterTitle(section.title.trim())));
}

function isProofread({ paragraphs }: ReaderSection): boolean {
  return paragraphs.some(({ proofread }) => proofread);
}

function shownType({ type, _isChapter }: ReaderSection, title: string): string | undefined {
  // The section's own book or part wins over whatever its title looks like; the title tests below
  // run from the widest division to the narrowest.
  if (type === 'book' || type === 'part') return type;
  if (PART_TITLE.test(title)) return 'part';
  if (BOOK_TITLE.test(title)) return 'book';
  if (isNumberedTitle(title) && !_isChapter) return 'subsection';
  return isBookNameTitle(title) ? 'section' : type;
}

function isWorthARow({ section, isDivider }: ContentsEntry): boolean {
  const title = section.title.trim();
  const texts = section.paragraphs.map(({ text }) => text.trim());
  const length = texts.reduce((sum, text) => sum + text.length, 0);
  const isStray = STRAY_TITLE.test(title) || (title.endsWith(',') && length < 400);
  if (isStray && !isProofread(section)) return false;
  // With a title of 20 characters, more than 360 characters of text keep the row at once. A
  // shorter text must say something other than the title.
  if (isDivider || length > 3 * title.length + 300) return true;
  return length > 0 && normalizeText(texts.join(' ')) !== normalizeText(title);
}

export function filterEntries(
  entries: ContentsEntry[],
  filter: string,
  division?: { startSection: number; endSection: number },
): ContentsEntry[] {
  // Both ends belong to the division; without one, every index passes.
  const { startSection = 0, endSection = Infinity } = division ?? {};
  const pattern = filter.trim() && new RegExp(escapeRegExp(filter), 'i');
  const matches = (section: ReaderSection) =>
    !pattern ||
    pattern.test(section.title) ||
    pattern.test(`${section.number ?? ''}`) ||
    pattern.test(sectionText(section));
  return entries.filter(
    ({ index, section }) => startSection <= index && index <= endSection && matches(section),
  );
}

/** The section that a click on the row opens, if any. */
export function sectionToOpen(entries: ContentsEntry[], entry: ContentsEntry) {
  // Relies on entries being in book order. A real entry finds itself, a divider the next real one,
  // and a divider with nothing real after it gives undefined.
  return entries.find(({ index, isDivider }) => index >= entry.index && !isDivider)?.index;
}
