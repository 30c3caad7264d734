import { type RefObject, useEffect } from 'react';
import { scrollToElement, topVerseElement } from './verseElements';

/**
 * Keeps the verse at the top of the pane in its place while the pane gets wider or narrower. Chromium
 * loses it: what is out of view has no height of its own.
 */
export function useSteadyVerse(pane: RefObject<HTMLElement | null>, idPrefix: string): void {
  useEffect(() => {
    const scroller = pane.current;
    if (!scroller) return;
    let width = scroller.clientWidth;
    let top: { verse: Element; distance: number } | undefined;

    function noteTop(): void {
      // The text has moved, and not the user.
      if (scroller?.clientWidth !== width) return;
      const verse = topVerseElement(scroller, idPrefix);
      if (!verse) return;
      const distance = verse.getBoundingClientRect().top - scroller.getBoundingClientRect().top;
      top = { verse, distance: Math.max(0, distance) };
    }
    const resizes = new ResizeObserver(() => {
      // A hidden pane has no width.
      if (!scroller.clientWidth || scroller.clientWidth === width) return;
      width = scroller.clientWidth;
      if (top?.verse.isConnected) scrollToElement(scroller, top.verse, top.distance);
    });
    resizes.observe(scroller);
    scroller.addEventListener('scrollend', noteTop);
    return () => {
      resizes.disconnect();
      scroller.removeEventListener('scrollend', noteTop);
    };
  }, [pane, idPrefix]);
}
