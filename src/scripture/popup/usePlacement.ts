import {
  type MouseEvent as ReactMouseEvent,
  type RefObject,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { flushSync } from 'react-dom';
import { type Point, placePopup, type Size } from './placement';

/** Keeps the card at its anchor and inside the window, or wherever it is dragged. */
export function usePlacement(card: RefObject<HTMLElement | null>, anchor: Point) {
  const [size, setSize] = useState<Size>({ width: 400, height: 320 });
  const [dragged, setDragged] = useState<Point | null>(null);
  const position = placePopup(dragged ?? anchor, size, useWindowSize(), dragged !== null);

  useLayoutEffect(() => {
    const element = card.current;
    if (!element) return;
    // At once, so that no picture shows the new size at the old place.
    const observer = new ResizeObserver(() =>
      flushSync(() => setSize({ width: element.offsetWidth, height: element.offsetHeight })),
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [card]);

  function startDrag(press: ReactMouseEvent) {
    if (press.button !== 0 || (press.target as Element).closest('button')) return;
    press.preventDefault();
    const grip = { x: press.clientX - position.left, y: press.clientY - position.top };
    const move = ({ clientX, clientY }: MouseEvent) =>
      setDragged({ x: clientX - grip.x, y: clientY - grip.y });
    addEventListener('mousemove', move);
    addEventListener('mouseup', () => removeEventListener('mousemove', move), { once: true });
  }

  return { position, startDrag };
}

export function useWindowSize(): Size {
  return {
    width: useSyncExternalStore(onResize, () => innerWidth),
    height: useSyncExternalStore(onResize, () => innerHeight),
  };
}

function onResize(listener: () => void): () => void {
  addEventListener('resize', listener);
  return () => removeEventListener('resize', listener);
}
