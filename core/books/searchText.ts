/** The words of a book file, as the full-text index holds them and its snippets show them. */
import { decodeXmlEntities } from './parse/xmlText';

const TAG = /<[^>]*>/g;

/** A footnote's number stands right behind its word, which would be indexed as "grace12". */
export function withoutNoteCalls(xml: string): string {
  return xml.replace(/(\d{1,3})(?=<note n="\1">)/g, '');
}

export function searchTextOf(xml: string): string {
  return collapse(decodeXmlEntities(withoutNoteCalls(xml).replace(TAG, ' ')));
}

/** Also without the markup that a book holds as escaped text. */
export function strictSearchTextOf(xml: string): string {
  const untagged = withoutNoteCalls(xml).replace(TAG, ' ');
  const unescaped = untagged.replaceAll('&lt;', '<').replaceAll('&gt;', '>');
  return collapse(decodeXmlEntities(unescaped.replace(TAG, ' ')));
}

/** Unlike `oneLine` it leaves single spaces alone, which on megabytes is several times faster. */
function collapse(text: string): string {
  return text.replace(/\s\s+|[^\S ]/g, ' ').trim();
}
