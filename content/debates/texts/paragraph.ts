/**
 * Makes a paragraph of its words as they were printed. What interrupts the words is marked in them,
 * and lifted out once the spaces and the halves of broken words are joined.
 */
import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { asPrinted } from '@core/printed';
import { sentenceStarts } from '@core/text/sentences';
import type { Span } from '@core/text/spans';

/** A note stands here. */
export const NOTE = '\uE000';
/** A line ends here on purpose. */
export const LINE = '\uE001';
/** The halves of a broken word meet here. */
export const JOIN = '\uE002';
/** Italics begin here, or end. */
export const ITALICS = '\uE003';

const BROKEN = new RegExp(`\\s*${JOIN}([\\s${NOTE}]*)`, 'g');
const LINE_BREAK = new RegExp(` ?${LINE}[ ${LINE}]*`, 'g');
const SPACE_BESIDE_NOTE = new RegExp(` (${NOTE}+)(?=[ ,.;:!?)\\]\\n]|$)|^(${NOTE}+) `, 'g');
const LAST_WORDS = /\S+(?: \S+){0,2}$/;
const FIRST_WORDS = /^\S+(?: \S+){0,2}/;

/** Fewer letters in italics are a name, or a few words that he makes his own. */
const FEWEST_QUOTED = 20;
/** In a quotation, names and "(saith he)" are upright. */
const UPRIGHT = /^\W*(?:(?:S\. )?\p{Lu}\p{L}*|\(?sai?th (?:he|\p{Lu}\p{L}+)\)?)\W*$/u;

/** `notes` are the texts of the notes marked in `raw`, in order. Most signs stand behind their words. */
export function paragraph(
  raw: string,
  notes: string[] = [],
  { signsStandBefore = false } = {},
): Pick<DebateContentItem, 'annotations' | 'others'> & { text: Printed } {
  const pieces = joined(raw.replaceAll(ITALICS, '')).split(NOTE);
  const text = asPrinted(pieces.join(''));
  const others = quotedInItalics(raw, text);
  const words = { text, ...(others.length > 0 && { others }) };
  if (notes.length === 0) return words;
  let at = 0;
  const annotations = notes.map((note, index) => {
    at += pieces[index]?.length ?? 0;
    return { ...wordsBeside(text, at, signsStandBefore), note };
  });
  return { ...words, annotations };
}

/** Of `raw`, the text has the same letters in the same order. */
function quotedInItalics(raw: string, text: string): Span[] {
  const letters = [...text.matchAll(/\p{L}/gu)].map(({ index }) => index);
  const runs: { first: number; end: number }[] = [];
  let end = 0;
  let upright = '';
  for (const [at, piece] of raw.split(ITALICS).entries()) {
    const first = end;
    end += countLetters(piece);
    if (at % 2 === 0) {
      upright = piece;
      continue;
    }
    const last = runs.at(-1);
    if (last?.end === first - countLetters(upright) && UPRIGHT.test(upright)) last.end = end;
    else if (end - first >= FEWEST_QUOTED) runs.push({ first, end });
  }
  return runs.map((run) => {
    const index = letters[run.first] ?? 0;
    return { index, length: (letters[run.end - 1] ?? index) + 1 - index };
  });
}

const countLetters = (text: string) => text.match(/\p{L}/gu)?.length ?? 0;

function joined(raw: string): string {
  return raw
    .replaceAll('ſ', 's')
    .replaceAll('Ʋ', 'U')
    .normalize()
    .replace(BROKEN, (_, between: string) => between.replace(/\s/g, ''))
    .replace(/\s+/g, ' ')
    .replace(LINE_BREAK, '\n')
    .trim()
    .replace(SPACE_BESIDE_NOTE, '$1$2');
}

/** The words that tell where a note belongs, whose sign the text itself does not have. */
function wordsBeside(text: string, sign: number, standsBefore: boolean) {
  const next = sign + text.slice(sign).search(/\S|$/);
  const starts = standsBefore ? sentenceStarts(text) : [];
  const start = starts.findLast((at) => at <= next && at < text.length) ?? 0;
  const before = LAST_WORDS.exec(text.slice(start, sign).trimEnd());
  const words = before ?? FIRST_WORDS.exec(text.slice(start));
  return { keyword: words?.[0] ?? '', at: start + (words?.index ?? 0) };
}
