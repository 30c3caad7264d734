export type Alignment = 'top' | 'middle' | 'nearest';

const SETTLING_FRAMES = 4;
const NEAREST_MARGIN = 8;

/** What each view was last asked to show. */
const wanted = new WeakMap<Element, Element>();

/**
 * Moves only the view, where `scrollIntoView` would move the panes around it too. Of a long element,
 * the given part stays above the view.
 */
export function bringIntoView(
  view: Element,
  element: Element,
  align: Alignment = 'middle',
  partAbove = 0,
): void {
  wanted.set(view, element);
  // Paragraphs get their true height only once they are near the view, which moves the element.
  const settle = (framesLeft: number) => {
    if (!element.isConnected || wanted.get(view) !== element) return;
    const above = partAbove * element.getBoundingClientRect().height;
    view.scrollTop += distanceTo(view, element, align) + above;
    if (framesLeft > 0) requestAnimationFrame(() => settle(framesLeft - 1));
  };
  settle(SETTLING_FRAMES);
}

/** Smoothly when it is near; over paragraphs that were never laid out, a glide would miss. */
export function glideIntoView(view: Element, element: Element): void {
  const top = distanceTo(view, element, 'middle');
  if (Math.abs(top) > view.clientHeight) bringIntoView(view, element);
  else view.scrollBy({ top, behavior: 'smooth' });
}

/** What is taller than the view is shown from its beginning. */
function distanceTo(view: Element, element: Element, align: Alignment): number {
  layOutGroupOf(element);
  const { top, height } = element.getBoundingClientRect();
  const offset = top - view.getBoundingClientRect().top;
  const room = view.clientHeight - height;
  if (align === 'top') return offset;
  if (align === 'middle') return offset - Math.max(room / 2, 0);
  if (offset < 0) return offset - NEAREST_MARGIN;
  return offset > room ? offset - Math.max(room - NEAREST_MARGIN, 0) : 0;
}

/**
 * Out of sight, a group that the engine skips has a guessed height, and what it holds may seem to
 * lie in the next.
 */
export function layOutGroupOf(element: Element | null): void {
  const group = element?.closest<HTMLElement>('[data-block-group]');
  if (!group) return;
  group.style.contentVisibility = 'visible';
  layOutGroupOf(group.parentElement);
}
