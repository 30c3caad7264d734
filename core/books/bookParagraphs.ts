/** A book's paragraphs as the paragraph index counts and reads them. */
import type { Steps } from '../steps';
import { oneLine } from '../text/oneLine';
import { elementsOf, PARAGRAPH_TAG } from './parse/xmlText';

/** As they are written, in the order of the file. No `<p>` element runs from one piece to the next. */
export function* bookParagraphs(pieces: string[]): Steps<string[]> {
  const paragraphs: string[] = [];
  for (const piece of pieces)
    for (const { inner } of elementsOf(piece, PARAGRAPH_TAG))
      if (paragraphs.push(inner) % 256 === 0) yield;
  return paragraphs;
}

export function paragraphText(inner: string): string {
  return oneLine(inner.replace(/<[^>]*>|&[a-z\d#]+;/g, ' '));
}
