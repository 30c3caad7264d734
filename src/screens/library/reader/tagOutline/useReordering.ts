/*
 * Rearranges a list by drag and drop or from the keyboard and reports the result as a new array.
 * The hook remembers only the index of the dragged line; the list stays with the caller, which has
 * to render again with what onChange receives.
 */
import { type DragEvent, type KeyboardEvent, useState } from 'react';

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

/** Gives the attributes of each line of a list, which is arranged by dragging or by Alt + arrow. */
export function useReordering<T>(list: T[], onChange: (list: T[]) => void) {
  const [dragged, setDragged] = useState<number | null>(null);

  function move(from: number, to: number) {
    if (from === to || to < 0 || to >= list.length) return;
    const moved = [...list];
    // The line is taken out before it is put in, so it ends at index "to": moving 0 to 2 in a, b,
    // c gives b, c, a.
    moved.splice(to, 0, ...moved.splice(from, 1));
    onChange(moved);
  }

  return (index: number) => ({
    draggable: true,
    tabIndex: 0,
    style: { opacity: dragged === index ? 0.4 : 1 },
    onDragStart(event: DragEvent) {
      event.stopPropagation();
      setDragged(index);
    },
    // A browser allows a drop only where dragover is cancelled. Drags that did not start in this
    // list are left alone.
    onDragOver: (event: DragEvent) => dragged !== null && event.preventDefault(),
    onDrop: () => dragged !== null && move(dragged, index),
    onDragEnd: () => setDragged(null),
    onKeyDown(event: KeyboardEvent) {
      // Without Alt, or with another key, the step is falsy and the key keeps its usual effect.
      const step = event.altKey && STEPS[event.key];
      if (!step) return;
      event.preventDefault();
      move(index, index + step);
    },
  });
}
