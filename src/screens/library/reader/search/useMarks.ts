import type { ReaderSection } from '@core/books/types';
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { glideIntoView } from '@/kit/bringIntoView';
import { focusPassage } from '@/kit/focusPassage';
import { isStillDrawing, paragraphElement, searchMarks } from '../position/elements';
import type { Place } from '../position/usePlace';
import type { BookSearchResult } from './searchBook';
import type { BookSearch } from './useBookSearch';

const DELAY_MS = 150;

/** Sets the search's current mark apart from the others, and brings it into view. */
export function useMarks(
  viewRef: RefObject<HTMLElement | null>,
  { results, shown, asked }: BookSearch,
  { sectionIdx, isAtParagraph }: Place,
  { xmlIdx, rawIdx }: ReaderSection,
): void {
  const reached = useRef('');
  /** Once for each time that it is asked for, and in each section that is turned to. */
  const scrollTo = useEffectEvent((view: Element, mark: HTMLElement, time: number) => {
    const place = `${time} in ${xmlIdx ?? rawIdx}`;
    const isReached = reached.current === place;
    reached.current = place;
    if (isAtParagraph || isReached) return;
    glideIntoView(view, mark);
    focusPassage(mark.closest<HTMLElement>('[id^="qm-para-"]') ?? mark);
  });

  useEffect(() => {
    const view = viewRef.current;
    if (!view || results.length === 0) return;
    const result = shown?.sectionIdx === sectionIdx ? shown : undefined;
    let mark: HTMLElement | undefined;
    const setApart = () => {
      // A long section gets its marks bit by bit.
      if (view.ariaBusy || isStillDrawing(view)) {
        timer = setTimeout(setApart, DELAY_MS);
        return;
      }
      mark = markOf(view, result);
      mark?.toggleAttribute('data-search-current', true);
      if (mark) scrollTo(view, mark, asked);
    };
    let timer = setTimeout(setApart, DELAY_MS);
    return () => {
      clearTimeout(timer);
      mark?.removeAttribute('data-search-current');
    };
  }, [viewRef, results, shown, asked, sectionIdx]);
}

/**
 * By its paragraph where that is drawn: matches in headings and hidden lines have no marks, and a
 * footnote without a number is not drawn until it is opened.
 */
function markOf(view: Element, result?: BookSearchResult): HTMLElement | undefined {
  const all = searchMarks(view);
  if (result?.paraIdx == null) return all[0];
  const paragraph = paragraphElement(view, result.sectionIdx, result.paraIdx);
  if (paragraph) return searchMarks(paragraph)[result.occurrenceInParagraph] ?? paragraph;
  return all[result.occurrence] ?? all.at(-1);
}
