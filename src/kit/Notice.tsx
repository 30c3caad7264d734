import { useEffect, useEffectEvent, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { createPortal } from 'react-dom';
import styles from './Notice.module.css';
import { liftOffControls, noticePlace } from './noticePlace';

const SHOWN_MS = 3500;

interface Props {
  message: string;
  /** What can still be done about it. */
  action?: { label: string; testid?: string; run(): void };
  testid?: string;
  shownMs?: number;
  /** It was clicked, or its time is over. */
  onClose(): void;
}

/**
 * What passes by, such as "Copied". All notices stand above each other at the foot of the window, and wait
 * there while another window is in use.
 */
export function Notice({ message, action, testid, shownMs = SHOWN_MS, onClose }: Props) {
  const [place] = useState(() => noticePlace(styles.place ?? ''));
  const [isPointedAt, setPointedAt] = useState(false);
  const [hasFocus, setFocus] = useState(false);
  const isHeld = isPointedAt || hasFocus;
  const isInUse = useSyncExternalStore(subscribeFocus, () => document.hasFocus());
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (isHeld || !isInUse) return;
    const timer = setTimeout(close, shownMs);
    return () => clearTimeout(timer);
  }, [isHeld, isInUse, shownMs]);

  useLayoutEffect(() => {
    // An open dialog hides from screen readers whatever stood beside it.
    place.removeAttribute('aria-hidden');
    liftOffControls(place);
  }, [place]);

  function act(): void {
    action?.run();
    onClose();
  }

  return createPortal(
    <div
      role="status"
      data-testid={testid}
      className={styles.notice}
      // It may come under a mouse that rests, and would then never go.
      onPointerMove={({ movementX, movementY }) => {
        if (movementX || movementY) setPointedAt(true);
      }}
      onPointerLeave={() => setPointedAt(false)}
      onFocus={() => setFocus(true)}
      onBlur={() => setFocus(false)}
    >
      <button type="button" title="Hide" onClick={onClose}>
        {message}
      </button>
      {action && (
        <button type="button" data-testid={action.testid} className={styles.action} onClick={act}>
          {action.label}
        </button>
      )}
    </div>,
    place,
  );
}

function subscribeFocus(listener: () => void): () => void {
  window.addEventListener('focus', listener);
  window.addEventListener('blur', listener);
  return () => {
    window.removeEventListener('focus', listener);
    window.removeEventListener('blur', listener);
  };
}
