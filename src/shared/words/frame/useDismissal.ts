import { emit, on } from '@contract/events';
import { marks } from '@contract/marks';
import { type RefObject, useEffect, useEffectEvent } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

/** Pressed, these close no card: a word, which changes it, and whatever lies over the panes. */
const KEEPS_CARD = `[data-qm-opens-cards] [data-qm-word], [data-qm-owns-click], [${marks.overlay}], .MuiModal-root, .MuiPopper-root`;
/** These take the Escape key before the card does. */
const OVER_CARD = `[${marks.overlay}="verse-popup"], .MuiModal-root:not(.MuiModal-hidden)`;

let cardsOpened = 0;

/**
 * Any card closes when another opens. One that the user has docked otherwise stays beside the text;
 * any other closes with the next press elsewhere, or with its tab.
 */
export function useDismissal(
  card: RefObject<HTMLElement | null>,
  isKept: boolean,
  onClose: () => void,
): void {
  const close = useEffectEvent(onClose);

  const isTabVisible = useTabVisible();
  useEffect(() => {
    if (!isTabVisible && !isKept) close();
  }, [isTabVisible, isKept]);

  const press = useEffectEvent(({ target }: MouseEvent) => {
    if (!isKept && target instanceof Element && !target.closest(KEEPS_CARD)) onClose();
  });
  const pressKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key !== 'Escape' || document.querySelector(OVER_CARD)) return;
    if (isKept && !card.current?.contains(event.target as Node)) return;
    // Screens leave a handled Escape alone, so their panels stay open.
    event.preventDefault();
    onClose();
  });

  useEffect(() => {
    const id = ++cardsOpened;
    emit('qm-word-card-open', { id });
    const stops = [
      on('qm-word-card-open', (newest) => newest.id !== id && close()),
      on('qm-close-word-popup', () => close()),
    ];
    const handlePress = (event: MouseEvent) => press(event);
    const handleKey = (event: KeyboardEvent) => pressKey(event);
    document.addEventListener('mousedown', handlePress, true);
    document.addEventListener('keydown', handleKey, true);
    return () => {
      for (const stop of stops) stop();
      document.removeEventListener('mousedown', handlePress, true);
      document.removeEventListener('keydown', handleKey, true);
    };
  }, []);
}
