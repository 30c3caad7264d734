import { marks } from '@contract/marks';
import { isPhoneApp } from '@/store/platform';

type ScrollListener = (scrolled: Element, top: number) => void;

const listeners = new Set<ScrollListener>();

/** Listens to the scrolling of every element, until the returned function is called. */
export function onPageScroll(listener: ScrollListener): () => void {
  // The page keeps one listener, however often the same function is added.
  document.addEventListener('scroll', notifyListeners, { capture: true, passive: true });
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** What reaches out of the window must not push the page or its panes about: only screens scroll. */
export function keepFrameStill(): (() => void) | undefined {
  // There the keyboard pushes the page up, to show the field above it.
  if (isPhoneApp()) return undefined;
  const host = `[${marks.tabContainer}]`;
  return onPageScroll((scrolled) => {
    const isFrame = !scrolled.closest(host) && scrolled.querySelector(host);
    if (isFrame || scrolled === document.scrollingElement || scrolled === document.body)
      scrolled.scrollTo(0, 0);
  });
}

function notifyListeners({ target }: Event): void {
  const scrolled = target instanceof Element ? target : document.scrollingElement;
  if (!scrolled) return;
  const top = scrolled.scrollTop;
  for (const listener of listeners) listener(scrolled, top);
}
