import type { InkPoint, InkWord } from '@/store/ink';
import type { Box, Point } from '../marks/geometry';
import { union } from '../marks/geometry';

/**
 * Ink is stored in fractions of its verse's width, which fit only while the lines break as they did.
 * So it also remembers the words of the line that it was drawn on, and goes where they go.
 */

/** Where a verse and its words stand, in pixels from the row's top left corner. */
export interface VerseLayout {
  width: number;
  /** Each at its word index. */
  words: readonly Box[];
}

/** Ink higher than this, in lines, is drawn round a passage, and not on words. */
const MOST_LINES = 2.4;
/** People underline closer to the next line than to the middle of their own. */
const UNDERLINE_SHARE = 0.15;

/** The words of one line under these points, if they are drawn on a line. */
export function wordsUnder(
  points: readonly InkPoint[],
  { width, words }: VerseLayout,
): InkWord[] | undefined {
  const ink = union(points.map(([x, y]) => ({ x: x * width, y: y * width, w: 0, h: 0 })));
  const touched = words
    .map((box, word) => ({ box, word }))
    .filter(({ box }) => box.w > 0 && box.x <= ink.x + ink.w && ink.x <= box.x + box.w);
  const distance = ({ box }: (typeof touched)[number]) =>
    Math.abs(box.y + box.h / 2 - (ink.y + ink.h / 2 - UNDERLINE_SHARE * box.h));
  const nearest = touched.reduce<(typeof touched)[number] | undefined>(
    (best, it) => (best && distance(best) <= distance(it) ? best : it),
    undefined,
  );
  if (!nearest || ink.h > MOST_LINES * nearest.box.h || distance(nearest) > nearest.box.h)
    return undefined;
  return touched
    .filter(({ box }) => Math.abs(box.y - nearest.box.y) < nearest.box.h / 2)
    .map(({ box: { x, y, w, h }, word }) => [
      word,
      ...([x, y, w, h].map((pixels) => toFraction(pixels, width)) as [
        number,
        number,
        number,
        number,
      ]),
    ]);
}

/** The points in pixels, in one piece for each line on which their words stand now. */
export function followWords(
  points: readonly InkPoint[],
  under: readonly InkWord[] | undefined,
  { width, words }: VerseLayout,
): Point[][] {
  const moves = under?.flatMap(([word, x, y, w, h]) => {
    const now = words[word];
    return now ? { x, y, right: x + w, scale: now.h / h, now } : [];
  });
  if (!moves?.length) return [points.map(([x, y]) => ({ x: x * width, y: y * width }))];

  const pieces: Point[][] = [];
  let line: number | undefined;
  for (const [x, y] of points) {
    const away = (it: (typeof moves)[number]) => Math.max(it.x - x, x - it.right);
    const move = moves.reduce((best, it) => (away(it) < away(best) ? it : best));
    const isSameLine = line !== undefined && Math.abs(move.now.y - line) < move.now.h / 2;
    if (!isSameLine) pieces.push([]);
    line = move.now.y;
    pieces.at(-1)?.push({
      x: move.now.x + (x - move.x) * move.scale,
      y: move.now.y + (y - move.y) * move.scale,
    });
  }
  return pieces;
}

export function toFraction(pixels: number, width: number): number {
  return Math.round((pixels / width) * 10_000) / 10_000;
}
