/*
 * Turns movements of the text in one view into reading positions and passes them to the caller's
 * `save` through an autosave. While a stored place is being restored, or the view is hidden,
 * `capture` yields nothing, so the scrolling that a restore does is not mistaken for reading. The
 * keeper works until `stop`, which ends the restore, the listeners and the pending timers.
 */
import type { ReadingProgress } from '@/shared/library/readingProgress';
import { createAutosave } from '@/utils/autosave';
import { isOnView } from './elements';
import { captureReadingAnchor, type ReadingAnchor } from './readingAnchor';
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

/** Saves the place in a view while it shows one section. */
export function keepPosition(view: HTMLElement, options: Options): PositionKeeper {
  const { section, restore, save } = options;
  const autosave = createAutosave({ id: 'reading-position', restMs: REST_MS, save });
  let isRestoring = restore !== null;
  let frame = 0;

  function capture(): Position | undefined {
    if (isRestoring || !isOnView(view)) return undefined;
    return { scrollTop: view.scrollTop, anchor: captureReadingAnchor(view, section) };
  }

  function onMoved() {
    frame = 0;
    const position = capture();
    if (position) autosave.schedule(position);
  }

  const listening = new AbortController();
  const captureSoon = () => {
    // `frame` stays set until `onMoved` clears it, so a burst of scroll events costs one
    // measurement.
    frame ||= requestAnimationFrame(onMoved);
  };
  onTextMoved(view, captureSoon, listening.signal);

  // Records an opening that moves nothing. With a place still being restored, `capture` returns
  // undefined here and the stored record stays.
  const firstSave = setTimeout(() => {
    const position = capture();
    if (position) save(position);
  });
  const endRestore =
    restore &&
    restorePosition(view, restore, () => {
      isRestoring = false;
    });

  return {
    endRestore: () => endRestore?.(),
    stop() {
      endRestore?.();
      listening.abort();
      cancelAnimationFrame(frame);
      clearTimeout(firstSave);
      autosave.close();
    },
  };
}
