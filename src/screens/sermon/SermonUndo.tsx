import { type RefObject, useEffect, useEffectEvent, useState } from 'react';
import { showBroughtBack } from '@/kit/showBroughtBack';
import { useTabVisible } from '@/kit/tabVisible';
import { moveOfKeys } from '@/kit/textUndo';
import { UndoNotice } from '@/kit/UndoNotice';
import { INSERTS } from '@/shared/sheets/insertTarget';
import { createObservable, useSelected } from '@/utils/observable';
import { closeUndoNotice, latestStep, sermonUndo, undoStep } from './document/sermonUndo';

/** The visible tabs that show the sermon. */
const visibleTabs = createObservable<{ tabs: readonly object[] }>({ tabs: [] });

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
  const isFirst = useIsFirst(isVisible);

  function undo(step: Parameters<typeof undoStep>[0]): void {
    undoStep(step);
    onUndone();
  }

  const undoByKeys = useEffectEvent((event: KeyboardEvent) => {
    // Another tab beside this one has taken a step back.
    if (event.defaultPrevented) return;
    const step = moveOfKeys(event) === 'undo' && latestStep();
    const { target } = event;
    if (!step || !(target instanceof Element) || target.closest(`[${INSERTS}]`)) return;
    // A deleted point takes the focus with it, and the keys then reach the page alone.
    if (target !== document.body && !scope.current?.contains(target)) return;
    event.preventDefault();
    showBroughtBack(() => undo(step));
  });
  useEffect(() => {
    if (!isVisible || !hasKeys) return;
    const watching = new AbortController();
    // Capturing, it comes before the undo of the field that has the focus.
    addEventListener('keydown', undoByKeys, { capture: true, signal: watching.signal });
    return () => watching.abort();
  }, [isVisible, hasKeys]);

  // One from another device waits until the user is here.
  if (!notice || !isFirst) return null;
  return (
    <UndoNotice
      key={sermonUndo.get().steps.indexOf(notice.step)}
      message={notice.message}
      onUndo={() => undo(notice.step)}
      onClose={() => closeUndoNotice(notice)}
    />
  );
}

/** Of several tabs beside each other one draws the notice. */
function useIsFirst(isVisible: boolean): boolean {
  const [tab] = useState(() => ({}));
  useEffect(() => {
    if (!isVisible) return;
    visibleTabs.set({ tabs: [...visibleTabs.get().tabs, tab] });
    return () => visibleTabs.set({ tabs: visibleTabs.get().tabs.filter((it) => it !== tab) });
  }, [isVisible, tab]);
  return useSelected(visibleTabs, ({ tabs }) => tabs[0] === tab);
}
