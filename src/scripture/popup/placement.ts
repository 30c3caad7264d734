import type { PopupTrigger } from './useVersePopup';

export interface Point {
  x: number;
  y: number;
}

export interface Size {
  width: number;
  height: number;
}

/** The window down to its bottom bar, and where its page begins below the menu bar. */
export interface Viewport extends Size {
  top: number;
}

type Edges = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

/** The room kept free along the window's edges. */
export const MARGIN = 8;
const WORD_CARD_WIDTH = 400;
const WORD_CARD_MIN_WIDTH = 280;
/** With less, a card shows little but its head, and rather covers its word. */
const WORD_CARD_MIN_HEIGHT = 320;

export function currentViewport(): Viewport {
  const top = document.getElementById('root')?.offsetTop ?? 0;
  const bar = getComputedStyle(document.documentElement).getPropertyValue('--qm-bottom-h');
  return { width: innerWidth, height: innerHeight - (Number.parseFloat(bar) || 0), top };
}

/** Under the middle of the element, else under the pointer, else high in the window's middle. */
export function anchorOf(trigger: PopupTrigger | null | undefined, gap: number): Point {
  if (trigger?.target instanceof Element) {
    const { left, width, bottom } = trigger.target.getBoundingClientRect();
    return { x: left + width / 2, y: bottom + gap };
  }
  return { x: trigger?.clientX || innerWidth / 2, y: (trigger?.clientY || 200) + gap };
}

/** `left` is the pop-up's middle. It opens upward where only that fits, unless it was dragged. */
export function placePopup(anchor: Point, popup: Size, window: Viewport, isDragged = false) {
  const left = middleInside(anchor.x, popup.width, window);
  const minTop = window.top + MARGIN;
  const y = clamp(anchor.y, minTop, window.height - 40);
  const needed = popup.height + 2 * MARGIN;
  if (!isDragged && window.height - y < needed && y - window.top > needed)
    return { left, top: Math.max(minTop, y - 10 - popup.height) };
  return { left, top: clamp(y, minTop, window.height - popup.height - MARGIN) };
}

/**
 * Beside the pop-up where there is room; otherwise under or over the word, on its roomier side.
 * `left` is the card's middle, and `height` what the card would need in full.
 */
export function placeWordCard(word: Edges, popup: Edges, height: number, window: Viewport) {
  const [minTop, maxBottom] = [window.top + MARGIN, window.height - MARGIN];
  const [roomLeft, roomRight] = [popup.left, window.width - popup.right];
  const roomBeside = Math.max(roomLeft, roomRight) - 2 * MARGIN;
  if (roomBeside >= WORD_CARD_MIN_WIDTH) {
    const width = Math.min(WORD_CARD_WIDTH, roomBeside);
    const offset = MARGIN + width / 2;
    const left = roomRight >= roomLeft ? popup.right + offset : popup.left - offset;
    const top = clamp(popup.top, minTop, maxBottom - height);
    return { left, width, top, maxHeight: maxBottom - top };
  }

  const width = Math.min(WORD_CARD_WIDTH, window.width - 4 * MARGIN);
  const left = middleInside((word.left + word.right) / 2, width, window);
  const [above, below] = [word.top - MARGIN - minTop, maxBottom - word.bottom - MARGIN];
  if (Math.max(above, below) < Math.min(height, WORD_CARD_MIN_HEIGHT))
    return { left, width, top: minTop, maxHeight: maxBottom - minTop };
  if (below >= Math.min(height, above))
    return { left, width, top: word.bottom + MARGIN, maxHeight: below };
  return { left, width, top: Math.max(minTop, word.top - MARGIN - height), maxHeight: above };
}

function middleInside(x: number, width: number, window: Size): number {
  return clamp(x, width / 2 + MARGIN, window.width - width / 2 - MARGIN);
}

/** Where both limits cannot hold, the lower one does. */
function clamp(value: number, lowest: number, highest: number): number {
  return Math.max(lowest, Math.min(value, highest));
}
