import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { createPortal } from 'react-dom';
import styles from './Notice.module.css';
import { liftOffControls, noticePlace } from './noticePlace';

const SHOWN_MS = 3500;

interface Props {
  message: string;
  /** What can still be done about it. */
  action?: { label: string; testid?: string; run(): void };
  /** It may come while the user writes: F6 leads to its button, and that back to the text. */
  isUnasked?: boolean;
  testid?: string;
  shownMs?: number;
  /** It was clicked, or its time is over. */
  onClose(): void;
}

/**
 * What passes by, such as "Copied". All notices stand above each other at the foot of the window, and wait
 * there while another window is in use.
 */
export function Notice(props: Props) {
  const { message, action, isUnasked, testid, shownMs = SHOWN_MS, onClose } = props;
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

  const button = useRef<HTMLButtonElement>(null);
  const cameFrom = useRef<Element>(null);
  const hasKey = isUnasked && action !== undefined;
  useEffect(() => {
    if (!hasKey) return;
    function focusButton(event: KeyboardEvent): void {
      if (event.key !== 'F6' || document.activeElement === button.current) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      button.current?.focus();
    }
    window.addEventListener('keydown', focusButton, true);
    return () => window.removeEventListener('keydown', focusButton, true);
  }, [hasKey]);

  function act(): void {
    action?.run();
    if (isUnasked && cameFrom.current instanceof HTMLElement) cameFrom.current.focus();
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
      onFocus={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) cameFrom.current = relatedTarget;
        setFocus(true);
      }}
      onBlur={() => setFocus(false)}
    >
      <button type="button" title="Hide" onClick={onClose}>
        {message}
      </button>
      {action && (
        <button
          ref={button}
          type="button"
          data-testid={action.testid}
          aria-keyshortcuts={hasKey ? 'F6' : undefined}
          className={styles.action}
          onClick={act}
        >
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
