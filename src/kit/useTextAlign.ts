import { type RefObject, useMemo } from 'react';
import { usePaneWidth } from './paneWidth';

const SAMPLE = 'In a narrow column, justified lines have wide gaps between their words.';
const LEAST_CHARACTERS = 60;

/** Justified where a line of the element holds enough characters for that. */
export function useTextAlign(
  ref: RefObject<HTMLElement | null>,
  { fontFamily }: { fontFamily: string },
): { align: 'justify' | 'left' } {
  const width = usePaneWidth(ref);
  const isWide = useMemo(() => {
    const pen = width > 0 && document.createElement('canvas').getContext('2d');
    if (!pen || !ref.current) return false;
    pen.font = `${getComputedStyle(ref.current).fontSize} ${fontFamily}`;
    return (pen.measureText(SAMPLE).width / SAMPLE.length) * LEAST_CHARACTERS <= width;
  }, [ref, width, fontFamily]);
  return { align: isWide ? 'justify' : 'left' };
}
