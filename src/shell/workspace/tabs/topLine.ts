import { firstEndingBelow } from '@/utils/firstEndingBelow';

/** So many children are a text, one below the other, and too many to measure each. */
const MANY_CHILDREN = 200;

/** What a reader has at the top of a scrolling element, and how far below its edge. */
export interface TopLine {
  element: Element;
  gap: number;
}

export function topLineOf(scroller: Element): TopLine | undefined {
  const edge = scroller.getBoundingClientRect().top;
  const reachesIn = (child: Element) =>
    child.getBoundingClientRect().bottom > edge &&
    /static|relative/.test(getComputedStyle(child).position);

  let line: TopLine | undefined;
  while (!line || line.gap < 0) {
    const children: Element[] = [...(line?.element ?? scroller).children];
    const element =
      children.length > MANY_CHILDREN ? firstEndingBelow(children, edge) : children.find(reachesIn);
    if (!element) break;
    line = { element, gap: element.getBoundingClientRect().top - edge };
  }
  return line;
}

/** How far the line has moved from where it stood; undefined when it is no longer there. */
export function driftOf(scroller: Element, { element, gap }: TopLine): number | undefined {
  if (!scroller.contains(element)) return undefined;
  const { top, height } = element.getBoundingClientRect();
  return height > 0 ? top - scroller.getBoundingClientRect().top - gap : undefined;
}
