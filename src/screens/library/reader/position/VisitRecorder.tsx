/*
 * Records a visit to the open book once the top paragraph has stayed the same for 900 ms in a
 * visible tab. It draws nothing.
 */
import { printedPageBefore } from '@core/books/text/printedPages';
import { cleanSectionTitle } from '@core/books/text/titles';
import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { recordBookVisit } from '@/shared/library/bibliography/visits';
import { tryTo } from '@/utils/errorReports';
import { useReader } from '../context';
import { useTopParagraph } from './useTopParagraph';

const SETTLING_MS = 900;

/** Tells the bibliography where the user has stopped to read. A component, to redraw nothing else. */
export function VisitRecorder() {
  const { book, section, paragraphs, pageMap } = useReader();
  const top = useTopParagraph();
  const isVisible = useTabVisible();

  useEffect(() => {
    if (!isVisible) return;
    const timer = setTimeout(() => {
      const page = printedPageBefore(paragraphs, top, pageMap);
      const { author, year } = book.meta;
      // A visit names the printed page if one is known, and otherwise the section, by its raw
      // title when cleaning leaves nothing.
      const visit = {
        bookId: book.record?.id ?? book.key,
        meta: { title: book.title, author, year },
        page,
        section: page === null ? cleanSectionTitle(section.title) || section.title : null,
      };
      tryTo('record the visit to the book', () => recordBookVisit(visit));
    }, SETTLING_MS);
    // Each change of place clears the waiting timer, so steady scrolling records nothing until it
    // stops, nor does leaving early.
    return () => clearTimeout(timer);
  }, [book, section, paragraphs, pageMap, top, isVisible]);

  return null;
}
