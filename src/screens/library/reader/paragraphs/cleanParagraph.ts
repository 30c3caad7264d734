/** Takes out of a paragraph what belongs to the printed page and not to the text. */
import {
  COMMENTARY_NOTE_REF,
  CONTENTS_FOOTNOTE_LINE,
  CONTENTS_LEADER_LINE,
  CONTENTS_OPENING,
  CONTENTS_TITLE_LINE,
  FOOTNOTE_TOKEN,
  FRONT_MATTER_LINES,
  PAGE_MARKER,
  SITE_ADDRESS,
} from '@core/books/text/patterns';
import type { ReaderSection } from '@core/books/types';
import { oneLine } from '@core/text/oneLine';
import { withoutMarkup } from './bookMarkup';

const CONTENTS_LINES = [
  CONTENTS_LEADER_LINE,
  CONTENTS_FOOTNOTE_LINE,
  CONTENTS_TITLE_LINE,
  CONTENTS_OPENING,
  /^[\s(]*click\s*(?:here\s*)?for\s*table\s*of\s*contents[\s)]*$/i,
];
const HEAD_WITH_PAGE = /^[A-Z][A-Z\s']*\d{1,4}\s*$/;
const PAGE_AFTER_SENTENCE = /(?<=[.!?:;"”]) +\d{1,4}$/;

/** Whether a line is one that a book repeats at the top of its pages. */
export type RunningLineTest = (line: string) => boolean;

/** Null for a paragraph that is not shown. */
export function cleanParagraph(text: string, isRunningLine?: RunningLineTest): string | null {
  // The trim in withoutTokens brings a scanned page number to the very end, where
  // PAGE_AFTER_SENTENCE can find it: "He rose. 214" becomes "He rose."
  const trimmed = withoutTokens(text.replace(PAGE_MARKER, ''));
  const words = withoutMarkup(trimmed);
  // Tested without markup, so that emphasis around a line does not hide it from the patterns.
  if (isFrontMatter(words) || isRunningLine?.(words)) return null;
  const rest = trimmed.replace(PAGE_AFTER_SENTENCE, '').replace(COMMENTARY_NOTE_REF, '');
  return withoutTokens(rest).replace(/ {2,}/g, ' ') || null;
}

function withoutTokens(text: string): string {
  // An address becomes a space so that the words beside it do not run together; a footnote token
  // goes without one.
  return text.replace(SITE_ADDRESS, ' ').replace(FOOTNOTE_TOKEN, '').trim();
}

function isFrontMatter(text: string): boolean {
  if (text.length <= 300 && FRONT_MATTER_LINES.some((line) => line.test(text))) return true;
  if (CONTENTS_LINES.some((line) => line.test(text))) return true;
  const stops = text.split('.').length - 1;
  // Catches a contents line by its dot leaders: 24 dots and five letters pass both tests, while
  // long prose with 25 stops has far more letters and is kept.
  return stops > 20 && stops > text.replace(/\P{L}+/gu, '').length;
}

export function runningLineTest(
  bookTitle: string,
  sections: readonly ReaderSection[],
): RunningLineTest {
  const title = runningTitle(bookTitle);
  const repeated = repeatedLines(sections);
  return (line) =>
    line.length <= 400 &&
    (Boolean(title?.test(line)) ||
      repeated.has(oneLine(line).toLowerCase()) ||
      (line.length < 60 && HEAD_WITH_PAGE.test(line)));
}

function runningTitle(bookTitle: string): RegExp | null {
  const letters = bookTitle.toUpperCase().replace(/[^A-Z\s]/g, '');
  const words = letters.match(/[A-Z]{3,}/g) ?? [];
  if (words.length < 2) return null;
  // "Morning Thoughts" gives a pattern that fits "MORNING THOUGHTS 12" and also "MORNINGTHOUGHTS",
  // as spaces between the words are optional. The words hold only A to Z, so nothing in them needs
  // escaping.
  return new RegExp(String.raw`^${words.slice(0, 4).join('\\s*')}\s*\d{0,4}$`, 'i');
}

function repeatedLines(sections: readonly ReaderSection[]): Set<string> {
  const counts = new Map<string, number>();
  for (const { paragraphs } of sections) {
    for (const { text, proofread } of paragraphs) {
      if (proofread || text.length > 400) continue;
      const line = oneLine(text.replace(PAGE_MARKER, ''));
      if (/^[^.!?]{2,59}.$/.test(line)) counts.set(line, (counts.get(line) ?? 0) + 1);
    }
  }
  // Case is folded after counting, so a line needs four copies in one spelling to qualify, and
  // then matches in any case.
  return new Set([...counts].flatMap(([line, count]) => (count >= 4 ? line.toLowerCase() : [])));
}
