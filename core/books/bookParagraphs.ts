/** A book's paragraphs as the paragraph index counts and reads them. */
import { elementsOf, PARAGRAPH_TAG, SECTION_TAG } from './parse/xmlText';
import { searchTextOf, withoutNoteCalls } from './searchText';

const NOTE = /<note\b[^>]*>.*?<\/note>/gs;

/** As they are written, in the order of the file, the empty ones too. */
export function bookParagraphs(xml: string): string[] {
  return Array.from(elementsOf(xml, PARAGRAPH_TAG), ({ inner }) => inner);
}

/** For each section of the file, how many paragraphs stand before it. */
export function sectionStarts(xml: string): number[] {
  const paragraphs = Array.from(elementsOf(xml, PARAGRAPH_TAG), ({ start }) => start);
  let before = 0;
  return Array.from(elementsOf(xml, SECTION_TAG), ({ innerStart }) => {
    while ((paragraphs[before] ?? Infinity) < innerStart) before += 1;
    return before;
  });
}

/** The author's words, without the notes that stand between them. */
export function paragraphText(inner: string): string {
  return searchTextOf(withoutNoteCalls(inner).replace(NOTE, ''));
}
