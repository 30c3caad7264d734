/*
 * Tells its caller which paragraph stands at the top of the reader's view, and renders it again
 * only when that changes. The first look, the late looks and each movement of the text go through
 * `measureSoon`, which lets one measurement at a time wait for the next frame.
 */
import { useEffect, useState } from 'react';
import { useReader } from '../context';
import { topParagraphIndex } from './elements';
import { onTextMoved } from './scrolling';

/** Late fonts and pictures move the text without a scroll. */
const LATE_LOOKS_MS = [300, 1500];

/** Follows the scrolling, so only small components should ask for it. */
export function useTopParagraph(): number {
  const { viewRef, sectionIdx, section } = useReader();
  const [top, setTop] = useState({ section, index: 0 });

  useEffect(() => {
    const view = viewRef.current;
    let frame = 0;
    const measure = () => {
      frame = 0;
      // A view without height has nothing to measure, so the last index stays.
      if (!view?.clientHeight) return;
      const index = topParagraphIndex(view, sectionIdx);
      // Handing back the same object lets React skip the render.
      setTop((now) => (now.section === section && now.index === index ? now : { section, index }));
    };
    const measureSoon = () => {
      frame ||= requestAnimationFrame(measure);
    };
    const timers = LATE_LOOKS_MS.map((delay) => setTimeout(measureSoon, delay));
    measureSoon();
    const listening = new AbortController();
    if (view) onTextMoved(view, measureSoon, listening.signal);
    return () => {
      listening.abort();
      cancelAnimationFrame(frame);
      timers.forEach(clearTimeout);
    };
  }, [viewRef, sectionIdx, section]);

  // After a turn to another section the state belongs to the old one until the next measurement,
  // so 0 stands in.
  return top.section === section ? top.index : 0;
}
