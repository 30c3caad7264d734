import { CONTROLS, fault, isDisabled, type LookFault, shownElements } from './elements';

const LEAST = 24;

/** What may be smaller, and why. */
const AS_LONG_AS_ITS_TEXT = { '[data-qm-word]': 'The words of a text open cards.' };

/** Controls that are hard to hit, and those that lie under something else. */
export function findTargetFaults(): LookFault[] {
  return shownElements(CONTROLS).flatMap((control) => {
    if (control.matches('label') || isDisabled(control) || isInRunningText(control)) return [];
    if (control.closest(Object.keys(AS_LONG_AS_ITS_TEXT).join())) return [];
    if (getComputedStyle(control).pointerEvents === 'none') return [];
    const { width, height } = control.getBoundingClientRect();
    if (isHit(control) && width >= LEAST && height >= LEAST) return [];
    control.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' });
    if (!isHit(control)) return [fault('covered', control)];
    // A control may be drawn smaller than what it catches.
    const wide = reach(control, 1, 0) + reach(control, -1, 0) + 1;
    const high = reach(control, 0, 1) + reach(control, 0, -1) + 1;
    const isSmall = wide < LEAST || high < LEAST;
    return isSmall ? [fault('small target', control, `${wide} by ${high}`)] : [];
  });
}

function centre(control: Element): [number, number] {
  const { left, top, width, height } = control.getClientRects()[0] ?? new DOMRect();
  return [left + width / 2, top + height / 2];
}

function isHit(control: Element, right = 0, down = 0): boolean {
  const [x, y] = centre(control);
  const hit = document.elementFromPoint(x + right, y + down);
  return Boolean(hit && (control.contains(hit) || hit.closest('label')?.control === control));
}

/** How many more pixels that way still hit the control. */
function reach(control: Element, right: number, down: number): number {
  let pixels = 0;
  while (pixels < LEAST && isHit(control, right * (pixels + 1), down * (pixels + 1))) pixels += 1;
  return pixels;
}

/** A link within a sentence is as high as its line. */
function isInRunningText(control: Element): boolean {
  if (getComputedStyle(control).display !== 'inline') return false;
  let block = control.parentElement;
  while (block && getComputedStyle(block).display === 'inline') block = block.parentElement;
  return (block?.textContent ?? '').trim().length > (control.textContent ?? '').trim().length;
}
