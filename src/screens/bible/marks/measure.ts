import type { WordAnchor } from '@core/bible/words';
import { oneWord } from '../selection/anchors';
import { findRow, verseOfRow, wordsIn } from '../verses/elements';
import type { Box } from './geometry';

/** A word that breaks at its hyphen has a box on each of its lines. */
export function wordBoxes(
  container: Element,
  { verseNum, startWord, endWord }: WordAnchor,
  from = container,
): Box[] {
  const origin = from.getBoundingClientRect();
  return wordsIn(findRow(container, verseNum))
    .slice(startWord, endWord + 1)
    .flatMap((word) => [...word.getClientRects()])
    .map(({ x, y, width, height }) => ({ x: x - origin.x, y: y - origin.y, w: width, h: height }));
}

/** The word whose centre is nearest to a point of the window. */
export function nearestWord(container: Element, x: number, y: number): WordAnchor | undefined {
  let nearest: HTMLElement | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const word of wordsIn(container)) {
    const { left, top, width, height } = word.getBoundingClientRect();
    const distance = Math.hypot(left + width / 2 - x, top + height / 2 - y);
    if (distance < least) [nearest, least] = [word, distance];
  }
  return nearest && oneWord(verseOfRow(nearest), Number(nearest.dataset.wi));
}
