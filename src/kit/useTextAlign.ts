/*
 * Estimates how many characters fit on a line of an element, and chooses justified text from 60
 * on. The pane's width is divided by the average character width of a sample text, measured on a
 * canvas in the font concerned and kept for each script and font. Until there is a width and an
 * element, the answer is left with 0 characters.
 */
import type { RefObject } from 'react';
import { usePaneWidth } from './paneWidth';

const SAMPLES = {
  latin:
    'In the beginning was the Word, and the Word was with God, and the Word was God. The same was in the beginning with God.',
  greek:
    'Ἐν ἀρχῇ ἦν ὁ λόγος, καὶ ὁ λόγος ἦν πρὸς τὸν θεόν, καὶ θεὸς ἦν ὁ λόγος. οὗτος ἦν ἐν ἀρχῇ πρὸς τὸν θεόν.',
};
const LEAST_CHARACTERS = 60;

interface Options {
  /** Both are the element's own unless given. */
  fontSizePx?: number;
  fontFamily?: string;
  script?: keyof typeof SAMPLES;
}

/** Justified where a line of the element holds enough characters for that. */
export function useTextAlign(
  ref: RefObject<HTMLElement | null>,
  { fontSizePx, fontFamily, script = 'latin' }: Options = {},
): { align: 'justify' | 'left'; chars: number } {
  const width = usePaneWidth(ref);
  if (!width || !ref.current) return { align: 'left', chars: 0 };
  const own = getComputedStyle(ref.current);
  const size = fontSizePx ?? (Number.parseFloat(own.fontSize) || 16);
  const chars = width / averageWidth(script, size, fontFamily ?? (own.fontFamily || 'serif'));
  // Compared before rounding: 59.6 characters give left, though `chars` says 60.
  return { align: chars >= LEAST_CHARACTERS ? 'justify' : 'left', chars: Math.round(chars) };
}

const measured = new Map<string, number>();
let pen: CanvasRenderingContext2D | null | undefined;

function averageWidth(script: keyof typeof SAMPLES, size: number, family: string): number {
  const font = `${size}px ${family}`;
  const key = `${script}|${font}`;
  const known = measured.get(key);
  if (known) return known;
  pen ??= document.createElement('canvas').getContext('2d');
  if (pen) pen.font = font;
  const sample = SAMPLES[script];
  const average = (pen?.measureText(sample).width ?? 0) / sample.length;
  // A width of zero, as without a canvas context, is not kept, so the next call measures again;
  // meanwhile half the font size serves, 8px at size 16.
  if (average) measured.set(key, average);
  return average || size / 2;
}
