/*
 * Finds the printed pages that a section covers, from its paragraphs, else from the page markers
 * in its text, else from the section's own fields.
 */
import { sectionText } from '@core/books/readerSections';
import { PAGE_MARKER } from '@core/books/text/patterns';
import type { PrintedPage } from '@core/books/text/printedPages';
import type { ReaderParagraph, ReaderSection } from '@core/books/types';

/** The first and the last printed page of a section, where any is known. */
export function sectionPages(
  section: ReaderSection & { endPage?: PrintedPage },
  paragraphs: readonly ReaderParagraph[],
): { first: PrintedPage; last: PrintedPage } | null {
  const own = paragraphs.flatMap(({ page }) => page || []);
  const marked = () => [...sectionText(section).matchAll(PAGE_MARKER)].map(([, n]) => Number(n));
  const pages = (own.length > 0 ? own : marked()).sort((a, b) => a - b);
  // Pages 12, 14 and 13 are sorted by number and give 12 to 14. Without a first page the result is
  // null.
  const first = pages[0] ?? (section.startPage || section.pageNumber);
  return first ? { first, last: pages.at(-1) ?? section.endPage ?? first } : null;
}
