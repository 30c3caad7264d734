import { firstLineBelow, holdsText, type TextLine, topOfLine } from '@/kit/textLine';
import { firstEndingBelow } from '@/utils/firstEndingBelow';
import { canScroll } from './keyScrolling';

/** So many children are a text, one below the other, and too many to measure each. */
const MANY_CHILDREN = 200;

/** A line that shows no more than this has been read. */
const STILL_READING_PX = 12;

/** What a reader has at the top of a scrolling element, and how far below its edge. */
export interface TopLine {
  /** What it stands in, from the inside out: some of it may be drawn anew. */
  elements: Element[];
  /** None in a picture. */
  text?: TextLine;
  gap: number;
}

export function topLineOf(scroller: Element): TopLine | undefined {
  const edge = scroller.getBoundingClientRect().top;
  const y = edge + STILL_READING_PX;
  const reachesIn = (child: Element) =>
    child.getBoundingClientRect().bottom > y &&
    /static|relative/.test(getComputedStyle(child).position);

  const elements: Element[] = [];
  let next: Element | undefined = scroller;
  while (next) {
    const parent: Element = next;
    const children = boxesIn(parent);
    next =
      children.length > MANY_CHILDREN ? firstEndingBelow(children, y) : children.find(reachesIn);
    if (holdsText(parent) || (next && getComputedStyle(next).display === 'inline')) {
      const text = firstLineBelow(parent, y);
      const top = text && topOfLine(parent, text);
      if (top !== undefined) return { elements: [parent, ...elements], text, gap: top - edge };
    }
    if (parent !== scroller) elements.unshift(parent);
    // The lines of a list that scrolls by itself move without this one.
    if (next && canScroll(next)) {
      elements.unshift(next);
      break;
    }
  }
  const [element] = elements;
  return element && { elements, gap: element.getBoundingClientRect().top - edge };
}

/** The children, and in place of one that has no box of its own those that it holds. */
function boxesIn(parent: Element): Element[] {
  const children = [...parent.children];
  if (children.length > MANY_CHILDREN) return children;
  return children.flatMap((child) =>
    getComputedStyle(child).display === 'contents' ? boxesIn(child) : child,
  );
}

/** How far the line has moved from where it stood; undefined when nothing is left of it. */
export function driftOf(scroller: Element, { elements, text, gap }: TopLine): number | undefined {
  const element = elements.find((it) => scroller.contains(it));
  if (!element || (!text && element !== elements[0])) return undefined;
  const top = text ? topOfLine(element, text) : element.getBoundingClientRect().top;
  return top === undefined ? undefined : top - scroller.getBoundingClientRect().top - gap;
}
