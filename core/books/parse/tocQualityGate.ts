/** Some scans declare contents that are none: page numbers, running heads, a section a page. */

import { MONTH_NAMES } from '../../calendar';
import { oneLine } from '../../text/oneLine';
import { BOOK_WORDS } from '../names';
import type { BookSection } from '../types';
import { shareInOrder } from './cuts';

const MONTHS = MONTH_NAMES.map((month) => month.slice(0, 3)).join('|');
const NUMBERED_THINGS =
  'CHAPTER|LESSON|SPEECH|SECTION|PART|BOOK|VOLUME|NO|NUMBER|ACT|PSALM|QUESTION|ARTICLE|RULE|' +
  'SERMON|DISCOURSE|LECTURE|EPISTLE';

/** Titles whose last number is not a page. */
const NOT_A_PAGE = [
  /\d\s*:\s*\d+(?:\s*[-–—,;]\s*(?:\d+:)?\d+)*$/,
  /\b\d{1,3}\s+(?:to|[-–])\s+\d{1,3}$/i,
  // "Matt. iii. 13-17", and a year such as "A.D. 324"
  /\b[ivxlc]+[.,]\s*\d+(?:\s*[-–—,;]\s*\d+)*$/i,
  /\b(?:A\.\s?D|B\.\s?C)\.?\s*\d+(?:\s*[-–—]\s*\d+)?$/,
  /\d{4}-\d\d-\d\d$/,
  new RegExp(String.raw`\b(?:${MONTHS})[a-z]*\.?\s+\d{1,2}$`, 'i'),
  new RegExp(String.raw`\b(?:${NUMBERED_THINGS})\.?\s+\d{1,3}$`, 'i'),
  new RegExp(String.raw`\b(?:${BOOK_WORDS.join('|')})\s+\d{1,3}$`, 'i'),
  /^Acts [IVXLCDM]+: \d[\d,\s-]*$/,
  /\b(?:ISSUE|VOL\.?|NO\.?)\s*[IVXLC\d]/i,
];

/** More sections than this are believed only of an index, a periodical or a very long book. */
export const MANY_SECTIONS = 400;
/**
 * An average over all sections, so a few thin ones do no harm.
 */
const FEWEST_PARAGRAPHS_PER_SECTION = 60;

interface GateOptions {
  dryRun?: boolean;
  /**
   * Turns off the test for thin sections; the other tests still apply.
   */
  densityUnknown?: boolean;
  paraTotal?: number | null;
  log?: (line: string) => void;
}

/** Collapses an implausible list, in place, into one section. A dry run only says that it would. */
export function tocQualityGate(sections: BookSection[], options: GateOptions = {}): boolean {
  const { length } = sections;
  const isProofread = sections.some(({ paragraphs }) => paragraphs.some((it) => it.proofread));
  // One proofread paragraph is enough to keep the whole list as it stands.
  if (length <= 1 || isProofread) return false;
  const titles = sections.map(({ title }) => (title ?? '').trim());
  // More than 40 titles nearly all in alphabetical order are taken for an index, whose short
  // entries are not fragments and whose sections may be thin.
  const isAlphabetical = length > 40 && shareInOrder(titles.map((t) => t.toLowerCase())) > 0.85;
  const duplicates = countDuplicates(sections);
  const pageNumbered = titles.filter(endsInPageNumber).length;
  const fragments = isAlphabetical ? 0 : titles.filter(isFragment).length;

  // Each limit must be passed, not just reached. With 10 titles it is 2; with 100 it is 15 for
  // duplicates and 20 for page numbers or fragments, of which the larger count is used and not the
  // sum.
  const fails =
    duplicates > Math.max(2, 0.15 * length) ||
    Math.max(pageNumbered, fragments) > Math.max(2, 0.2 * length) ||
    (!isAlphabetical && isOneSectionAPage(sections, options));
  if (!fails || options.dryRun) return fails;

  const counts = `${duplicates} duplicate, ${pageNumbered} page-numbered, ${fragments} fragments`;
  options.log?.(
    `Patch 53: TOC failed quality gate (${length} sections, ${counts}) — collapsing to one section`,
  );
  const [first = ''] = titles;
  // The paragraphs are gathered before `splice` removes anything, since arguments are evaluated
  // first, so none is lost.
  sections.splice(0, length, {
    number: 1,
    title: first.length > 5 ? first : 'Full Text',
    type: 'chapter',
    level: 2,
    paragraphs: sections.flatMap(({ paragraphs }) => paragraphs),
  });
  // The list is now a single section and no longer fails; only a dry run returns true.
  return false;
}

function isIssue({ level, type, title }: BookSection): boolean {
  return level === 1 && type === 'part' && /^Number \d+ — /.test(title);
}

export function isPeriodical(sections: BookSection[]): boolean {
  return sections.filter(isIssue).length >= 10;
}

/** A periodical has the same departments in every issue. */
function countDuplicates(sections: BookSection[]): number {
  const countsByIssue = isPeriodical(sections);
  const seen = new Set<string>();
  let duplicates = 0;
  for (const section of sections) {
    const title = oneLine(section.title ?? '').toLowerCase();
    // A new issue clears the titles seen, so a department repeated in the next issue is no
    // duplicate, but one repeated within the same issue is.
    if (countsByIssue && isIssue(section)) seen.clear();
    else if (seen.has(title)) duplicates += 1;
    else seen.add(title);
  }
  return duplicates;
}

function endsInPageNumber(title: string): boolean {
  // Takes a closing number of one to three digits: "Sermon, p. 12" counts, "Letters of 1850" does
  // not.
  return /(?<!\d)\d{1,3}$/.test(title) && !NOT_A_PAGE.some((form) => form.test(title));
}

function isFragment(title: string): boolean {
  // A single Latin, Greek or Hebrew letter and a Roman numeral such as "XIV." are proper short
  // titles. An empty title counts as a fragment.
  return title.length < 6 && !/^(?:[a-z\u0370-\u03ff\u0590-\u05ff]|[ivxlcdm]+\.?)$/i.test(title);
}

function isOneSectionAPage(sections: BookSection[], options: GateOptions): boolean {
  if (sections.length <= MANY_SECTIONS || options.densityUnknown || isPeriodical(sections)) {
    return false;
  }
  // 401 sections with 20050 paragraphs average 50 and fail; with 24060 they average 60 and pass.
  const total = options.paraTotal ?? sections.reduce((n, s) => n + s.paragraphs.length, 0);
  return total / sections.length < FEWEST_PARAGRAPHS_PER_SECTION;
}
