import { firstEndingBelow } from '@/utils/firstEndingBelow';

/** So many children are a text, one below the other, and too many to measure each. */
const MANY_CHILDREN = 200;

/** What a reader has at the top of a scrolling element, and how far below its edge. */
export interface TopLine {
  element: Element;
  gap: number;
  /** What holds it, and stands in for it once it has been drawn anew. */
  within?: TopLine;
}

export function topLineOf(scroller: Element): TopLine | undefined {
  const edge = scroller.getBoundingClientRect().top;
  const reachesIn = (child: Element) =>
    child.getBoundingClientRect().bottom > edge &&
    /static|relative/.test(getComputedStyle(child).position);

  let line: TopLine | undefined;
  while (!line || line.gap < 0) {
    const children: Element[] = boxesIn(line?.element ?? scroller);
    const element =
      children.length > MANY_CHILDREN ? firstEndingBelow(children, edge) : children.find(reachesIn);
    if (!element) break;
    line = { element, gap: element.getBoundingClientRect().top - edge, within: line };
  }
  return line;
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
export function driftOf(scroller: Element, line: TopLine): number | undefined {
  const { element, gap, within } = line;
  const { top, height } = element.getBoundingClientRect();
  if (!scroller.contains(element) || height === 0) return within && driftOf(scroller, within);
  return top - scroller.getBoundingClientRect().top - gap;
}
