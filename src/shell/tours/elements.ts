import { sleep } from '@/utils/sleep';
import type { TourStep } from './tourStep';

/** For the user to see the ring on what is about to be clicked. */
const LOOK_MS = 1100;
const BETWEEN_CLICKS_MS = 900;
const LOOK_AGAIN_MS = 50;
const MOST_CLICKS = 4;

/** What lies behind an open dialog, or in a hidden tab, is hidden from assistive technology. */
export function isVisibleElement(element: Element): boolean {
  const { width, height } = element.getBoundingClientRect();
  if (width < 1 || height < 1 || element.closest('[aria-hidden="true"]')) return false;
  const { visibility, display } = getComputedStyle(element);
  return visibility !== 'hidden' && display !== 'none';
}

export function findVisible(
  selector: string,
  isWanted: (element: HTMLElement) => boolean = () => true,
): HTMLElement | null {
  const found = document.querySelectorAll<HTMLElement>(selector);
  return [...found].find((element) => isVisibleElement(element) && isWanted(element)) ?? null;
}

/** The whole of a click on the element's middle: some controls act on the press. */
export function clickElement(around: HTMLElement): void {
  const { left, top, width, height } = around.getBoundingClientRect();
  const place = { clientX: left + width / 2, clientY: top + height / 2 };
  const inner = document.elementFromPoint(place.clientX, place.clientY);
  const element = around.contains(inner) ? (inner ?? around) : around;
  const init = { ...place, bubbles: true, cancelable: true, composed: true, detail: 1 };
  element.dispatchEvent(new PointerEvent('pointerdown', init));
  element.dispatchEvent(new MouseEvent('mousedown', init));
  element.dispatchEvent(new PointerEvent('pointerup', init));
  element.dispatchEvent(new MouseEvent('mouseup', init));
  element.dispatchEvent(new MouseEvent('click', init));
}

/** Clicks what the step points at, and then what that has opened, until the step is done. */
export async function clickThrough({ targets, isDone, fallback }: TourStep): Promise<void> {
  const find = () => targets.map((target) => target.find()).find((element) => element) ?? null;
  for (let clicks = 0; clicks < MOST_CLICKS && !isDone?.() && find(); clicks += 1) {
    await sleep(LOOK_MS);
    const element = find();
    if (isDone?.() || !element) break;
    clickElement(element);
    const nextClick = Date.now() + BETWEEN_CLICKS_MS;
    while (!isDone?.() && Date.now() < nextClick) await sleep(LOOK_AGAIN_MS);
  }
  if (!isDone?.()) fallback?.();
}
