/** What a book file says before its first section: facts about the book, and its contents. */
import type { Steps } from '../../steps';
import type { BookMeta, BookSection, TocEntry } from '../types';
import { type Attributes, elementText, leadingInteger, parseXmlAttributes } from './xmlText';

/** The look-ahead tells it from `<sectionCount>`, also in a text that is cut short. */
export const SECTION_START = /<section(?=\W)/;

const ENTRIES_IN_A_STEP = 256;

/** All of a file that has no sections. */
export function headOf(text: string): string {
  const end = text.search(SECTION_START);
  return end < 0 ? text : text.slice(0, end);
}

export function parseBookMeta(text: string): BookMeta {
  const head = headOf(text);
  const value = (name: string) => elementText(head, name);
  return {
    title: value('title') || 'Unknown Title',
    author: value('author') || 'Unknown Author',
    year: leadingInteger(value('year')) || null,
    category: value('category') || 'Theology',
    description: value('description') || '',
    scriptureCount: leadingInteger(value('scriptureCount')) ?? 0,
    greekCount: leadingInteger(value('greekCount')) ?? 0,
    sectionCount: leadingInteger(value('sectionCount')) ?? 0,
    enhanced: value('enhanced') || null,
    enhancedDate: value('enhancedDate') || null,
  };
}

export function readTocEntryAttrs(head: string): Attributes[] {
  return [...eachTocEntry(head)];
}

function* eachTocEntry(head: string): Generator<Attributes> {
  for (const [, text = ''] of head.matchAll(/<entry\s([^>]*?)\/>/g)) yield parseXmlAttributes(text);
}

/** Of a section with a year of its own, which may be unknown. */
export function yearIn({ year }: Attributes): { year?: number | null } {
  return year === undefined ? {} : { year: leadingInteger(year) || null };
}

/** From the attributes of an entry or a section, with its position counted from 0. */
export function tocEntryFrom(attributes: Attributes, index: number): TocEntry {
  const { number, title, type, level, author } = attributes;
  return {
    number: leadingInteger(number) || index + 1,
    title: title || `Section ${index + 1}`,
    type: type || 'chapter',
    level: leadingInteger(level) || 2,
    ...(author !== undefined && { author }),
    ...yearIn(attributes),
  };
}

export function tocEntryOf({ number, title, type, level }: BookSection): TocEntry {
  return { number, title, type, level };
}

/** In steps, for an encyclopedia lists thousands of articles. */
export function* parseTableOfContents(text: string): Steps<TocEntry[]> {
  const head = headOf(text);
  const entries: TocEntry[] = [];
  for (const attributes of eachTocEntry(head)) {
    entries.push(tocEntryFrom(attributes, entries.length));
    if (entries.length % ENTRIES_IN_A_STEP === 0) yield;
  }
  if (entries.length > 0) return entries;
  const chapters = head.matchAll(/<chapter\s+number="(\d+)"[^>]*>.*?<title>(.*?)<\/title>/gs);
  return [...chapters].map(([, number, title], index) =>
    tocEntryFrom({ number, title: title?.trim() }, index),
  );
}

const LEVELS = [
  { level: 1, type: 'part', title: /^(?:PART|BOOK)\s+(?:[IVXLCDM]+\b|\d)/i },
  {
    level: 2,
    type: 'chapter',
    title: /^(?:CHAPTER|LESSON|SERMON|DISCOURSE)\s+(?:[IVXLCDM]+\b|\d)/i,
  },
  { level: 3, type: 'section', title: /^(?:SECTION|ARTICLE|RULE)\s+(?:[IVXLCDM]+\b|\d)/i },
];

/** Gives a flat list its levels, in place, by the first word of each title. */
export function assignTocLevels(entries: TocEntry[]): TocEntry[] {
  if (entries.length <= 3 || entries.some(({ level }) => level !== 2)) return entries;
  for (const entry of entries) {
    const kind = LEVELS.find(({ title }) => title.test(entry.title));
    if (kind) Object.assign(entry, { level: kind.level, type: kind.type });
  }
  return entries;
}
