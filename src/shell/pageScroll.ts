import { marks } from '@contract/marks';
import { isUserScrolling } from '@/kit/userScroll';
import { isPhoneApp } from '@/store/platform';

/** The page itself also scrolls: to a verse, or back to a place. */
type ScrollListener = (scrolled: Element, top: number, isUser: boolean) => void;

const listeners = new Set<ScrollListener>();

/** What lies over the page, and has its own scrolling and its own Escape. */
export const POPUPS =
  'dialog, [role=dialog], [role=menu], [role=listbox], [popover], .MuiModal-root';

/** Listens to the scrolling of every element, until the returned function is called. */
export function onPageScroll(listener: ScrollListener): () => void {
  // The page keeps one listener, however often the same function is added.
  document.addEventListener('scroll', notifyListeners, { capture: true, passive: true });
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/**
 * What reaches out of the window must not push the page or its panes about: only screens scroll,
 * and small panes over theirs.
 */
export function keepFrameStill(): (() => void) | undefined {
  // There the keyboard pushes the page up, to show the field above it.
  if (isPhoneApp()) return undefined;
  const host = `[${marks.tabSlot}]`;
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
  const isUser = !scrolled.closest(POPUPS) && isUserScrolling(scrolled);
  for (const listener of listeners) listener(scrolled, top, isUser);
}
