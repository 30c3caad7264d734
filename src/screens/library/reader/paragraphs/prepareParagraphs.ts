import { cleanSectionParagraphs } from '@core/books/text/runningHeads';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';

const prepared = new WeakMap<ReaderSection, ReaderParagraph[]>();

/** One for each of the section's paragraphs, with broken words joined and running heads emptied. */
export function prepareParagraphs(section?: ReaderSection | null): ReaderParagraph[] {
  if (!section) return [];
  const paragraphs = prepared.get(section) ?? cleanSectionParagraphs(section.paragraphs);
  prepared.set(section, paragraphs);
  return paragraphs;
}
