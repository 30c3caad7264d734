/** The words of a piece of a book file as they read on the page: for its indexes and for excerpts. */
import { decodeXmlEntities } from './parse/xmlText';

/** Of a parsed text, in which a "<" may be the author's own. */
const TAG = /<\/?[a-z][^>]*>/gi;
export const INLINE_TAG = /<\/?(?:scripture|greek|em|strong)\b[^<>]*>/g;
const NOTE_CALL = /(\d{1,3})(?=<note n="\1">)/g;
/** With the number that calls for it. The last one may be cut off. */
const NOTE = /(?:(\d{1,3})(?=<note n="\1">))?<note\b[^>]*>(.*?)(?:<\/note>|$)/gs;

/** A tag parts words, except one within a line: "(John 3:16)" gains no spaces. */
export function withoutTags(xml: string): string {
  return xml.replace(INLINE_TAG, '').replace(TAG, ' ');
}

/** A footnote's number stands right behind its word, which would be indexed as "grace12". */
export function withoutNoteCalls(xml: string): string {
  return xml.includes('<note n=') ? xml.replace(NOTE_CALL, '') : xml;
}

/** Without its footnotes, which stand in the middle of sentences. */
export function searchTextOf(xml: string): string {
  const text = xml.includes('<note') ? xml.replace(NOTE, '') : xml;
  return collapse(decodeXmlEntities(withoutTags(text)));
}

/** The footnotes that are wanted, each behind the words that call for it. */
export function footnotesOf(xml: string, isWanted: (note: string) => boolean): string[] {
  return Array.from(xml.matchAll(NOTE), ({ index, 2: note = '' }) => ({ index, note }))
    .filter(({ note }) => isWanted(searchTextOf(note)))
    .map(({ index, note }) => {
      const paragraph = xml.slice(Math.max(xml.lastIndexOf('</p>', index), 0), index);
      return `${searchTextOf(paragraph)} [${searchTextOf(note)}]`;
    });
}

/** Unlike `oneLine` it leaves single spaces alone, which on megabytes is several times faster. */
function collapse(text: string): string {
  return text.replace(/ \s+|[^\S ]\s*/g, ' ').trim();
}

/** Old books print "Cæsar", and an index takes that for another word than "Caesar". */
export function foldLigatures(text: string): string {
  return text.replace(/[æÆ]/g, 'ae').replace(/[œŒ]/g, 'oe');
}

const ACCENTS = /[\u0300-\u036f]/g;

/** The letters as the index of the passages has them: "Müller" is "muller" there, and "Cæsar" "caesar". */
export const foldAsIndexed = (text: string): string =>
  foldLigatures(text).normalize('NFD').replace(ACCENTS, '').toLowerCase();
