import { type RefObject, useEffect, useEffectEvent } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { moveOfKeys } from '@/kit/textUndo';
import { UndoNotice } from '@/kit/UndoNotice';
import { INSERTS } from '@/shared/sheets/insertTarget';
import { useSelected } from '@/utils/observable';
import { closeUndoNotice, latestStep, sermonUndo, undoStep } from './document/sermonUndo';

interface Props {
  /** The whole screen. */
  scope: RefObject<Element | null>;
  /** False where Ctrl+Z belongs to other texts. */
  hasKeys: boolean;
  onUndone(): void;
}

/** Takes back what has changed the whole sermon, by its notice or by Ctrl+Z. */
export function SermonUndo({ scope, hasKeys, onUndone }: Props) {
  const notice = useSelected(sermonUndo, (state) => state.notice);
  const isVisible = useTabVisible();

  function undo(step: Parameters<typeof undoStep>[0]): void {
    undoStep(step);
    onUndone();
  }

  const undoByKeys = useEffectEvent((event: KeyboardEvent) => {
    const step = moveOfKeys(event) === 'undo' && latestStep();
    const { target } = event;
    if (!step || !(target instanceof Element) || target.closest(`[${INSERTS}]`)) return;
    // A deleted point takes the focus with it, and the keys then reach the page alone.
    if (target !== document.body && !scope.current?.contains(target)) return;
    event.preventDefault();
    undo(step);
  });
  useEffect(() => {
    if (!isVisible || !hasKeys) return;
    const watching = new AbortController();
    // Capturing, it comes before the undo of the field that has the focus.
    addEventListener('keydown', undoByKeys, { capture: true, signal: watching.signal });
    return () => watching.abort();
  }, [isVisible, hasKeys]);

  // One from another device waits until the user is here.
  if (!notice || !isVisible) return null;
  return (
    <UndoNotice
      key={sermonUndo.get().steps.indexOf(notice.step)}
      message={notice.message}
      onUndo={() => undo(notice.step)}
      onClose={() => closeUndoNotice(notice)}
    />
  );
}
