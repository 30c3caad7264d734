import { oneLine } from '@core/text/oneLine';

const TAG = /<[^>]*>/g;
const LINE_END = /<br\b[^>]*>|<\/(?:p|div|li|tr|h[1-6])\s*>/gi;
const CELL_END = /<\/t[dh]\s*>/gi;
const ENTITIES: Record<string, string> = {
  '&nbsp;': ' ',
  '&amp;': '&',
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&#39;': "'",
};

/** On one line and at most so long, with "…" where it was cut. */
export function clip(text: string, length: number): string {
  // The beginning of a long text is mostly enough.
  const start = oneLine(text.slice(0, 1.25 * length));
  const line = start.length > length ? start : oneLine(text);
  return line.length > length ? `${line.slice(0, length - 1)}…` : line;
}

/** A block of rich text with its lines kept. */
export function htmlToText(html: string): string {
  return readEntities(html.replace(LINE_END, '\n').replace(CELL_END, ' ').replace(TAG, ''))
    .replace(/[ \t]+/g, ' ')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}

/** Rich text on one line, with a space between its elements. */
export function htmlToLine(html: string): string {
  return oneLine(readEntities(html.replace(TAG, ' ')));
}

function readEntities(text: string): string {
  return text.replace(/&#?\w+;/g, (entity) => ENTITIES[entity] ?? entity);
}

/** Joins the parts that are there. */
export function joinKnown(separator: string, ...parts: unknown[]): string {
  return parts.filter(Boolean).join(separator);
}
