import { useEffect, useEffectEvent } from 'react';
import { isTyping } from '@/utils/isTyping';
import { Notice } from './Notice';
import { showBroughtBack } from './showBroughtBack';
import { moveOfKeys } from './textUndo';

const SHOWN_MS = 8000;
const MODIFIERS = ['Control', 'Meta', 'Shift', 'Alt'];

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
    if (moveOfKeys(event) !== 'undo' || event.defaultPrevented) return;
    event.preventDefault();
    event.stopPropagation();
    showBroughtBack(onUndo);
    onClose();
  });
  useEffect(() => {
    const controller = new AbortController();
    const { signal } = controller;
    // In a text the keys take back what was typed there, unless nothing has been done since.
    let isLatest = true;
    const atOnce = (event: KeyboardEvent) => {
      if (MODIFIERS.includes(event.key)) return;
      if (isLatest) undoByKeys(event);
      isLatest = false;
    };
    const later = (event: KeyboardEvent) => !isTyping(event) && undoByKeys(event);
    const outdate = () => {
      isLatest = false;
    };
    addEventListener('keydown', atOnce, { signal, capture: true });
    addEventListener('keydown', later, { signal });
    addEventListener('pointerdown', outdate, { signal, capture: true });
    return () => controller.abort();
  }, []);

  const undo = { label: 'Undo', testid, run: () => showBroughtBack(onUndo) };
  return <Notice message={message} shownMs={shownMs} action={undo} onClose={onClose} />;
}
