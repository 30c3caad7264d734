/*
 * Works out from titles which issue of a journal a piece stands in, and strips such details from
 * the journal's name. periodicalIssue hands the book's title and then the section to readIssue,
 * which matches the number and volume itself and leaves the date to dateOf. The shared patterns
 * lack the g flag, so test and exec carry no position from one call to the next.
 */
import { parseRomanNumeral } from '../bible/references/romanNumerals';
import { MONTH_NAMES } from '../calendar';
import { longDate, writeDate } from './dates';
import type { CitedBook, CitedSection, PeriodicalIssue } from './types';

const NUMBER = String.raw`(\d+|[ivxlc]+)\b`;
const VOLUME = String.raw`\bvol(?:ume\s+|\.\s*|\s+)${NUMBER}`;
const ISSUE_NUMBER = String.raw`\b(?:number\s+|no\.\s*|no\s+)${NUMBER}`;
const ISO_DATE = /\b\d{4}-\d\d-\d\d\b/;
const WRITTEN_DATE = new RegExp(
  String.raw`\b(${MONTH_NAMES.join('|')})(?:\s+(\d{1,2}),?|[.,])?\s+(\d{4})\b`,
  'i',
);
/** "May, 1835" */
const MONTH_OF_YEAR = new RegExp(String.raw`^(?:${MONTH_NAMES.join('|')}),?\s+\d{4}$`, 'i');
const VOLUME_OR_YEAR_TO_END = new RegExp(String.raw`,?\s*\(?(?:${VOLUME}|\b\d{4}s?\b).*$`, 'i');

/** The journal's name, without its volume, year or issue. */
export function periodicalTitle({ title }: CitedBook): string {
  // "The Sword, vol. 3, 1867" gives "The Sword". A title that is nothing but a year would be
  // emptied, so it is kept whole.
  return title?.replace(VOLUME_OR_YEAR_TO_END, '').trim() || (title ?? '');
}

export function isIssueLabel(title: string): boolean {
  const label = /^(?:vol\.|no\.|number\s*\d|\w+\s+\d{1,2},?\s+\d{4})/i;
  return [label, MONTH_OF_YEAR, ISO_DATE].some((pattern) => pattern.test(title));
}

/** Read from the section's title; a file that is one issue names it in its own title. */
export function periodicalIssue(
  section: CitedSection | null | undefined,
  book: CitedBook,
): PeriodicalIssue | null {
  // Only the title is passed, so a date can come from nothing else in the book's record. If it
  // names an issue, the section is not consulted.
  const ofBook = readIssue({ title: book.title }, book);
  return ofBook ?? readIssue(section ?? {}, book);
}

function readIssue(section: CitedSection, book: CitedBook): PeriodicalIssue | null {
  const title = section.title ?? '';
  const numberAfter = (label: string) => romanOrNumber(new RegExp(label, 'i').exec(title)?.[1]);
  const no = numberAfter(ISSUE_NUMBER);
  const date = dateOf(section);
  // A volume alone makes no issue: without a number or a date the result is null. A volume missing
  // from the title is taken from the book.
  return no || date ? { vol: numberAfter(VOLUME) ?? book.volume ?? null, no, date } : null;
}

function romanOrNumber(text: string | undefined): number | null {
  if (!text) return null;
  return /^\d+$/.test(text) ? Number(text) : parseRomanNumeral(text);
}

function dateOf({ title, year, month, day }: CitedSection): string | null {
  const iso = ISO_DATE.exec(title ?? '');
  if (iso) return longDate(iso[0]);
  const [, name = '', writtenDay, writtenYear] = WRITTEN_DATE.exec(title ?? '') ?? [];
  // Without a date in the title, the section's own fields serve if they have both year and month;
  // the day may be absent.
  if (!writtenYear) return year && month ? writeDate(year, month, day) : null;
  const index = MONTH_NAMES.findIndex((it) => it.toLowerCase() === name.toLowerCase());
  // The index counts from 0 and writeDate from 1. In "May, 1835" the day is missing and becomes
  // NaN, which writeDate treats as no day: "May 1835".
  return writeDate(writtenYear, index + 1, Number(writtenDay));
}
