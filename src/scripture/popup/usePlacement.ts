import {
  type MouseEvent as ReactMouseEvent,
  type RefObject,
  useLayoutEffect,
  useState,
} from 'react';
import { currentViewport, MARGIN, type Point, placePopup, placeWordCard } from './placement';

/** Keeps the card at its anchor and inside the window. Gives what starts dragging it elsewhere. */
export function usePlacement(card: RefObject<HTMLElement | null>, anchor: Point) {
  const [dragged, setDragged] = useState<Point | null>(null);

  useLayoutEffect(() => {
    const element = card.current;
    if (!element) return;
    // Straight onto the element, so that no picture shows a new size at the old place.
    const observer = new ResizeObserver(() => {
      const window = currentViewport();
      element.style.maxHeight = `${window.height - window.top - 2 * MARGIN}px`;
      const size = { width: element.offsetWidth, height: element.offsetHeight };
      const { left, top } = placePopup(dragged ?? anchor, size, window, dragged !== null);
      Object.assign(element.style, { left: `${left}px`, top: `${top}px` });
    });
    observer.observe(element);
    observer.observe(document.documentElement);
    return () => observer.disconnect();
  }, [card, anchor, dragged]);

  return function startDrag(press: ReactMouseEvent) {
    if (!card.current || press.button !== 0 || (press.target as Element).closest('button')) return;
    press.preventDefault();
    const { offsetLeft, offsetTop } = card.current;
    const grip = { x: press.clientX - offsetLeft, y: press.clientY - offsetTop };
    const move = ({ clientX, clientY }: MouseEvent) =>
      setDragged({ x: clientX - grip.x, y: clientY - grip.y });
    addEventListener('mousemove', move);
    addEventListener('mouseup', () => removeEventListener('mousemove', move), { once: true });
  };
}

/** Keeps the word card clear of its word, also while the pop-up is dragged or the window resized. */
export function useWordCardPlacement(card: RefObject<HTMLElement | null>, word: Element): void {
  useLayoutEffect(() => {
    const [element, popup] = [card.current, word.closest('[role="dialog"]')];
    if (!element || !popup) return;
    const place = () => {
      const [wordBox, popupBox] = [word.getBoundingClientRect(), popup.getBoundingClientRect()];
      const placement = (height: number) =>
        placeWordCard(wordBox, popupBox, height, currentViewport());
      // The card's full height depends on its width, which does not depend on the height.
      Object.assign(element.style, { width: `${placement(0).width}px`, maxHeight: '' });
      const { left, top, maxHeight } = placement(element.offsetHeight);
      Object.assign(element.style, {
        left: `${left}px`,
        top: `${top}px`,
        maxHeight: `${maxHeight}px`,
      });
    };
    place();
    const moves = new MutationObserver(place);
    moves.observe(popup, { attributeFilter: ['style'] });
    addEventListener('resize', place);
    return () => {
      moves.disconnect();
      removeEventListener('resize', place);
    };
  }, [card, word]);
}
