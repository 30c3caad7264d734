import { marks } from '@contract/marks';
import { flushSync } from 'react-dom';

const CONTROLS = `[${marks.tabContainer}] :is(a[href], button, input, textarea, [tabindex="0"])`;

/**
 * Takes back a deletion, and gives what has come back the focus, which brings it into view. The control
 * that has the focus stands further down now, and may be one that deletes the next thing.
 */
export function showBroughtBack(bringBack: () => void): void {
  const before = new Set(document.querySelectorAll(CONTROLS));
  flushSync(bringBack);
  const isBack = (it: Element) => !before.has(it) && it.checkVisibility();
  [...document.querySelectorAll<HTMLElement>(CONTROLS)].find(isBack)?.focus();
}
