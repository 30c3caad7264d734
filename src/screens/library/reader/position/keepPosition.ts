import type { ReadingProgress } from '@/shared/library/readingProgress';
import { createAutosave } from '@/utils/autosave';
import { applyReadingAnchor, captureReadingAnchor, type ReadingAnchor } from './readingAnchor';
import { restorePosition } from './restore';
import { onTextMoved } from './scrolling';

export interface Position {
  scrollTop: number;
  anchor: ReadingAnchor | null;
}

interface Options {
  section: number;
  /** Nothing is saved until this place has been restored. */
  restore: ReadingProgress | null;
  save(position: Position): void;
}

export interface PositionKeeper {
  /** The reader is going somewhere else in the section. */
  endRestore(): void;
  stop(): void;
}

const REST_MS = 1000;
const OWN_SCROLL_MS = 500;

/** While a view shows one section: saves its place, and keeps it when the width changes. */
export function keepPosition(view: HTMLElement, options: Options): PositionKeeper {
  const { section, restore, save } = options;
  const autosave = createAutosave({ id: 'reading-position', restMs: REST_MS, save });
  let last: Position | undefined;
  let width = view.clientWidth;
  let ownScrollAt = 0;
  let isRestoring = restore !== null;
  let frame = 0;

  function capture(): Position | undefined {
    if (view.clientHeight === 0) return undefined;
    last = { scrollTop: view.scrollTop, anchor: captureReadingAnchor(view, section) };
    return last;
  }

  function onScrolled() {
    frame = 0;
    const isOwn = Date.now() - ownScrollAt < OWN_SCROLL_MS || view.clientWidth !== width;
    const position = !isOwn && capture();
    if (position && !isRestoring) autosave.schedule(position);
  }

  function onResized() {
    if (view.clientWidth === 0 || view.clientWidth === width) return;
    width = view.clientWidth;
    if (!last?.anchor || last.scrollTop === 0) return;
    ownScrollAt = Date.now();
    applyReadingAnchor(view, section, last.anchor);
  }

  const listening = new AbortController();
  const captureSoon = () => {
    frame ||= requestAnimationFrame(onScrolled);
  };
  onTextMoved(view, captureSoon, listening.signal);
  const forgetOwnScroll = () => {
    ownScrollAt = 0;
  };
  for (const event of ['wheel', 'touchmove', 'keydown']) {
    view.addEventListener(event, forgetOwnScroll, { signal: listening.signal, passive: true });
  }
  const sizes = new ResizeObserver(onResized);
  sizes.observe(view);

  const firstSave = setTimeout(() => {
    const position = capture();
    if (position && !restore) save(position);
  });
  const endRestore =
    restore &&
    restorePosition(view, restore, {
      onScrolled() {
        ownScrollAt = Date.now();
        capture();
      },
      onDone() {
        isRestoring = false;
      },
    });

  return {
    endRestore() {
      endRestore?.();
      forgetOwnScroll();
    },
    stop() {
      endRestore?.();
      listening.abort();
      sizes.disconnect();
      cancelAnimationFrame(frame);
      clearTimeout(firstSave);
      autosave.close();
    },
  };
}
