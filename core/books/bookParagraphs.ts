/** A book's paragraphs as the paragraph index counts and reads them. */
import { oneLine } from '../text/oneLine';
import { elementsOf, PARAGRAPH_TAG } from './parse/xmlText';

/** As they are written, in the order of the file, the empty ones too. */
export function bookParagraphs(xml: string): string[] {
  return Array.from(elementsOf(xml, PARAGRAPH_TAG), ({ inner }) => inner);
}

export function paragraphText(inner: string): string {
  return oneLine(inner.replace(/<[^>]*>|&[a-z\d#]+;/g, ' '));
}
