import type { PopupTrigger } from './useVersePopup';

export interface Point {
  x: number;
  y: number;
}

export interface Size {
  width: number;
  height: number;
}

/** The room kept free along the window's edges. */
const MARGIN = 8;
const WORD_CARD_WIDTH = 400;

/** Under the middle of the element, else under the pointer, else high in the window's middle. */
export function anchorOf(trigger: PopupTrigger | null | undefined, gap: number): Point {
  if (trigger?.target instanceof Element) {
    const { left, width, bottom } = trigger.target.getBoundingClientRect();
    return { x: left + width / 2, y: bottom + gap };
  }
  return { x: trigger?.clientX || innerWidth / 2, y: (trigger?.clientY || 200) + gap };
}

/** `left` is the pop-up's middle. It opens upward where only that fits, unless it was dragged. */
export function placePopup(anchor: Point, popup: Size, window: Size, isDragged = false) {
  const left = middleInside(anchor.x, popup.width, window);
  const y = clamp(anchor.y, MARGIN, window.height - 40);
  const needed = popup.height + 2 * MARGIN;
  if (!isDragged && window.height - y < needed && y > needed)
    return { left, top: Math.max(MARGIN, y - 10 - popup.height) };
  return { left, top: clamp(y, MARGIN, window.height - popup.height - MARGIN) };
}

/** With little room below its word, the card starts at the window's top and ends above the word. */
export function placeWordCard({ x, y }: Point, window: Size) {
  const width = Math.min(WORD_CARD_WIDTH, window.width - 4 * MARGIN);
  const left = middleInside(x, width, window);
  const below = window.height - y - MARGIN;
  const above = y - 24;
  if (above > below && below < 420)
    return { left, width, top: MARGIN, maxHeight: Math.max(200, above) };
  const top = clamp(y, MARGIN, window.height - 240);
  return { left, width, top, maxHeight: Math.max(200, window.height - top - MARGIN) };
}

function middleInside(x: number, width: number, window: Size): number {
  return clamp(x, width / 2 + MARGIN, window.width - width / 2 - MARGIN);
}

/** Where both limits cannot hold, the lower one does. */
function clamp(value: number, lowest: number, highest: number): number {
  return Math.max(lowest, Math.min(value, highest));
}
