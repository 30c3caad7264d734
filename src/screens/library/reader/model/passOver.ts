import { sectionText } from '@core/books/readerSections';
import type { ReaderSection, ReaderSectionIndex } from '@core/books/types';

/**
 * The section at a place or, where only the title of a part stands, the nearest one with a text
 * beyond it. Undefined past either end of the book.
 */
export function passOverTitles(
  sections: readonly ReaderSection[],
  from: ReaderSectionIndex,
  by = 1,
): ReaderSectionIndex | undefined {
  const at = sections[from];
  if (!at || at.paragraphs.length > 0 || sectionText(at)) return at && from;
  return passOverTitles(sections, from + by, by);
}
