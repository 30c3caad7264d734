import type { ReadingProgress } from '@/shared/library/readingProgress';
import { isOnView, isStillDrawing } from './elements';
import { applyReadingAnchor, type ReadingAnchor } from './readingAnchor';

const MOST_ATTEMPTS = 30;
const ATTEMPTS_WITH_ANCHOR_ALONE = 10;
const HOLD_MS = 8000;
const TOUCHES = ['wheel', 'touchstart'];

/**
 * Puts the view where the record says. Fonts, the title page and paragraphs that were laid out
 * late all move the text, so it holds the place for a while, until the user takes over.
 * The returned function ends it early.
 */
export function restorePosition(
  view: HTMLElement,
  progress: ReadingProgress,
  onDone: () => void,
): () => void {
  const { section, scrollTop } = progress;
  const anchor = anchorOf(progress);
  const listening = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function finish() {
    if (listening.signal.aborted) return;
    listening.abort();
    clearTimeout(timer);
    onDone();
  }

  function attempt(count: number) {
    if (!isOnView(view)) {
      timer = setTimeout(attempt, 250, count);
      return;
    }
    const isPlaced = place(count);
    if (!isPlaced && count < MOST_ATTEMPTS) timer = setTimeout(attempt, 100, count + 1);
    else if (anchor) timer = setTimeout(hold, 16, anchor, Date.now() + HOLD_MS);
    else finish();
  }

  function place(count: number): boolean {
    if (anchor && applyReadingAnchor(view, section, anchor)) return true;
    if (!(scrollTop > 0)) return !anchor;
    if (view.scrollHeight < scrollTop + view.clientHeight / 2) return false;
    view.scrollTop = scrollTop;
    return !anchor || count > ATTEMPTS_WITH_ANCHOR_ALONE;
  }

  function hold(held: ReadingAnchor, until: number) {
    if (Date.now() >= until) return finish();
    if (isOnView(view)) applyReadingAnchor(view, section, held);
    timer = setTimeout(hold, 200, held, isStillDrawing(view) ? Date.now() + HOLD_MS : until);
  }

  const options = { signal: listening.signal, passive: true };
  for (const touch of TOUCHES) view.addEventListener(touch, finish, options);
  // A key or a click outside the view may move it too, but not while its tab is hidden.
  const finishIfShown = () => isOnView(view) && finish();
  for (const input of ['keydown', 'pointerdown']) {
    window.addEventListener(input, finishIfShown, { ...options, capture: true });
  }
  attempt(1);
  return finish;
}

function anchorOf(progress: ReadingProgress): ReadingAnchor | null {
  const { para, block, snip, line, paraOffset: offset = 0 } = progress;
  if (Number.isInteger(block)) return { block, snip, line, offset };
  return Number.isInteger(para) ? { para, snip, line, offset } : null;
}
