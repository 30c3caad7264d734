/** The words that the handout leaves blank go with the text, from block to block. */
import { escapeRegExp } from '@core/text/escapeRegExp';
import { oneLine } from '@core/text/oneLine';
import type { WritingBlock, WritingDoc } from '@/shared/documents/writing/document';
import { findRefs } from '@/shared/documents/writing/references';
import { htmlToText } from '@/store/study/plainText';

export type Blank = NonNullable<WritingDoc['blanks']>[number];
export type BlankWords = Omit<Blank, 'bid'>;

/** So much of the text on either side tells a blank's place. */
const NEAR = 60;
/** More than the spaces around a word. */
const LEAST_ALIKE = 3;

/** The first such words from that place of the text on. */
export function blankAt(text: string, words: string, from: number): BlankWords {
  const next = text.indexOf(words, from);
  const start = Math.max(0, next < 0 ? text.indexOf(words) : next);
  const end = start + words.length;
  const before = text.slice(Math.max(0, start - NEAR), start);
  return { text: words, before, after: text.slice(end, end + NEAR) };
}

/** Where in a block's text the words are blank: at the place that is most like the one they had. */
export function placesOfBlank(text: string, blank: BlankWords): number[] {
  if (blank.before === undefined) return everyPlaceOf(text, blank.text);
  const places = [...text.matchAll(new RegExp(escapeRegExp(blank.text), 'g'))]
    .map(({ index }) => ({ index, ...likeness(text, index, blank) }))
    .filter(({ alike, most }) => alike >= Math.min(LEAST_ALIKE, most))
    .sort((one, other) => other.alike - one.alike);
  return places.slice(0, 1).map(({ index }) => index);
}

/** How many letters next to the words are the same, and how many could be. */
function likeness(text: string, start: number, blank: BlankWords) {
  const { before = '', after = '' } = blank;
  const end = start + blank.text.length;
  let [left, right] = [0, 0];
  while (left < before.length && before.at(-1 - left) === text[start - 1 - left]) left += 1;
  while (right < after.length && after[right] === text[end + right]) right += 1;
  const most = Math.min(before.length, start) + Math.min(after.length, text.length - end);
  return { alike: left + right, most };
}

/**
 * For a blank without a place. The name of a book stays in a reference, for the reader to look it up,
 * unless it was to be blank itself.
 */
function everyPlaceOf(text: string, words: string): number[] {
  const prose = withoutRefs(text);
  const wholeWords = new RegExp(`(?<!\\p{L})${escapeRegExp(words)}(?!\\p{L})`, 'gu');
  const places = (prose.includes(words) ? prose : text).matchAll(wholeWords);
  return [...places].map(({ index }) => index);
}

/** With their places as they are now. */
export function blanksIn({ blocks, blanks = [] }: WritingDoc, blockId: string): BlankWords[] {
  const text = textIn(blocks.find(({ id }) => id === blockId));
  return blanks
    .filter(({ bid }) => bid === blockId)
    .flatMap(({ bid, ...blank }) => {
      if (blank.before === undefined) return [blank];
      return placesOfBlank(text, blank).map((start) => blankAt(text, blank.text, start));
    });
}

/** With spaces in their place. */
function withoutRefs(text: string): string {
  const refs = findRefs(text).map(({ raw }) => raw);
  return refs.reduce((rest, ref) => rest.replaceAll(ref, ' '.repeat(ref.length)), text);
}

/** Those of the words that are in the text which has come to a block are blank there too. */
export function withBlanks(
  doc: WritingDoc,
  words: BlankWords[],
  { id: bid, html }: { id: string; html: string },
): WritingDoc {
  const text = textIn({ html });
  const whole = textIn(doc.blocks.find(({ id }) => id === bid));
  const offset = Math.max(0, whole.lastIndexOf(text));
  const known = new Set(blanksIn(doc, bid).map((blank) => JSON.stringify(blank)));
  const come = words
    .filter((blank) => hasCome(text, blank))
    .map((blank) => {
      if (blank.before === undefined) return blank;
      const [start = 0] = placesOfBlank(text, blank);
      return blankAt(whole, blank.text, offset + start);
    })
    .filter((blank) => !known.has(JSON.stringify(blank)));
  if (come.length === 0) return doc;
  return { ...doc, blanks: [...(doc.blanks ?? []), ...come.map((blank) => ({ ...blank, bid }))] };
}

function hasCome(text: string, blank: BlankWords): boolean {
  const { text: words, before } = blank;
  // The name of a book that comes along in a reference was no blank.
  if (before === undefined) return (/\d/.test(words) ? text : withoutRefs(text)).includes(words);
  return placesOfBlank(text, blank).some((start) => {
    const { alike, most } = likeness(text, start, blank);
    return alike === most;
  });
}

/** Once a block's text goes on in another one, each blank is in the part that has its place. */
export function withDividedBlanks(
  before: WritingDoc,
  after: WritingDoc,
  id: string,
  rest: WritingBlock,
): WritingDoc {
  const words = blanksIn(before, id);
  if (words.length === 0) return after;
  const blanks = (after.blanks ?? []).filter(
    (blank) => blank.bid !== id || blank.before === undefined,
  );
  const parts = [...after.blocks.filter((block) => block.id === id), rest];
  return parts.reduce<WritingDoc>((doc, part) => withBlanks(doc, words, part), {
    ...after,
    blanks,
  });
}

const textIn = (block?: { html: string }) => oneLine(htmlToText(block?.html ?? ''));
