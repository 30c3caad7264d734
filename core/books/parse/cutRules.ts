/** Four of the ways to cut a volume. Each gives null where it does not apply. */
import { toRomanNumeral } from '../../bible/references/romanNumerals';
import { MONTH_NAMES } from '../../calendar';
import type { Steps } from '../../steps';
import { capitalize } from '../../text/capitalize';
import { escapeRegExp } from '../../text/escapeRegExp';
import { oneLine } from '../../text/oneLine';
import type { BookParagraph, BookSection } from '../types';
import { type Cut, sectionsAt, shareInOrder, type Volume } from './cuts';

/**
 * Each `yield` is a point where the caller can pause the work; the result comes with the return.
 */
type Cutting = Steps<BookSection[] | null>;

const VERSE_MARKER = /^(\d[\d,\s-]*)\.\s+\S/;
const NUMBERED_BOOK = /^\d+\s+[A-Z][a-z]+\./;

/** A commentary on Acts whose paragraphs begin with their verses: "2-4. And when…". */
export function* cutAtVerseMarkers({ title, blocks, entryTitles }: Volume): Cutting {
  if (blocks.length <= 40 || !entryTitles.some((entry) => /^Acts\s+[IVXLC]+:/i.test(entry))) {
    return null;
  }
  const cuts: Cut[] = [];
  let [chapter, lastVerse] = [1, 0];
  for (const [index, { text }] of blocks.entries()) {
    const verses = VERSE_MARKER.exec(text)?.[1];
    if (!verses || NUMBERED_BOOK.test(text)) continue;
    const verse = Number.parseInt(verses, 10);
    // The chapter is not written in the text, so it is counted: a verse that falls back by more
    // than two opens the next one. After 14, verse 12 stays in the chapter and 11 begins a new
    // one.
    if (verse < lastVerse - 2) chapter += 1;
    lastVerse = verse;
    cuts.push({ index, title: `Acts ${toRomanNumeral(chapter)}: ${verses.trim()}` });
    yield;
  }
  if (cuts.length < 20) return null;
  // Whatever precedes the first verse becomes a section of level 1, above the verses at the
  // default level 2.
  return sectionsAt(blocks, cuts, { title: title || 'Introduction', level: 1 });
}

const MOST_FRONT_MATTER_BLOCKS = 6;

/** An index or a dictionary: one section for each letter. */
export function* cutAtLetters({ blocks, entryTitles, log }: Volume): Cutting {
  const titles = entryTitles.map((title) => title.toUpperCase());
  // Titles have to be many and more than 70 percent in alphabetical order, and below, more than 60
  // percent must have three words at most. Ordinary chapter titles seldom meet all of this.
  if (blocks.length <= 20 || titles.length < 60 || shareInOrder(titles) <= 0.7) return null;
  const shortTitles = titles.filter((title) => title.split(/\s+/).length <= 3);
  if (shortTitles.length <= 0.6 * titles.length) return null;

  // The first Latin letter of each block, found once because the search for each letter goes over
  // the blocks again.
  const initials = blocks.map(({ text }) => /[a-z]/i.exec(text)?.[0].toUpperCase());
  const letters = new Set(titles.flatMap((title) => /^[A-Z]/.exec(title) ?? []).sort());
  const cuts: Cut[] = [];
  for (const letter of letters) {
    // Each letter is sought only behind the cut of the one before, which keeps the cuts ascending.
    // A letter that is not found is skipped and moves nothing.
    const after = cuts.at(-1)?.index ?? -1;
    const index = blocks.findIndex(
      (block, i) => i > after && initials[i] === letter && !isReferenceList(block),
    );
    if (index >= 0) cuts.push({ index, title: letter });
    yield;
  }
  const [first] = cuts;
  if (!first || cuts.length < 8) return null;
  // With the first letter at block 6, blocks 0–5 become front matter. At block 7 or later the
  // first section is stretched back to the start instead, by changing the cut in place.
  if (first.index > MOST_FRONT_MATTER_BLOCKS) first.index = 0;
  log(`alphabetical index: ${cuts.length} letters`);
  return sectionsAt(blocks, cuts, { title: 'Front Matter' });
}

/**
 * Judged by the first 40 words: at least 12 of them, and more than half in the form "3:16" or
 * "3:16-18;". Of 12 words, 7 are needed.
 */
function isReferenceList({ text }: BookParagraph): boolean {
  const words = text.split(/\s+/, 40);
  const references = words.filter((word) => /^\d+:\d+(?:-\d+)?[,;.]?$/.test(word));
  return words.length >= 12 && references.length > words.length / 2;
}

const MONTHS = MONTH_NAMES.join('|').toUpperCase();
const ISSUE = /\bVOL(?:UME)?\s*\.?\s*(\d+|[IVXL]+)\s*[.,]?\s*(?:NO|NUMBER)\s*\.?\s*(\d+)/i;
const ISSUE_DATE = new RegExp(String.raw`(${MONTHS})\s+(\d{1,2})\s*,?\s*(\d{4})`, 'i');
/**
 * A place in capitals, perhaps a weekday, then the date, as in "LONDON, MONDAY, JANUARY 5, 1880".
 * Only month, day and year are captured, in the same order as in `ISSUE_DATE`, because
 * `formatDate` reads both.
 */
