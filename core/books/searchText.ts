/** The words of a book file, as the full-text index holds them and its snippets show them. */
import { decodeXmlEntities } from './parse/xmlText';

/** Of a parsed text, in which a "<" may be the author's own. */
const TAG = /<\/?[a-z][^>]*>/gi;
const NOTE_CALL = /(\d{1,3})(?=<note n="\1">)/g;
const INLINE_TAG = /<\/?(?:scripture|greek|em|strong)\b[^>]*>/g;

/** A tag parts words, except one within a line: "(John 3:16)" gains no spaces. */
export function withoutTags(xml: string): string {
  return xml.replace(INLINE_TAG, '').replace(TAG, ' ');
}

/** A footnote's number stands right behind its word, which would be indexed as "grace12". */
export function withoutNoteCalls(xml: string): string {
  return xml.includes('<note n=') ? xml.replace(NOTE_CALL, '') : xml;
}

export function searchTextOf(xml: string): string {
  return collapse(decodeXmlEntities(withoutTags(withoutNoteCalls(xml))));
}

/** Also without the markup that a book holds as escaped text. */
export function strictSearchTextOf(xml: string): string {
  const untagged = withoutTags(withoutNoteCalls(xml));
  const unescaped = untagged.replaceAll('&lt;', '<').replaceAll('&gt;', '>');
  return collapse(decodeXmlEntities(unescaped.replace(TAG, ' ')));
}

/** Unlike `oneLine` it leaves single spaces alone, which on megabytes is several times faster. */
function collapse(text: string): string {
  return text.replace(/ \s+|[^\S ]\s*/g, ' ').trim();
}

/** Old books print "Cæsar", and an index takes that for another word than "Caesar". */
export function foldLigatures(text: string): string {
  return text.replace(/[æÆ]/g, 'ae').replace(/[œŒ]/g, 'oe');
}
