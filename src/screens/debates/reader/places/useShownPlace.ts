import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { bringIntoView, glideIntoView } from '@/kit/bringIntoView';
import { focusPassage } from '@/kit/focusPassage';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf } from '@/kit/userScroll';
import { firstEndingBelow } from '@/utils/firstEndingBelow';
import type { Place } from './places';

/** Scrolls to the place once its text is drawn, and tells whether it still glows. */
export function useShownPlace(
  text: RefObject<HTMLElement | null>,
  place: Place | null,
  isDrawn: boolean,
): boolean {
  const [faded, setFaded] = useState<Place | null>(null);
  const isVisible = useTabVisible();
  /** The user may have read on since, and comes back to the tab. */
  const shown = useRef<Place>(undefined);

  useEffect(() => {
    if (!place || !isDrawn || !isVisible || shown.current === place) return;
    shown.current = place;
    const paragraph = text.current?.querySelector<HTMLElement>(
      `[data-debate-para="${place.para}"]`,
    );
    const heading = text.current?.closest('article');
    const view = scrollerOf(text.current);
    const { partAbove } = place;
    if (paragraph && view && partAbove !== undefined)
      bringIntoView(view, paragraph, 'top', partAbove);
    else if (paragraph && view) {
      glideIntoView(view, paragraph);
      focusPassage(paragraph);
    } else if (heading && view) bringIntoView(view, heading, 'top');
  }, [text, place, isDrawn, isVisible]);

  useEffect(() => {
    if (!place || !isDrawn || !isVisible) return;
    const timer = place.lastsMs && setTimeout(() => setFaded(place), place.lastsMs);
    return () => clearTimeout(timer);
  }, [place, isDrawn, isVisible]);

  return place !== faded && place?.partAbove === undefined;
}

/** A paragraph that was brought to the top may end up a little above it. */
const TOLERANCE = 8;

/**
 * Tells, after each scroll, which paragraph is at the top of the view, and how much of it is above:
 * below the text all of the last one, and null above the text.
 */
export function useTopParagraph(
  reader: RefObject<HTMLElement | null>,
  onRead: (para: number | null, partAbove: number) => void,
): void {
  const report = useEffectEvent(onRead);
  useEffect(() => {
    const view = scrollerOf(reader.current);
    if (!view) return;
    const read = () => {
      // A hidden tab has no view.
      if (view.clientHeight === 0) return;
      const { top, bottom } = view.getBoundingClientRect();
      const paragraphs = [...view.querySelectorAll<HTMLElement>('[data-debate-para]')];
      const first = firstEndingBelow(paragraphs, top + TOLERANCE) ?? paragraphs.at(-1);
      const box = first?.getBoundingClientRect();
      if (!first || !box || box.top >= bottom) return report(null, 0);
      const partAbove = Math.min(1, Math.max(0, (top - box.top) / box.height));
      report(Number(first.dataset.debatePara), Number(partAbove.toFixed(4)));
    };
    view.addEventListener('scrollend', read);
    return () => view.removeEventListener('scrollend', read);
  }, [reader]);
}
