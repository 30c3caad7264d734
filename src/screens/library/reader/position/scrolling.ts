import { searchMarks } from './elements';

export type Alignment = 'top' | 'middle';

const SETTLING_FRAMES = 4;
const TALL = 0.7;

/** Moves only the view, where `scrollIntoView` would move the panes around it too. */
export function bringIntoView(view: Element, element: Element, align: Alignment = 'middle'): void {
  // Paragraphs get their true height only once they are near the view, which moves the element.
  const settle = (framesLeft: number) => {
    if (!element.isConnected) return;
    view.scrollTop += distanceTo(view, element, align);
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

/** In a table or a very long paragraph, the marked words are what the user came for. */
export function pointOfInterest(paragraph: HTMLElement): HTMLElement {
  const isLarge = paragraph.querySelector('table') || paragraph.offsetHeight > innerHeight * TALL;
  return (isLarge && searchMarks(paragraph)[0]) || paragraph;
}

/** What is taller than the view is shown from its beginning. */
function distanceTo(view: Element, element: Element, align: Alignment): number {
  const { top, height } = element.getBoundingClientRect();
  const above = align === 'top' ? 0 : Math.max((view.clientHeight - height) / 2, 0);
  return top - view.getBoundingClientRect().top - above;
}
