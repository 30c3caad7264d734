import { useEffect, useRef, useState } from 'react';
import { glideIntoView } from '@/kit/bringIntoView';
import { scrollerOf } from '@/kit/userScroll';
import { findQuotation } from './findQuotation';
import styles from './places.module.css';

const SHOWN_MS = 12_000;
const SCROLL_AFTER_MS = 200;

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
export function QuotationMark({ quotation }: { quotation: string }) {
  const element = useRef<HTMLSpanElement>(null);
  const [boxes, setBoxes] = useState<Box[]>([]);
  const [isOver, setOver] = useState(false);

  useEffect(() => {
    const paragraph = element.current?.parentElement;
    if (!paragraph) return;
    const place = () => setBoxes(boxesOf(paragraph, quotation));
    const observer = new ResizeObserver(place);
    observer.observe(paragraph);
    const timer = setTimeout(() => setOver(true), SHOWN_MS);
    return () => {
      observer.disconnect();
      clearTimeout(timer);
    };
  }, [quotation]);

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
      {!isOver &&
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

/** One for each line of the quotation, counted from the paragraph's corner. */
function boxesOf(paragraph: HTMLElement, quotation: string): Box[] {
  const speech = paragraph.closest('section') ?? paragraph;
  const text = paragraph.textContent ?? '';
  const match = findQuotation(text, () => speech.textContent ?? '', quotation);
  console.info('[DebatesModule] verbatim search:', quotation.slice(0, 80), text.length, match);
  if (!match) {
    console.warn('[DebatesModule] ❌ verbatim NOT found in paragraph DOM');
    return [];
  }
  const range = rangeOf(match.isInWhole ? speech : paragraph, match.start, match.end);
  const corner = paragraph.getBoundingClientRect();
  const lines: Box[] = [];
  for (const { left, top, width, height } of range.getClientRects()) {
    const line = lines.at(-1);
    const x = left - corner.left;
    const y = top - corner.top;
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
    if (start >= at && start < next) range.setStart(node, start - at);
    if (end > at && end <= next) {
      range.setEnd(node, end - at);
      break;
    }
    at = next;
  }
  return range;
}
