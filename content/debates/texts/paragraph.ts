/**
 * Makes a paragraph of its words as they were printed. What interrupts the words is marked in them,
 * and lifted out once the spaces and the halves of broken words are joined.
 */
import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { asPrinted } from '@core/printed';

/** A note stands here. */
export const NOTE = '\uE000';
/** A line ends here on purpose. */
export const LINE = '\uE001';
/** The halves of a broken word meet here. */
export const JOIN = '\uE002';

const BROKEN = new RegExp(`\\s*${JOIN}([\\s${NOTE}]*)`, 'g');
const LINE_BREAK = new RegExp(` ?${LINE}[ ${LINE}]*`, 'g');
const SPACE_BESIDE_NOTE = new RegExp(` (${NOTE}+)(?=[ ,.;:!?)\\]\\n]|$)|^(${NOTE}+) `, 'g');
const LAST_WORDS = /\S+(?: \S+){0,2}$/;
const FIRST_WORDS = /^\S+(?: \S+){0,2}/;

/** `notes` are the texts of the notes marked in `raw`, in order. */
export function paragraph(
  raw: string,
  notes: string[] = [],
): Pick<DebateContentItem, 'annotations'> & { text: Printed } {
  const pieces = joined(raw).split(NOTE);
  const text = asPrinted(pieces.join(''));
  if (notes.length === 0) return { text };
  let at = 0;
  const annotations = notes.map((note, index) => {
    at += pieces[index]?.length ?? 0;
    return { ...wordsBefore(text, at), note };
  });
  return { text, annotations };
}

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

/** What a note is told by, now that it no longer stands in the sentence. */
function wordsBefore(text: string, end: number): { keyword: string; at: number } {
  const before = LAST_WORDS.exec(text.slice(0, end).trimEnd()) ?? FIRST_WORDS.exec(text);
  return { keyword: before?.[0] ?? '', at: before?.index ?? 0 };
}
