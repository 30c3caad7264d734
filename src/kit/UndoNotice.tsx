import { emit } from '@contract/events';
import { useEffect, useEffectEvent, useRef } from 'react';
import { Notice } from './Notice';
import { showBroughtBack } from './showBroughtBack';
import { keepForKeys, offerToKeys } from './undoKeys';

const SHOWN_MS = 8000;

interface Props {
  /** What was done: "Removed from the bibliography". */
  message: string;
  shownMs?: number;
  testid?: string;
  /** Ctrl+Z can do it also once the notice is gone, on whatever screen. */
  isKept?: boolean;
  onUndo(): void;
  /** It was taken back, or the time for it is over. */
  onClose(): void;
}

/** Offers for a while to take back what was done, also by Ctrl+Z. */
export function UndoNotice(props: Props) {
  const { message, shownMs = SHOWN_MS, testid, isKept, onUndo, onClose } = props;
  const isUndone = useRef(false);
  const undoNow = () => {
    isUndone.current = true;
    showBroughtBack(onUndo);
  };
  function close(): void {
    if (isKept && !isUndone.current)
      keepForKeys(() => {
        showBroughtBack(onUndo);
        // It may come back on another screen.
        emit('qm-link-toast', { message: `Undone: ${message}` });
      });
    onClose();
  }

  const undoByKeys = useEffectEvent(() => {
    undoNow();
    close();
  });
  useEffect(() => offerToKeys(undoByKeys), []);

  const undo = { label: 'Undo', testid, run: undoNow };
  return <Notice message={message} shownMs={shownMs} action={undo} onClose={close} />;
}
