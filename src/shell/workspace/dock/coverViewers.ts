import type { DockviewApi } from 'dockview-react';
import { holdViewersCovered } from '@/shared/web/holdViewersCovered';

/** A drag can end outside the window, where no event tells of it. */
const LONGEST_DRAG_MS = 60_000;
const AFTER_DRAG_MS = 50;
const RESIZE_MS = 400;

/** Outside web pages keep their last picture while a tab is dragged or a pane changes its size. */
export function coverViewersWhileMoving(api: DockviewApi): () => void {
  let release = () => {};
  let timer: ReturnType<typeof setTimeout> | undefined;

  function hold(time: number): void {
    const releaseLast = release;
    release = holdViewersCovered();
    releaseLast();
    releaseIn(time);
  }
  function releaseIn(time: number): void {
    clearTimeout(timer);
    timer = setTimeout(release, time);
  }

  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  const endDrag = () => releaseIn(AFTER_DRAG_MS);
  window.addEventListener('dragend', endDrag, options);
  window.addEventListener('drop', endDrag, options);
  const subscriptions = [
    api.onWillDragPanel(() => hold(LONGEST_DRAG_MS)),
    api.onWillDragGroup(() => hold(LONGEST_DRAG_MS)),
    api.onDidMaximizedGroupChange(() => hold(RESIZE_MS)),
  ];

  return () => {
    listening.abort();
    for (const subscription of subscriptions) subscription.dispose();
    clearTimeout(timer);
    release();
  };
}
