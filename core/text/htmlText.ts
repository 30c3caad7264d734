/** Changes to the text of finished HTML that leave its tags and character references whole. */
import { cutAtSpans, type Span, textOf } from './spans';

export function mapHtmlText(html: string, change: (text: string) => string): string {
  return html.replace(/<[^>]*>|[^<]+/g, (piece) => (piece[0] === '<' ? piece : change(piece)));
}

const CHARACTERS: Record<string, string> = {
  '&amp;': '&',
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&apos;': "'",
  '&#39;': "'",
  '&nbsp;': ' ',
};

/** `find` is given the text as it reads: "&amp;" is "&", and holds no "amp". */
export function wrapMatches(
  text: string,
  find: (text: string) => readonly Span[],
  open: string,
  close: string,
): string {
  const units: string[] = text.includes('&') ? (text.match(/&#?\w+;|./gs) ?? []) : [];
  const read = units.map((unit) => (unit.length > 1 ? (CHARACTERS[unit] ?? '\uFFFD') : unit));
  if (units.length === 0)
    return cutAtSpans(text, find(text))
      .map((piece) => (typeof piece === 'string' ? piece : open + textOf(text, piece) + close))
      .join('');
  for (const { index, length } of find(read.join(''))) {
    units[index] = open + units[index];
    units[index + length - 1] += close;
  }
  return units.join('');
}
