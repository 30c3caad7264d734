/** Changes to the text of finished HTML that leave its tags and character references whole. */
import { endOf, type Span } from './spans';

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

/** What is read in one go, and where it stands among the pieces of the HTML. */
interface PageText {
  read: string;
  places: { at: number; start: number; end: number }[];
}

/**
 * Marks what `find` finds in finished HTML. It is given the texts as they read on the page: words go on
 * through tags, and "&amp;" is "&" and holds no "amp". Where tags cut a match, each piece has its mark.
 */
export function markMatches(
  html: string,
  find: (text: string) => readonly Span[],
  openings: { first: string; next: string },
  closing: string,
): string {
  const pieces = html.match(/<[^>]*>|[^<]+/g) ?? [];
  /** The characters of those that have a match. */
  const marked = new Map<number, string[]>();
  for (const { read, places } of textsOf(pieces)) {
    for (const match of find(read)) {
      for (const { at, start, end } of places) {
        const [from, to] = [Math.max(match.index, start), Math.min(endOf(match), end)];
        if (from >= to) continue;
        const characters = marked.get(at) ?? pieces[at]?.match(CHARACTER) ?? [];
        const opening = from === match.index ? openings.first : openings.next;
        characters[from - start] = opening + characters[from - start];
        characters[to - start - 1] += closing;
        marked.set(at, characters);
      }
    }
  }
  return pieces.map((piece, at) => marked.get(at)?.join('') ?? piece).join('');
}

const CHARACTER = /&#?\w+;|./gs;
const VOID = /^<(?:br|img|hr)\b/;
/** A cell or the text of a footnote, which stands in the middle of a sentence. */
const APART = /^<(?:p|li|div|t[dh])\b|\bfn-popup\b/;
const FOOTNOTE_NUMBER = /\bfn-marker\b/;

function textsOf(pieces: readonly string[]): PageText[] {
  const texts: PageText[] = [{ read: '', places: [] }];
  /** For each open element the text that goes on in it; none in a footnote's number. */
  const open = [texts[0]];
  for (const [at, piece] of pieces.entries()) {
    const text = open.at(-1);
    if (piece.startsWith('</')) open.pop();
    else if (VOID.test(piece)) {
      if (text) text.read += ' ';
    } else if (APART.test(piece)) open.push(texts[texts.push({ read: '', places: [] }) - 1]);
    else if (piece.startsWith('<')) open.push(FOOTNOTE_NUMBER.test(piece) ? undefined : text);
    else if (text) {
      const read = piece.replace(/&#?\w+;/g, (character) => CHARACTERS[character] ?? '\uFFFD');
      const start = text.read.length;
      text.read += read;
      text.places.push({ at, start, end: text.read.length });
    }
  }
  return texts;
}
