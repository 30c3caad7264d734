import { marks } from '@contract/marks';
import { useEffect, useEffectEvent } from 'react';

/** Time for the press to become a click on another reference, which replaces the pop-up instead. */
const CLOSE_DELAY_MS = 150;

const OWN_CARDS = `[${marks.overlay}="verse-popup"], [${marks.overlay}="word-popup"]`;

export function useDismissal(handlers: { onEscape(): void; onPressOutside(): void }): void {
  const onEscape = useEffectEvent(handlers.onEscape);
  const onPressOutside = useEffectEvent(handlers.onPressOutside);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;

    function handleKey(event: KeyboardEvent) {
      if (event.key !== 'Escape') return;
      // Screens leave a handled Escape alone, so their panels stay open.
      event.preventDefault();
      onEscape();
    }
    function handlePress({ target }: MouseEvent) {
      if (target instanceof Element && target.closest(OWN_CARDS)) return;
      clearTimeout(timer);
      timer = setTimeout(onPressOutside, CLOSE_DELAY_MS);
    }

    document.addEventListener('keydown', handleKey, true);
    document.addEventListener('mousedown', handlePress, true);
    return () => {
      clearTimeout(timer);
      document.removeEventListener('keydown', handleKey, true);
      document.removeEventListener('mousedown', handlePress, true);
    };
  }, []);
}
