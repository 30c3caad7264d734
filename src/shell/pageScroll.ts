type ScrollListener = (scrolled: Element, top: number) => void;

const listeners = new Set<ScrollListener>();

/** Listens to the scrolling of every element, until the returned function is called. */
export function onPageScroll(listener: ScrollListener): () => void {
  // The page keeps one listener, however often the same function is added.
  document.addEventListener('scroll', notifyListeners, { capture: true, passive: true });
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function notifyListeners({ target }: Event): void {
  const scrolled = target instanceof Element ? target : document.scrollingElement;
  if (!scrolled) return;
  const top = scrolled.scrollTop;
  for (const listener of listeners) listener(scrolled, top);
}
