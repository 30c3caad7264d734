import { endOf, type Span } from './spans';

const MARKS = /[“”"]/g;
const OPENS_AFTER = /(?:^|[\s([—–-])$/;
/** The place that they are taken from may follow the words. */
const MOST = 0.85;

/** What a text has in double quotation marks; one that doesn't end there runs on to its end. */
export function quotedSpans(text: string): Span[] {
  const marks = [...text.matchAll(MARKS)].map(({ 0: mark, index }) => ({
    index,
    opens: mark === '“' || (mark === '"' && OPENS_AFTER.test(text.slice(0, index))),
  }));
  // Where one was forgotten, a quotation inside another can't be told from the next.
  const areNested = marks.filter(({ opens }) => opens).length * 2 === marks.length;
  const spans: Span[] = [];
  const open: number[] = [];
  for (const { index, opens } of marks) {
    if (opens && (areNested || open.length === 0)) open.push(index);
    if (opens) continue;
    const start = open.pop();
    if (start !== undefined && open.length === 0)
      spans.push({ index: start, length: index + 1 - start });
  }
  const [start] = open;
  return start === undefined ? spans : [...spans, { index: start, length: text.length - start }];
}

/** Whether the words from `start` to `end` stand in quotation marks. */
export function isQuoted(text: string, start: number, end: number): boolean {
  const quoted = quotedSpans(text).map(
    (span) => Math.min(end, endOf(span)) - Math.max(start, span.index),
  );
  return quoted.reduce((sum, length) => sum + Math.max(0, length), 0) > MOST * (end - start);
}

/** As `isQuoted`, also in single marks, which many a British book has. One within a word is an apostrophe. */
export function isInQuotation(text: string, start: number, end: number): boolean {
  const last = Math.min(end, text.length);
  const doubled = text
    .replace(/[“”"]/g, ' ')
    .replace(/(?<!\p{L})‘/gu, '“')
    .replace(/’(?!\p{L})/gu, '”');
  return [text, doubled].some((it) => isQuoted(it, start, last));
}
