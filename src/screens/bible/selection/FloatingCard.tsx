/*
 * A small toolbar is placed above an anchor with Popper and closed through listeners on the whole
 * document. The listeners last as long as the card is mounted, and the caller must unmount it when
 * onClose is called. Tab brings the focus in from the page, and unmounting gives it back.
 */
import { marks } from '@contract/marks';
import Popper from '@mui/material/Popper';
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { closestElement } from '@/utils/closestElement';
import styles from './cards.module.css';

export interface CardAnchor {
  /**
   * Measured whenever the card is placed, so the anchor need not be an element.
   */
  getBoundingClientRect(): DOMRect;
  /** The card follows the scrolling of this element. */
  contextElement?: Element;
}

interface Props {
  anchor: CardAnchor;
  label: string;
  onClose(): void;
  children: ReactNode;
}

/**
 * Kept outside the component so that each render passes the same array.
 */
const POPPER_MODIFIERS = [
  { name: 'offset', options: { offset: [0, 8] } },
  { name: 'preventOverflow', options: { padding: 8, altAxis: true, tether: false } },
];

/** Stands above its anchor until a press elsewhere, or Escape. The Tab key leads into it. */
export function FloatingCard({ anchor, label, onClose, children }: Props) {
  // The listeners are added once, yet call the onClose of the latest render.
  const close = useEffectEvent(onClose);
  const card = useRef<HTMLDivElement>(null);

  useEffect(() => {
    // Where the focus was before Tab moved it into the card. It stays null if Tab was not used.
    let origin: HTMLElement | null = null;

    function onPress({ target }: MouseEvent) {
      if (!closestElement(target)?.closest('[data-qm-keep-open]')) close();
    }
    function onKey(event: KeyboardEvent) {
      const focused = document.activeElement as HTMLElement | null;
      // Once the focus is inside, Tab moves between the buttons as usual.
      const enters = event.key === 'Tab' && !event.shiftKey && !card.current?.contains(focused);
      if (event.defaultPrevented || !(enters || event.key === 'Escape')) return;
      event.preventDefault();
      if (!enters) return close();
      origin = focused;
      card.current?.querySelector('button')?.focus();
    }
    // Capturing sees the press even if an element below stops it from bubbling.
    document.addEventListener('mousedown', onPress, true);
    document.addEventListener('keydown', onKey);
    return () => {
      document.removeEventListener('mousedown', onPress, true);
      document.removeEventListener('keydown', onKey);
      // The focus falls to the body when the focused button is removed. If something else has it
      // by now, it is left there.
      if (document.activeElement === document.body) origin?.focus({ preventScroll: true });
    };
  }, []);

  return (
    <Popper
      open
      anchorEl={anchor}
      placement="top"
      modifiers={POPPER_MODIFIERS}
      role="presentation"
      className={styles.layer}
    >
      <div
        ref={card}
        role="toolbar"
        aria-label={label}
        className={styles.card}
        data-qm-keep-open="1"
        {...{ [marks.overlay]: 'bible-card', [marks.tap]: '' }}
        // A press on the card must leave the selection as it is.
        onMouseDown={(event) => event.preventDefault()}
      >
        {children}
      </div>
    </Popper>
  );
}
