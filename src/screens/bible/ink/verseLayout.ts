import { wordsIn } from '../verses/elements';
import type { VerseLayout } from './followWords';

export function verseLayout(row: Element): VerseLayout {
  const origin = row.getBoundingClientRect();
  const words = wordsIn(row).map((word) => {
    // Of a word that breaks at its hyphen, the part on the first line.
    const [{ x, y, width, height } = new DOMRect()] = word.getClientRects();
    return { x: x - origin.x, y: y - origin.y, w: width, h: height };
  });
  return { width: origin.width, words };
}

/** Until the returned function is called. Badges move words without changing the row's size. */
export function observeVerse(row: Element, redraw: () => void): () => void {
  const watching = new AbortController();
  const resizes = new ResizeObserver(redraw);
  const changes = new MutationObserver(redraw);
  resizes.observe(row);
  changes.observe(row, { childList: true, subtree: true });
  document.fonts?.addEventListener('loadingdone', redraw, watching);
  return () => {
    resizes.disconnect();
    changes.disconnect();
    watching.abort();
  };
}
