import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { firstLineBelow, type TextLine, topOfLine } from '@/kit/textLine';
import { paceAt, secondsBetween, type TimedLine, timedLines } from './readingPace';

/** Where the preacher reads, from the top of the visible text. */
const READING_LINE = 1 / 3;
/** How quickly the text comes to rest where the user sends it. */
const GLIDE = 10;
/** How far the text moves before the words at the reading line are noted again. */
const NOTED_EVERY_PX = 20;
/** The share of the visible height, above and below the reading line, that sets the pace. */
const PACE_REACH = 1 / 4;

interface Options {
  /** How long each section takes to speak. */
  sectionSeconds: readonly number[];
  isPlaying: boolean;
  onSection(place: number): void;
  /** How long the words below the reading line take. */
  onRemaining(seconds: number): void;
  from?: TextLine;
}

/**
 * Moves the text at the pace of the speaker, and reports the section at the reading line, whoever moves the
 * text. The pace waits while the text glides to where the user sends it. It begins with the line of an
 * earlier reading at the reading line, and keeps the words there when the text is set in another size
 * or width.
 */
export function useAutoScroll(
  text: RefObject<HTMLElement | null>,
  { sectionSeconds, isPlaying, onSection, onRemaining, from }: Options,
) {
  /** The element's own offset is rounded. */
  const offset = useRef(0);
  const goal = useRef<number | null>(null);
  /** The user has sent the text to a section, which may stand above the line. */
  const isAtChosen = useRef(false);
  const reached = useRef({ line: from, top: 0, size: '' });
  const timed = useRef<{ lines: TimedLine[]; size: string; sectionSeconds?: readonly number[] }>({
    lines: [],
    size: '',
  });

  function linesOf(element: HTMLElement): TimedLine[] {
    const { size } = reached.current;
    if (timed.current.size !== size || timed.current.sectionSeconds !== sectionSeconds)
      timed.current = { lines: timedLines(element, sectionSeconds), size, sectionSeconds };
    return timed.current.lines;
  }

  function keepLine(element: HTMLElement): void {
    const { line, top, size } = reached.current;
    const { clientWidth, clientHeight, scrollHeight, scrollTop } = element;
    const readingLine = element.getBoundingClientRect().top + clientHeight * READING_LINE;
    const sizeNow = [clientWidth, clientHeight, scrollHeight].join();
    if (size !== sizeNow) {
      const lineTop = line && topOfLine(element, line);
      if (lineTop !== undefined) element.scrollTop += lineTop - readingLine;
      [offset.current, goal.current] = [element.scrollTop, null];
      reached.current = { line, top: offset.current, size: sizeNow };
    } else if (Math.abs(scrollTop - top) > NOTED_EVERY_PX) {
      reached.current = { line: firstLineBelow(element, readingLine), top: scrollTop, size };
    }
  }

  const move = useEffectEvent((element: HTMLElement, seconds: number) => {
    keepLine(element);
    const lines = linesOf(element);
    const readingLine = element.clientHeight * READING_LINE;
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
    } else if (isPlaying) {
      const reach = element.clientHeight * PACE_REACH;
      offset.current += seconds * paceAt(lines, offset.current + readingLine, reach);
    }
    offset.current = within(element, offset.current);
    if (element.scrollTop !== offset.current) element.scrollTop = offset.current;
    onRemaining(Math.round(secondsBetween(lines, offset.current + readingLine, Infinity)));
    if (isPlaying || (offset.current !== before && !isAtChosen.current)) reportSection(element);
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
    /** The words at the reading line, once the text is where the user has sent it. */
    line(): TextLine | undefined {
      if (text.current && goal.current !== null) text.current.scrollTop = goal.current;
      if (text.current) keepLine(text.current);
      return reached.current.line;
    },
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
