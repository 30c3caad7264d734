import { type UIEvent, useLayoutEffect, useRef, useState } from 'react';
import { kvStore } from '@/store/kvStore';
import { useAutosave } from '@/utils/useAutosave';

const KEY = 'qm_library_grid_scroll';

/**
 * The properties of the shelves' scrolling element, which comes back where it was left.
 * A new `filter` shows other books, and those from the top.
 */
export function useScrollMemory(filter: unknown) {
  const ref = useRef<HTMLDivElement>(null);
  const [last] = useState(() => ({
    filter,
    top: Number.parseInt(kvStore.getItem(KEY) ?? '', 10) || 0,
  }));
  // A write waits for the disk, so none is made while the shelves move.
  const { schedule } = useAutosave({
    id: KEY,
    restMs: 400,
    save: (top: number) => kvStore.setItem(KEY, String(top)),
  });

  useLayoutEffect(() => {
    if (last.filter !== filter) Object.assign(last, { filter, top: 0 });
    const { top } = last;
    const restore = () => ref.current?.scrollTo(0, top);
    restore();
    // The number of columns is known only once the pane has been measured.
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(restore);
    });
    return () => cancelAnimationFrame(frame);
  }, [last, filter]);

  function onScroll({ currentTarget }: UIEvent): void {
    if (currentTarget.clientHeight === 0) return;
    last.top = Math.round(currentTarget.scrollTop);
    schedule(last.top);
  }
  return { ref, onScroll };
}
