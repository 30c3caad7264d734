import { flushSync } from 'react-dom';

/**
 * Gives the focus to a control of what the user has just made, and so brings it into view: it may stand
 * far from the button that made it. A dialog must be closed by then, or it would take the focus back.
 */
export function showMade(screen: Element | null, control: string): void {
  flushSync(() => {});
  screen?.querySelector<HTMLElement>(control)?.focus();
}
