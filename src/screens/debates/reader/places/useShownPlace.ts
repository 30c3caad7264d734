import { type RefObject, useEffect, useState } from 'react';
import { bringIntoView, glideIntoView } from '@/kit/bringIntoView';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf } from '@/kit/userScroll';
import type { Place } from './places';

/** Scrolls to the place once its text is drawn, and tells whether it still glows. */
export function useShownPlace(
  text: RefObject<HTMLElement | null>,
  place: Place | null,
  isDrawn: boolean,
): boolean {
  const [faded, setFaded] = useState<Place | null>(null);
  const isVisible = useTabVisible();

  useEffect(() => {
    if (!place || !isDrawn || !isVisible) return;
    const paragraph = text.current?.querySelector(`[data-debate-para="${place.para}"]`);
    const heading = text.current?.closest('article');
    const view = scrollerOf(text.current);
    if (paragraph && view) glideIntoView(view, paragraph);
    else if (heading && view) bringIntoView(view, heading, 'top');
    const timer = place.lastsMs && setTimeout(() => setFaded(place), place.lastsMs);
    return () => clearTimeout(timer);
  }, [text, place, isDrawn, isVisible]);

  return place !== faded;
}
