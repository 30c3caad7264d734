/** A reading place as "this line, so far below the top", which survives a new layout. */

import { oneLine } from '@core/text/oneLine';
import { layOutGroupOf } from '@/kit/bringIntoView';
import { firstLineBelow, topOfLine } from '@/kit/textLine';
import type { PlacedLine } from '@/shared/library/readingProgress';
import { firstEndingBelow } from '@/utils/firstEndingBelow';
import {
  blockElements,
  blocksNear,
  firstParagraphBelow,
  paragraphElement,
  paragraphElements,
  paragraphIndexOf,
} from './elements';

/**
 * Offsets are pixels from the top of the view, negative for an element that begins above it.
 * `snip` is the opening of the element's text, by which it is found again when its index has
 * changed.
 */
export interface ReadingAnchor {
  para?: number;
  /** Position among all blocks of the section, where no paragraph starts near the top. */
  block?: number;
  offset: number;
  line?: PlacedLine;
  snip?: string;
}

/**
 * A share of the view's height: in a view 800 pixels high, a paragraph may start up to 320 below
 * the top.
 */
const NEAR_TOP = 0.4;

const topOf = (element: Element) => element.getBoundingClientRect().top;
const snipOf = (element: Element) => oneLine(element.textContent ?? '').slice(0, 60);

export function captureReadingAnchor(view: Element, section: number): ReadingAnchor | null {
  const top = topOf(view);
  function placeOf(element: Element) {
    const offset = Math.round(topOf(element) - top);
    // An element that begins above the top may wrap differently next time, so its own offset would
    // lead to other words. The line at the top is recorded as well.
    const line = offset < 0 ? lineAt(element, top) : undefined;
    return { offset, line, snip: snipOf(element) || undefined };
  }

  const paragraph = firstParagraphBelow(view, section, top + 1);
  if (paragraph && topOf(paragraph) - top <= view.clientHeight * NEAR_TOP) {
    return { para: paragraphIndexOf(paragraph), ...placeOf(paragraph) };
  }
  const block = firstEndingBelow(blocksNear(view, top + 1), top + 1);
  return block ? { block: blockElements(view).indexOf(block), ...placeOf(block) } : null;
}

function lineAt(element: Element, top: number): PlacedLine | undefined {
  const line = firstLineBelow(element, top);
  if (!line) return undefined;
  return { ...line, offset: Math.round((topOfLine(element, line) ?? top) - top) };
}

/** False when its element is not drawn. */
export function applyReadingAnchor(view: Element, section: number, anchor: ReadingAnchor): boolean {
  const element = elementOf(view, section, anchor);
  if (!element) return false;
  // Has to come before the measuring below, since a group's height may change when it is laid out.
  layOutGroupOf(element);
  const { line, offset } = anchor;
  const lineTop = line && topOfLine(element, line);
  // With the view's top at 100, a line now at 500 that was 12 below the top gives 488, so the view
  // scrolls by 388 and the line ends at 112.
  const top = line && lineTop !== undefined ? lineTop - line.offset : topOf(element) - offset;
  const distance = top - topOf(view);
  // The restore calls this repeatedly while it holds a place; differences under a pixel cause no
  // further scrolling.
  if (Math.abs(distance) >= 1) view.scrollTop += distance;
  return true;
}

/**
 * The index is believed only if the text there still opens with `snip`. Otherwise the first
 * element with that opening wins, and failing that the one at the index.
 */
function elementOf(view: Element, section: number, { para, block, snip }: ReadingAnchor) {
  const candidates = block === undefined ? paragraphElements(view, section) : blockElements(view);
  const expected =
    (block === undefined ? null : candidates[block]) ??
    (para === undefined ? null : paragraphElement(view, section, para));
  if (!snip || (expected && snipOf(expected) === snip)) return expected;
  return candidates.find((it) => snipOf(it) === snip) ?? expected;
}
