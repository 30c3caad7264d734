import { marks } from '@contract/marks';
import { flushSync } from 'react-dom';
import { isTyping } from '@/utils/isTyping';

const CONTROLS = `[${marks.tabContainer}] :is(a[href], button, input, textarea, [tabindex="0"])`;
/** A list that reads many records has it later. What comes after that long was not brought back. */
const LONGEST_WAIT_MS = 10_000;

/**
 * Takes back a deletion, and gives what has come back the focus, which brings it into view. The control
 * that has the focus stands further down now, and may be one that deletes the next thing.
 */
export function showBroughtBack(bringBack: () => void): void {
  const before = new Set(document.querySelectorAll(CONTROLS));
  flushSync(bringBack);
  const waiting = new AbortController();
  const stop = () => waiting.abort();
  setTimeout(stop, LONGEST_WAIT_MS);
  for (const move of ['keydown', 'pointerdown', 'wheel'])
    addEventListener(move, stop, { capture: true, signal: waiting.signal });

  const isBack = (it: Element) => !before.has(it) && it.checkVisibility();
  function look(): void {
    const back = [...document.querySelectorAll<HTMLElement>(CONTROLS)].find(isBack);
    if (back) back.focus();
    else
      requestAnimationFrame(() => {
        if (!waiting.signal.aborted && !isTyping({ target: document.activeElement })) look();
      });
  }
  look();
}