const DATE_LINE = new RegExp(
  String.raw`^(?:VOL(?:UME)?\.?\s*(?:\d+|[IVXLC]+)\.?\s*)?[A-Z][A-Z.\s,']{2,44},\s*` +
    String.raw`(?:(?:MON|TUES|WEDNES|THURS|FRI|SATUR|SUN)DAY)?,?\s*` +
    String.raw`(${MONTHS}),?\s*(\d{1,2})?,?\s*(\d{4})`,
);

/** A bound periodical: one section for each issue. */
export function* cutAtMastheads({ blocks, log }: Volume): Cutting {
  if (blocks.length <= 200) return null;
  const issues = new Map<string, Cut>();
  for (const [index, { text }] of blocks.entries()) {
    const issue = readMasthead(text);
    // Only the first block with a given key cuts, so a masthead repeated as a running head starts
    // no new section. The map keeps the order of insertion, hence the cuts ascend.
    if (issue && !issues.has(issue.key)) issues.set(issue.key, { index, title: issue.title });
    yield;
  }
  if (issues.size < 5) return null;
  const sections = sectionsAt(blocks, [...issues.values()], { title: 'Front Matter' });
  log(`periodical segmentation: ${sections.length} issues from mastheads`);
  return sections;
}

/**
 * Volume and number decide before the date, and the date stays out of their key, so repeats with
 * and without it count as one issue.
 */
function readMasthead(text: string): { key: string; title: string } | null {
  const [, volume, number] = ISSUE.exec(text.slice(0, 120)) ?? [];
  if (volume) {
    const date = ISSUE_DATE.exec(text.slice(0, 200));
    const title = `Vol. ${volume}, No. ${number}${date ? ` — ${formatDate(date)}` : ''}`;
    return { key: `vn:${volume}/${number}`, title };
  }
  const date = DATE_LINE.exec(text.slice(0, 120));
  return date && { key: `d:${date.slice(1).join('/')}`, title: formatDate(date) };
}

function formatDate([, month = '', day, year]: RegExpExecArray): string {
  const name = capitalize(month.toLowerCase());
  // The number drops a leading zero: "05" is shown as 5.
  return day ? `${name} ${Number(day)}, ${year}` : `${name} ${year}`;
}

/** Looks for the headings of the declared contents in the text, in their order. */
export function* cutAtDeclaredHeadings({ title, blocks, entryTitles, log }: Volume): Cutting {
  // Very short headings are left out, since the search below accepts a match anywhere in a block.
  const headings = entryTitles
    .filter((heading) => heading.length >= 6)
    .map((heading) => ({ heading, key: oneLine(heading).toUpperCase() }));
  if (blocks.length <= 20 || headings.length < 2) return null;

  // An eighth of the headings, but between 6 and 60: 40 headings give 6, 400 give 50. The window
  // lets a missing heading be passed over without jumping far ahead on a chance match.
  const lookAhead = Math.max(6, Math.min(60, Math.round(headings.length / 8)));
  const cutBlocks: BookParagraph[] = [];
  const cuts: Cut[] = [];
  let cursor = 0;
  for (const block of blocks) {
    yield;
    const text = oneLine(block.text).toUpperCase();
    const found = headings.slice(cursor, cursor + lookAhead).find(({ key }) => text.includes(key));
    cutBlocks.push(...(found ? splitAtHeading(block, found.heading) : [block]));
    if (!found) continue;
    // Counted in `cutBlocks`, since splitting makes it longer than `blocks`. The last block pushed
    // is the one that begins with the heading.
    cuts.push({ index: cutBlocks.length - 1, title: found.heading });
    // Headings up to the found one are not sought again, including those passed over.
    cursor = headings.indexOf(found) + 1;
  }
  if (cuts.length < 2) return null;
  const leading = title && title !== 'Content' ? title : 'Section 1';
  const sections = sectionsAt(cutBlocks, cuts, { title: leading });
  const counts = `${sections.length} sections from ${cuts.length} declared headings`;
  log(`TOC-driven segmentation: ${counts} (0 ambiguous skipped)`);
  return sections;
}

function splitAtHeading(block: BookParagraph, heading: string): BookParagraph[] {
  const firstWords = heading.split(/\s+/, 3).join(' ');
  // The match was made on text brought to one line, so the first three words may not be found as
  // they stand here. Then, as when they open the block, the first half is empty and the block
  // stays whole.
  const at = Math.max(0, block.text.search(new RegExp(escapeRegExp(firstWords), 'i')));
  const halves = [block.text.slice(0, at).trim(), block.text.slice(at).trim()];
  return halves.every(Boolean) ? halves.map((text) => ({ ...block, text })) : [block];
}
