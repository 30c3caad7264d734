import { flushSync } from 'react-dom';

/**
 * Closes a menu, and only then does what was chosen in it. As it closes, a menu gives the focus back
 * to where it came from, and would take it from an editor that the choice has just opened.
 */
export function closeThen<Result>(close: () => void, act: () => Result): Result {
  flushSync(close);
  return act();
}
