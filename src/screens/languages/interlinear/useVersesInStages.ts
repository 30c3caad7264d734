import { useEffect, useState } from 'react';
import { afterPaint } from '@/utils/afterPaint';

/** No verse with a gloss under each word is lower. */
const INTERLINEAR_PX = 90;
const PX_PER_FRAME = 540;

/**
 * How many verses to draw now: what fills the pane, and a few more with each frame, so that the
 * longest chapter holds up none. The component is mounted anew for each chapter. A verse that is to
 * be scrolled to needs all those before it. `leastHeight` gives the pixels that the verse at an index
 * takes at least.
 */
export function useVersesInStages(
  count: number,
  wanted = 1,
  leastHeight: (index: number) => number = () => INTERLINEAR_PX,
): number {
  function addVerses(drawn: number, pixels: number): number {
    let [next, filled] = [drawn, 0];
    while (filled < pixels && next < count) filled += leastHeight(next++);
    return next;
  }
  const least = addVerses(Math.max(0, wanted - 1), innerHeight);
  const [reached, setReached] = useState(0);
  const drawn = Math.max(reached, least);
  const next = addVerses(drawn, PX_PER_FRAME);
  useEffect(() => {
    if (next > drawn) return afterPaint(() => setReached(next));
  }, [next, drawn]);
  return drawn;
}
