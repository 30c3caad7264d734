/** Changes to the text of finished HTML that leave its tags and character references whole. */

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

/** Matches a global pattern against the text as it reads: "&amp;" is "&", and holds no "amp". */
export function wrapMatches(text: string, pattern: RegExp, open: string, close: string): string {
  if (!text.includes('&')) return text.replace(pattern, (match) => open + match + close);
  const units: string[] = text.match(/&#?\w+;|./gs) ?? [];
  const read = units.map((unit) => (unit.length > 1 ? (CHARACTERS[unit] ?? '\uFFFD') : unit));
  for (const { index, 0: match } of read.join('').matchAll(pattern)) {
    units[index] = open + units[index];
    units[index + match.length - 1] += close;
  }
  return units.join('');
}
