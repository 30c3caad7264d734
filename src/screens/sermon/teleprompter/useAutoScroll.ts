import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

/** Where the preacher reads, from the top of the visible text. */
const READING_LINE = 1 / 3;

/**
 * Moves the text at a steady pace, in pixels a second, and reports the section at the reading line.
 * While the text glides to where the user sends it, the pace waits.
 */
export function useAutoScroll(
  text: RefObject<HTMLElement | null>,
  pace: number,
  onSection: (place: number) => void,
) {
  const isGliding = useRef(false);

  const reportSection = useEffectEvent((element: HTMLElement) => {
    const line = element.scrollTop + element.clientHeight * READING_LINE;
    const place = sectionsOf(element).findLastIndex((section) => section.offsetTop <= line);
    if (place >= 0) onSection(place);
  });

  useEffect(() => {
    const element = text.current;
    if (!element || pace === 0) return;
    let last = performance.now();
    /** The element's own offset is rounded. */
    let offset = element.scrollTop;
    let frame = requestAnimationFrame(function move(now) {
      if (Math.abs(element.scrollTop - offset) > 1 || isGliding.current) offset = element.scrollTop;
      else {
        offset += ((now - last) / 1000) * pace;
        element.scrollTop = offset;
      }
      last = now;
      reportSection(element);
      frame = requestAnimationFrame(move);
    });
    return () => cancelAnimationFrame(frame);
  }, [text, pace]);

  function glideTo(top: number): void {
    const element = text.current;
    if (!element) return;
    const goal = Math.max(0, Math.min(top, element.scrollHeight - element.clientHeight));
    if (Math.abs(goal - element.scrollTop) < 1) return;
    isGliding.current = true;
    element.addEventListener('scrollend', () => (isGliding.current = false), { once: true });
    element.scrollTo({ top: goal, behavior: 'smooth' });
  }

  return {
    by: (distance: number) => glideTo((text.current?.scrollTop ?? 0) + distance),
    toSection: (place: number) =>
      glideTo((text.current && sectionsOf(text.current)[place]?.offsetTop) ?? 0),
  };
}

function sectionsOf(text: HTMLElement): HTMLElement[] {
  return [...text.querySelectorAll<HTMLElement>('[data-section-index]')];
}
