/*
 * Cuts a verse to a window around the first searched word and splits it into marked and unmarked
 * pieces. Words of the queries and of the text are compared by `wordFamily`, so that other forms
 * match. Positions are first those of the whole text, and are shifted once the window is known.
 */
import { wordFamily } from '@core/search/wordFamily';
import { cutAtSpans, endOf, type Span, spanOf } from '@core/text/spans';
import type { TextPiece } from '@/kit/MarkedPieces';

const WINDOW = 200;
/** An end moves to a blank that is no further away. */
const NEAR = 25;
/**
 * Keeps "ox" but drops "a", which is why the list below has no single letters.
 */
const SHORTEST_WORD = 2;
const WORD = /[\p{L}\p{M}]+(?:['’]s\b)?/gu;

/** In nearly every verse, or only about the search. */
const COMMON_WORDS = new Set(
  (
    'am an as at be by do go he if in is it me my no of on or so to up us we ye ' +
    'the and for are was were have has had this that they them their there what when where why how ' +
    'who which did does will would could should about from with into than then your you not but all ' +
    'said saying bible verse verses scripture'
  ).split(' '),
);

/**
 * The part of a long text around the first word of the queries; a short text whole. The words are
 * marked in every form.
 */
export function markedExcerpt(text: string, queries: (string | null | undefined)[]): TextPiece[] {
  const words = queries.flatMap((query) => query?.toLowerCase().match(WORD) ?? []);
  const families = new Set(
    words.filter((word) => word.length >= SHORTEST_WORD && !COMMON_WORDS.has(word)).map(wordFamily),
  );
  const found = [...text.matchAll(WORD)].filter(([word]) => families.has(wordFamily(word)));
  const { index: start, length } = windowAround(text, found[0]?.index);
  const end = start + length;
  // A word that the window cuts through is left unmarked.
  const spans = found.map(spanOf).filter((span) => span.index >= start && endOf(span) <= end);
  const pieces = cutAtSpans(
    text.slice(start, end),
    spans.map((span) => ({ ...span, index: span.index - start })),
  );
  const shown = pieces.map((piece) => toPiece(piece, text.slice(start, end)));
  const dots = { text: '…', isMarked: false };
  return [...(start > 0 ? [dots] : []), ...shown, ...(end < text.length ? [dots] : [])];
}

function toPiece(piece: string | Span, text: string): TextPiece {
  if (typeof piece === 'string') return { text: piece, isMarked: false };
  return { text: text.slice(piece.index, endOf(piece)), isMarked: true };
}

function windowAround(text: string, place: number | undefined): Span {
  if (text.length <= WINDOW) return { index: 0, length: text.length };
  if (place === undefined) return { index: 0, length: WINDOW };
  // For a word at 204 in 453 characters this gives 104 to 304; the blanks at 107 and 299 then
  // narrow it to 108 to 299.
  let start = Math.max(0, place - WINDOW / 2);
  let end = Math.min(text.length, start + WINDOW);
  // Near the end of the text the window reaches further back, to keep its full width.
  if (end - start < WINDOW) start = Math.max(0, end - WINDOW);
  const blankAfter = text.indexOf(' ', start);
  if (start > 0 && blankAfter >= 0 && blankAfter < start + NEAR) start = blankAfter + 1;
  const blankBefore = text.lastIndexOf(' ', end);
  if (end < text.length && blankBefore > Math.max(start, end - NEAR)) end = blankBefore;
  return { index: start, length: end - start };
}
