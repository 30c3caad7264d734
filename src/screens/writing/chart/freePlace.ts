import { type Point, pointIn } from '../drawing/useDrawing';
import { BOX_WIDTH } from './chartItems';

/** Of one line, with room below it. */
const HEIGHT = 7;
const EDGE = 2;
const GAP = 1;

/** Where something new covers the least of what is on the sheet; the first such place, as one reads. */
export function freePlace(sheet: HTMLElement): Point {
  const taken = [...sheet.querySelectorAll('[data-sheet-item], [data-sheet-mark]')].map((it) => {
    const { left, top, right, bottom } = it.getBoundingClientRect();
    return [
      pointIn(sheet, { clientX: left, clientY: top }),
      pointIn(sheet, { clientX: right, clientY: bottom }),
    ] as const;
  });
  const coveredAt = ([x, y]: Point) =>
    taken.reduce((sum, [[left, top], [right, bottom]]) => {
      const across = Math.min(x + BOX_WIDTH, right + GAP) - Math.max(x, left - GAP);
      const down = Math.min(y + HEIGHT, bottom + GAP) - Math.max(y, top - GAP);
      return sum + Math.max(0, across) * Math.max(0, down);
    }, 0);

  let best: Point = [EDGE, EDGE];
  let least = coveredAt(best);
  for (let y = EDGE; least > 0 && y <= 100 - EDGE - HEIGHT; y += 1)
    for (let x = EDGE; least > 0 && x <= 100 - EDGE - BOX_WIDTH; x += 1) {
      const covered = coveredAt([x, y]);
      if (covered < least) [best, least] = [[x, y], covered];
    }
  return best;
}
