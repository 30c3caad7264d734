import { searchMarks } from './elements';

const TALL = 0.7;

/** The text moves by scrolling, and when a group of blocks gets its true height. */
export function onTextMoved(view: Element, listener: () => void, signal: AbortSignal): void {
  view.addEventListener('scroll', listener, { signal, passive: true });
  view.addEventListener('contentvisibilityautostatechange', listener, { signal, capture: true });
}

/** In a table or a very long paragraph, the marked words are what the user came for. */
export function pointOfInterest(paragraph: HTMLElement): HTMLElement {
  const isLarge = paragraph.querySelector('table') || paragraph.offsetHeight > innerHeight * TALL;
  return (isLarge && searchMarks(paragraph)[0]) || paragraph;
}
