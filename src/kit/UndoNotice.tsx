import { useEffect, useEffectEvent } from 'react';
import { Notice } from './Notice';
import { offerToKeys } from './offeredUndo';
import { showBroughtBack } from './showBroughtBack';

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
  const undoByKeys = useEffectEvent(() => {
    showBroughtBack(onUndo);
    onClose();
  });
  useEffect(() => offerToKeys(undoByKeys), []);

  const undo = { label: 'Undo', testid, run: () => showBroughtBack(onUndo) };
  return <Notice message={message} shownMs={shownMs} action={undo} onClose={onClose} />;
}
