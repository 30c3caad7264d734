import { useEffect, useState } from 'react';
import { afterPaint } from '@/utils/afterPaint';

/** No verse with a gloss under each word is lower. */
const INTERLINEAR_PX = 90;
const PX_PER_FRAME = 540;

/**
 * How many verses to draw now: what fills the pane, and a few more with each frame, so that the
 * longest chapter holds up none. The component is mounted anew for each chapter. A verse that is to
 * be scrolled to needs all those before it.
 */
export function useVersesInStages(count: number, wanted = 1, leastHeight = INTERLINEAR_PX): number {
  const least = wanted + Math.ceil(innerHeight / leastHeight);
  const perFrame = Math.ceil(PX_PER_FRAME / leastHeight);
  const [drawn, setDrawn] = useState(least);
  const isDone = drawn >= count;
  useEffect(() => {
    if (!isDone) return afterPaint(() => setDrawn(drawn + perFrame));
  }, [drawn, isDone, perFrame]);
  return Math.max(drawn, least);
}
