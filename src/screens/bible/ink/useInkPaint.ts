import { colorUnderFilter } from '@/kit/nightFilter';
import { useNightMode } from '@/kit/nightMode';

const BLACK = '#000000';

/** Ink keeps its colour at night, but for black, which would vanish in the dark as the text would. */
export function useInkPaint(): (color: string) => string {
  const [isNight] = useNightMode();
  return (color) => (isNight && color !== BLACK ? colorUnderFilter(color, 1) : color);
}
