import { type RefObject, useEffect, useEffectEvent } from 'react';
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
  { results, shown }: BookSearch,
  { sectionIdx, isAtParagraph }: Place,
): void {
  const scrollTo = useEffectEvent((view: Element, mark: HTMLElement) => {
    if (isAtParagraph) return;
    glideIntoView(view, mark);
    focusPassage(mark.closest<HTMLElement>('[id^="qm-para-"]') ?? mark);
  });

  useEffect(() => {
    const view = viewRef.current;
    if (!view || results.length === 0) return;
    const result = shown.result?.sectionIdx === sectionIdx ? shown.result : undefined;
    let mark: HTMLElement | undefined;
    const setApart = () => {
      // A long section gets its marks bit by bit.
      if (view.ariaBusy || isStillDrawing(view)) {
        timer = setTimeout(setApart, DELAY_MS);
        return;
      }
      mark = markOf(view, result);
      mark?.toggleAttribute('data-search-current', true);
      if (mark) scrollTo(view, mark);
    };
    let timer = setTimeout(setApart, DELAY_MS);
    return () => {
      clearTimeout(timer);
      mark?.removeAttribute('data-search-current');
    };
  }, [viewRef, results, shown, sectionIdx]);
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
