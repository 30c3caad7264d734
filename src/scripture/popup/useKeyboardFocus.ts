import { type RefObject, useEffect } from 'react';
import { keepTabInside } from '@/kit/tabStops';

/**
 * A card that was opened from the keyboard takes the focus, keeps it, and gives it back when it
 * closes. After a click the focus stays where it is, in the note that is being written, for one.
 */
export function useKeyboardFocus(card: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const opener = document.activeElement;
    if (!(opener instanceof HTMLElement) || !opener.matches(':focus-visible:read-only')) return;
    const element = card.current;
    const onKeyDown = (event: KeyboardEvent) => element && keepTabInside(element, event);
    element?.addEventListener('keydown', onKeyDown);
    element?.focus({ preventScroll: true });
    return () => {
      element?.removeEventListener('keydown', onKeyDown);
      if (document.activeElement === document.body) opener.focus({ preventScroll: true });
    };
  }, [card]);
}
