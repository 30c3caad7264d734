import { marks } from '@contract/marks';
import Popper from '@mui/material/Popper';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { closestElement } from '../verses/elements';
import styles from './cards.module.css';

export interface CardAnchor {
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

const POPPER_MODIFIERS = [
  { name: 'offset', options: { offset: [0, 8] } },
  { name: 'preventOverflow', options: { padding: 8, altAxis: true, tether: false } },
];

/** Stands above its anchor until a press elsewhere, or Escape. */
export function FloatingCard({ anchor, label, onClose, children }: Props) {
  const close = useEffectEvent(onClose);

  useEffect(() => {
    function onPress({ target }: MouseEvent) {
      if (!closestElement(target)?.closest('[data-qm-keep-open]')) close();
    }
    function onKey(event: KeyboardEvent) {
      if (event.key !== 'Escape' || event.defaultPrevented) return;
      event.preventDefault();
      close();
    }
    document.addEventListener('mousedown', onPress, true);
    document.addEventListener('keydown', onKey);
    return () => {
      document.removeEventListener('mousedown', onPress, true);
      document.removeEventListener('keydown', onKey);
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
