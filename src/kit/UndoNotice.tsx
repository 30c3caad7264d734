import { useEffect, useEffectEvent } from 'react';
import { isTyping } from '@/utils/isTyping';
import { Notice } from './Notice';
import { moveOfKeys } from './textUndo';

const SHOWN_MS = 8000;

interface Props {
  /** What was done: "Removed from the bibliography". */
  message: string;
  shownMs?: number;
  testid?: string;
  onUndo(): void;
  /** It was taken back, or the time for it is over. */
  onClose(): void;
}

/** Offers for a while to take back what was done, also by Ctrl+Z. */
export function UndoNotice({ message, shownMs = SHOWN_MS, testid, onUndo, onClose }: Props) {
  const undoByKeys = useEffectEvent((event: KeyboardEvent) => {
    if (moveOfKeys(event) !== 'undo' || event.defaultPrevented || isTyping(event)) return;
    event.preventDefault();
    onUndo();
    onClose();
  });
  useEffect(() => {
    const listener = (event: KeyboardEvent) => undoByKeys(event);
    addEventListener('keydown', listener);
    return () => removeEventListener('keydown', listener);
  }, []);

  const undo = { label: 'Undo', testid, run: onUndo };
  return <Notice message={message} shownMs={shownMs} action={undo} onClose={onClose} />;
}
