import { isFootnoteNumberAt } from '@core/books/text/footnoteNumbers';

export interface NoteCall {
  /** Where the source calls for the note, in the paragraph's XML. */
  at: number;
  number: number;
  xml: string;
}

/** How far, in characters of XML, a number may stand from its place. */
const REACH = 160;
const WORD_END = /(?<=[^\s>])(?=\s|$|<\/em>)/g;

/**
 * The reader knows a note's number only after a small letter or a closing mark, so it moves to the
 * nearest such place. A note that finds none has no number, and is listed under its paragraph.
 */
export function withNotes(xml: string, calls: NoteCall[]): string {
  if (calls.length === 0) return xml;
  const taken = new Map<number, string>();
  let unplaced = '';
  for (const { at, number, xml: note } of calls) {
    const place = placesNear(xml, at).find((to) => !taken.has(to) && fits(xml, to, `${number}`));
    if (place === undefined) unplaced += `<note>${note}</note>`;
    else taken.set(place, `${number}<note n="${number}">${note}</note>`);
  }
  const places = [...taken.keys()].sort((a, b) => a - b);
  const pieces = places.map(
    (place, index) => xml.slice(places[index - 1] ?? 0, place) + taken.get(place),
  );
  return pieces.join('') + xml.slice(places.at(-1) ?? 0) + unplaced;
}

function placesNear(xml: string, at: number): number[] {
  const from = Math.max(0, at - REACH);
  // Cut after a blank, or the cut itself would look like the end of a word.
  const to = xml.indexOf(' ', at + REACH) + 1 || xml.length;
  const ends = [...xml.slice(from, to).matchAll(WORD_END)].map(({ index }) => from + index);
  const inItalics = xml.endsWith('</em>', at) ? [at - '</em>'.length] : [];
  return [
    at,
    ...inItalics,
    ...ends.filter((end) => end > at),
    ...ends.filter((end) => end < at).reverse(),
  ];
}

/** Not in a tag, a reference or Greek words. */
function fits(xml: string, at: number, digits: string): boolean {
  const start = xml.lastIndexOf('>', at - 1) + 1;
  const next = xml.indexOf('<', start);
  const end = next < 0 ? xml.length : next;
  if (at > end || /^<\/(?:scripture|greek)/.test(xml.slice(end, end + 11))) return false;
  const text = xml.slice(start, at) + digits + xml.slice(at, end);
  return isFootnoteNumberAt(text, at - start, digits.length);
}
