import { flushSync } from 'react-dom';
import { bringIntoView } from './bringIntoView';

/**
 * Shows what the user has just made, which may stand far below the button that made it, and gives the
 * focus to its first control, or to the field where it is written. Its dialog must be closed by then.
 */
export function showMade(screen: Element | null, selector: string): void {
  flushSync(() => {});
  const made = screen?.querySelector(selector);
  if (!screen || !made) return;
  bringIntoView(screen, made, 'nearest');
  const control =
    made.querySelector<HTMLElement>('input[type="text"]') ?? made.querySelector('button');
  control?.focus({ preventScroll: true });
}
