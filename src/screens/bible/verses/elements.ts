/**
 * Finds verses and words in the page. Hidden tabs and second panes hold the same ids, so every
 * search starts from an element of the screen that asks.
 */

import { closestElement } from '@/utils/closestElement';

const ROW = '[data-vrow]';
export const VERSE_TEXT = '[data-qm-reader]';
const WORD = '[data-wi]';

export function rowsIn(root: Element): HTMLElement[] {
  return [...root.querySelectorAll<HTMLElement>(ROW)];
}

export function findRow(root: Element, verse: number): HTMLElement | null {
  return root.querySelector(`[data-vrow="${verse}"]`);
}

export function closestRow(element: Element): HTMLElement | null {
  return element.closest(ROW);
}

/** The verse that a row, or anything in it, belongs to. */
export function verseOfRow(element: Element): number {
  return Number(closestRow(element)?.dataset.vrow);
}

/** In reading order; within one verse each stands at its word index. */
export function wordsIn(root: Element | null): HTMLElement[] {
  return [...(root?.querySelectorAll<HTMLElement>(WORD) ?? [])];
}

export function closestWord(target: EventTarget | null): HTMLElement | null {
  return closestElement(target)?.closest(WORD) ?? null;
}
