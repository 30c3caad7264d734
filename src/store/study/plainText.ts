import { oneLine } from '@core/text/oneLine';

const TAG = /<[^>]*>/g;
const LINE_END = /<br\b[^>]*>|<\/(?:p|div|li|h[1-6])\s*>/gi;
const ENTITIES: Record<string, string> = { '&nbsp;': ' ', '&amp;': '&', '&lt;': '<', '&gt;': '>' };

/** On one line and at most so long, with "…" where it was cut. */
export function clip(text: string, length: number): string {
  const line = oneLine(text);
  return line.length > length ? `${line.slice(0, length - 1)}…` : line;
}

/** A block of rich text with its lines kept. */
export function htmlToText(html: string): string {
  return html
    .replace(LINE_END, '\n')
    .replace(TAG, '')
    .replace(/&\w+;/g, (entity) => ENTITIES[entity] ?? entity)
    .replace(/[ \t]+/g, ' ')
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}

/** Joins the parts that are there. */
export function joinKnown(separator: string, ...parts: unknown[]): string {
  return parts.filter(Boolean).join(separator);
}
