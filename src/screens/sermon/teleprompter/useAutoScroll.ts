import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

/** Where the preacher reads, from the top of the visible text. */
const READING_LINE = 1 / 3;
/** How quickly the text comes to rest where the user sends it. */
const GLIDE = 10;

/**
 * Moves the text at a steady pace, in pixels a second, and reports the section at the reading line,
 * whoever moves the text. The pace waits while the text glides to where the user sends it.
 */
export function useAutoScroll(
  text: RefObject<HTMLElement | null>,
  pace: number,
  onSection: (place: number) => void,
) {
  /** The element's own offset is rounded. */
  const offset = useRef(0);
  const goal = useRef<number | null>(null);
  /** The user has sent the text to a section, which may stand above the line. */
  const isAtChosen = useRef(false);

  const move = useEffectEvent((element: HTMLElement, seconds: number) => {
    const before = offset.current;
    const isScrolledByUser = Math.abs(element.scrollTop - before) > 1;
    if (isScrolledByUser) {
      [offset.current, goal.current] = [element.scrollTop, null];
      isAtChosen.current = false;
    }
    if (goal.current !== null) {
      const way = goal.current - offset.current;
      offset.current += Math.abs(way) < 1 ? way : way * Math.min(1, seconds * GLIDE);
      if (offset.current === goal.current) goal.current = null;
    } else offset.current += pace * seconds;
    offset.current = within(element, offset.current);
    if (element.scrollTop !== offset.current) element.scrollTop = offset.current;
    if (pace > 0 || (offset.current !== before && !isAtChosen.current)) reportSection(element);
  });

  function reportSection(element: HTMLElement): void {
    const line = element.scrollTop + element.clientHeight * READING_LINE;
    const place = sectionsOf(element).findLastIndex((section) => section.offsetTop <= line);
    if (place >= 0) onSection(place);
  }

  useEffect(() => {
    let last = performance.now();
    let frame = requestAnimationFrame(function next(now) {
      if (text.current) move(text.current, (now - last) / 1000);
      last = now;
      frame = requestAnimationFrame(next);
    });
    return () => cancelAnimationFrame(frame);
  }, [text]);

  function glideTo(top: number, isChosen = false): void {
    if (text.current) goal.current = within(text.current, top);
    isAtChosen.current = isChosen;
  }

  return {
    /** A key that is held down adds to the way. */
    by: (distance: number) => glideTo((goal.current ?? text.current?.scrollTop ?? 0) + distance),
    toSection: (place: number) =>
      glideTo((text.current && sectionsOf(text.current)[place]?.offsetTop) ?? 0, true),
  };
}

function within(text: HTMLElement, top: number): number {
  return Math.max(0, Math.min(top, text.scrollHeight - text.clientHeight));
}

function sectionsOf(text: HTMLElement): HTMLElement[] {
  return [...text.querySelectorAll<HTMLElement>('[data-section-index]')];
}
