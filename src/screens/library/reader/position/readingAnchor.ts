/** A reading place as "this element, so far below the top", which survives a new layout. */

import { oneLine } from '@core/text/oneLine';
import { layOutGroupOf } from '@/kit/bringIntoView';
import { firstEndingBelow } from '@/utils/firstEndingBelow';
import {
  blockElements,
  blocksNear,
  firstParagraphBelow,
  paragraphElement,
  paragraphElements,
  paragraphIndexOf,
} from './elements';

export interface ReadingAnchor {
  para?: number;
  /** Position among all blocks of the section, where no paragraph starts near the top. */
  block?: number;
  offset: number;
  snip?: string;
}

const NEAR_TOP = 0.4;

const topOf = (element: Element) => element.getBoundingClientRect().top;
const snipOf = (element: Element) => oneLine(element.textContent ?? '').slice(0, 60);

export function captureReadingAnchor(view: Element, section: number): ReadingAnchor | null {
  const top = topOf(view);
  const placeOf = (element: Element) => ({
    offset: Math.round(topOf(element) - top),
    snip: snipOf(element) || undefined,
  });

  const paragraph = firstParagraphBelow(view, section, top + 1);
  if (paragraph && topOf(paragraph) - top <= view.clientHeight * NEAR_TOP) {
    return { para: paragraphIndexOf(paragraph), ...placeOf(paragraph) };
  }
  const block = firstEndingBelow(blocksNear(view, top + 1), top + 1);
  return block ? { block: blockElements(view).indexOf(block), ...placeOf(block) } : null;
}

/** False when its element is not drawn. */
export function applyReadingAnchor(view: Element, section: number, anchor: ReadingAnchor): boolean {
  const element = elementOf(view, section, anchor);
  if (!element) return false;
  layOutGroupOf(element);
  view.scrollTop += topOf(element) - topOf(view) - anchor.offset;
  return true;
}

function elementOf(view: Element, section: number, { para, block, snip }: ReadingAnchor) {
  const candidates = block === undefined ? paragraphElements(view, section) : blockElements(view);
  const expected =
    (block === undefined ? null : candidates[block]) ??
    (para === undefined ? null : paragraphElement(view, section, para));
  if (!snip || (expected && snipOf(expected) === snip)) return expected;
  return candidates.find((it) => snipOf(it) === snip) ?? expected;
}

export function isSamePlace(saved: ReadingAnchor, now: ReadingAnchor | null): boolean {
  if (!now || Math.abs(saved.offset - now.offset) > 2) return false;
  if (saved.snip && now.snip) return saved.snip === now.snip;
  return saved.block === undefined ? saved.para === now.para : saved.block === now.block;
}
