import { type RefObject, useEffect } from 'react';

/**
 * A card that was opened from the keyboard takes the focus, and gives it back when it closes. After
 * a click the focus stays where it is, in the note that is being written, for one.
 */
export function useKeyboardFocus(card: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const opener = document.activeElement;
    if (!(opener instanceof HTMLElement) || !opener.matches(':focus-visible:read-only')) return;
    card.current?.focus({ preventScroll: true });
    return () => {
      if (document.activeElement === document.body) opener.focus({ preventScroll: true });
    };
  }, [card]);
}
