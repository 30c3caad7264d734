/*
 * Keeps the index of the dragged line and hands out attributes by which a drop, or Alt with an up
 * or down arrow, ends in `move`. The list stays with the caller, who reorders it in `onMove`.
 */
import { type DragEvent, type KeyboardEvent, useState } from 'react';
import { flushSync } from 'react-dom';

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

/** Gives the attributes of each line of a list, which is arranged by dragging or by Alt + arrow. */
export function useReordering(count: number, onMove: (from: number, to: number) => void) {
  const [dragged, setDragged] = useState<number | null>(null);

  function move(from: number, to: number) {
    // Alt + up on the first line asks for -1, and is dropped here.
    if (from !== to && to >= 0 && to < count) onMove(from, to);
  }

  return (index: number) => ({
    draggable: true,
    tabIndex: 0,
    'data-dragged': dragged === index || undefined,
    onDragStart(event: DragEvent) {
      event.stopPropagation();
      event.dataTransfer.effectAllowed = 'move';
      setDragged(index);
    },
    // Browsers allow a drop only where dragover is prevented, so a drag begun outside the list is
    // not taken.
    onDragOver: (event: DragEvent) => dragged !== null && event.preventDefault(),
    onDrop: () => dragged !== null && move(dragged, index),
    onDragEnd: () => setDragged(null),
    onKeyDown(event: KeyboardEvent<HTMLElement>) {
      const step = event.altKey && STEPS[event.key];
      if (!step) return;
      event.preventDefault();
      const line = event.currentTarget;
      // The new order must be in the DOM before the line is scrolled to.
      flushSync(() => move(index, index + step));
      line.scrollIntoView({ block: 'nearest' });
    },
  });
}
