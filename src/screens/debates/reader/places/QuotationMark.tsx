/*
 * Finds a quotation in the paragraph around this element and lays boxes over its lines. The first
 * effect searches once for each `place` and gets a function that builds the range; the observer
 * calls it at each change of size and stores the boxes. The second effect scrolls to the first box
 * once there are any. After twelve seconds the marks are hidden.
 */
import { useEffect, useRef, useState } from 'react';
import { glideIntoView } from '@/kit/bringIntoView';
import { scrollerOf } from '@/kit/userScroll';
import { findQuotation } from './findQuotation';
import type { Place } from './places';
import styles from './places.module.css';

const SHOWN_MS = 12_000;
const SCROLL_AFTER_MS = 200;

/**
 * In pixels from the paragraph's top left corner; the object is passed as it stands as an inline
 * style.
 */
interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/**
 * Marks the quotation in the paragraph that holds this element. It lies over the text, which stays
 * as React drew it, and is placed anew whenever the paragraph changes its size.
 */
export function QuotationMark({ place }: { place: Place }) {
  const element = useRef<HTMLSpanElement>(null);
  const [boxes, setBoxes] = useState<Box[]>([]);
  // Holds the place and not a flag: a new place differs from it and shows at once, with nothing to
  // reset.
  const [removed, setRemoved] = useState<Place>();

  useEffect(() => {
    // The element must be a direct child of the paragraph, whose corner is the origin of the
    // boxes.
    const paragraph = element.current?.parentElement;
    if (!paragraph) return;
    const range = findRange(paragraph, place.quotation ?? '');
    if (!range) {
      // Clears the boxes that an earlier place may have left.
      setBoxes([]);
      return;
    }
    const draw = () => setBoxes(boxesOf(range(), paragraph.getBoundingClientRect()));
    const observer = new ResizeObserver(draw);
    // Observing reports once at the start too, and that call makes the first drawing.
    observer.observe(paragraph);
    const timer = setTimeout(() => setRemoved(place), SHOWN_MS);
    return () => {
      observer.disconnect();
      clearTimeout(timer);
    };
  }, [place]);

  // Reduced to a boolean so that boxes redrawn after a change of size do not scroll the reader
  // back.
  const isPlaced = boxes.length > 0;
  useEffect(() => {
    if (!isPlaced) return;
    const timer = setTimeout(() => {
      const mark = element.current?.firstElementChild;
      const view = scrollerOf(element.current);
      if (mark && view) glideIntoView(view, mark);
    }, SCROLL_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isPlaced]);

  return (
    <span ref={element} aria-hidden>
      {place !== removed &&
        boxes.map((box) => (
          <span
            key={`${box.left} ${box.top}`}
            className={styles.mark}
            style={box}
            data-debate-highlight="true"
          />
        ))}
    </span>
  );
}

/** Made anew each time: links may have taken the place of some of the text. */
function findRange(paragraph: HTMLElement, quotation: string): (() => Range) | null {
  // A quotation may run past the paragraph, so the section around it is the wider text to search.
  const speech = paragraph.closest('section') ?? paragraph;
  const text = paragraph.textContent ?? '';
  const match = findQuotation(text, () => speech.textContent ?? '', quotation);
  console.info('[DebatesModule] verbatim search:', quotation.slice(0, 80), text.length, match);
  // The offsets count in the text where the match was found, so the range must be built from that
  // same element.
  if (match) return () => rangeOf(match.isInWhole ? speech : paragraph, match.start, match.end);
  console.warn('[DebatesModule] ❌ verbatim NOT found in paragraph DOM');
  return null;
}

/** One for each line, counted from the corner. */
function boxesOf(range: Range, corner: DOMRect): Box[] {
  const lines: Box[] = [];
  for (const { left, top, width, height } of range.getClientRects()) {
    const line = lines.at(-1);
    const x = left - corner.left;
    const y = top - corner.top;
    // Pieces whose tops differ by less than half a height share a line: at height 20, tops 100 and
    // 104 join, 100 and 124 do not. A box at left 10 joined by a piece at 60 that is 30 wide
    // becomes 60 + 30 − 10 = 80 wide.
    if (line && Math.abs(line.top - y) < height / 2) line.width = x + width - line.left;
    else lines.push({ left: x, top: y, width, height });
  }
  return lines;
}

/** The range of these characters of an element's text. */
function rangeOf(element: Element, start: number, end: number): Range {
  const range = document.createRange();
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  let at = 0;
  for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
    const next = at + node.length;
    // A start on the border between two nodes goes to the later one, an end to the earlier. With
    // nodes of 5 and 7 characters, 5 to 9 lies in the second node, from 0 to 4.
    if (start >= at && start < next) range.setStart(node, start - at);
    if (end > at && end <= next) {
      range.setEnd(node, end - at);
      break;
    }
    at = next;
  }
  return range;
}
