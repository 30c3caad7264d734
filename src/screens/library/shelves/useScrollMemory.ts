import { type UIEvent, useLayoutEffect, useRef, useState } from 'react';
import { kvStore } from '@/store/kvStore';
import { useAutosave } from '@/utils/useAutosave';

const KEY = 'qm_library_grid_scroll';

/** The properties of the shelves' scrolling element, which comes back where it was left. */
export function useScrollMemory() {
  const ref = useRef<HTMLDivElement>(null);
  const [last] = useState(() => ({ top: Number.parseInt(kvStore.getItem(KEY) ?? '', 10) || 0 }));
  // A write waits for the disk, so none is made while the shelves move.
  const { schedule } = useAutosave({
    id: KEY,
    delay: 400,
    save: (top: number) => kvStore.setItem(KEY, String(top)),
  });

  useLayoutEffect(() => {
    const { top } = last;
    const restore = () => ref.current?.scrollTo(0, top);
    restore();
    // The number of columns is known only once the pane has been measured.
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(restore);
    });
    return () => cancelAnimationFrame(frame);
  }, [last]);

  function onScroll({ currentTarget }: UIEvent): void {
    if (currentTarget.clientHeight === 0) return;
    last.top = Math.round(currentTarget.scrollTop);
    schedule(last.top);
  }
  return { ref, onScroll };
}
