import { emit, on } from '@contract/events';
import { logFailure, messageOf } from './errorReports';

export type SaveStatus =
  | { state: 'saved' }
  /** A change waits for its save, or is being written. */
  | { state: 'saving' }
  | { state: 'failed'; error: string };

export interface AutosaveOptions<T> {
  /** Names the document. A change to it replaces what a closed editor failed to save. */
  id: string;
  /**
   * For what is no writing, such as a place in a text: it is saved only when it has rested for so
   * many milliseconds.
   */
  restMs?: number;
  /** Fails by throwing, by rejecting, or with `{ ok: false, error }` as the notes store does. */
  save: (value: T) => unknown;
  onStatus?: (status: SaveStatus) => void;
}

export interface Autosave<T> {
  /** Saves the value soon, in place of any that still waits. */
  schedule(value: T): void;
  /** Saves now; true when everything scheduled so far is saved. Never rejects. */
  flush(): Promise<boolean>;
  /** Drops what has not been saved, as before deleting the document. */
  cancel(): void;
  /** Flushes, for an editor that goes away. */
  close(): void;
}

/** From the last change to its save. */
const PAUSE_MS = 600;
/** Typing that never pauses is saved this often: with the write, a power cut costs a second of it. */
const LONGEST_UNSAVED_MS = 800;

/** The autosaves whose last save failed. */
const failed = new Set<{ id: string; isClosed: boolean; value(): unknown; cancel(): void }>();

/** What the editors of this page hold and could not save. */
export function failedSaves(): { id: string; value: unknown }[] {
  return [...failed].map(({ id, value }) => ({ id, value: value() }));
}

/**
 * Saves the latest value within a second while the user types, and at once when the focus leaves a field
 * or the window, or when that closes, reloads or changes account. One save runs at a time. A value whose
 * save failed is kept for the next flush, and the user is warned meanwhile.
 */
export function createAutosave<T>(options: AutosaveOptions<T>): Autosave<T> {
  const { id, restMs, save, onStatus } = options;
  /** By when the oldest change that waits must be saved. */
  let deadline: number | undefined;
  let unsaved: { value: T } | undefined;
  /** The change that the latest save was given. */
  let tried: typeof unsaved;
  let running: Promise<boolean> | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let unsubscribe: (() => void) | undefined;
  const self = { id, isClosed: false, value: () => unsaved?.value, cancel };

  function schedule(value: T): void {
    for (const other of failed)
      if (other !== self && other.id === id && other.isClosed) other.cancel();
    self.isClosed = false;
    if (!unsaved) onStatus?.({ state: 'saving' });
    unsaved = { value };
    clearTimeout(timer);
    deadline ??= Date.now() + LONGEST_UNSAVED_MS;
    const wait = restMs ?? Math.min(PAUSE_MS, deadline - Date.now());
    // Input goes before timers: on a slow machine none would run while somebody types.
    if (wait > 0) timer = setTimeout(flush, wait);
    else queueMicrotask(flush);
    unsubscribe ??= saveOnLeaving();
  }

  /** Another window may be about to read it, or to write in the same place. */
  function saveOnLeaving(): () => void {
    window.addEventListener('blur', flush, { capture: true });
    document.addEventListener('visibilitychange', flush);
    const stop = on('qm-save-request', ({ waitFor }) => {
      const flushed = flush();
      // A save that is over already must not hold up a closing window.
      if (unsaved || running) waitFor(flushed);
    });
    return () => {
      window.removeEventListener('blur', flush, { capture: true });
      document.removeEventListener('visibilitychange', flush);
      stop();
    };
  }

  function flush(): Promise<boolean> {
    clearTimeout(timer);
    deadline = undefined;
    if (running) return unsaved === tried ? running : running.then(flush);
    if (!unsaved) return Promise.resolve(true);
    tried = unsaved;
    const { value } = tried;
    const result = attempt(() => save(value));
    if (!(result instanceof Promise)) return Promise.resolve(finish(result));
    running = result.catch(toFailure).then(finish);
    return running;
  }

  function finish(result: unknown): boolean {
    running = undefined;
    if (unsaved && isFailure(result)) return fail(result.error);
    if (!unsaved || unsaved === tried) cancel();
    return true;
  }

  function fail(error: unknown): false {
    logFailure('save what was typed', error);
    failed.add(self);
    emit('qm-autosave-failing', true);
    onStatus?.({ state: 'failed', error: messageOf(error) });
    return false;
  }

  function cancel(): void {
    clearTimeout(timer);
    deadline = undefined;
    unsaved = undefined;
    if (running) return;
    unsubscribe?.();
    unsubscribe = undefined;
    if (failed.delete(self)) emit('qm-autosave-failing', failed.size > 0);
    onStatus?.({ state: 'saved' });
  }

  function close(): void {
    self.isClosed = true;
    flush();
  }

  return { schedule, flush, cancel, close };
}

interface Failure {
  ok: false;
  error: unknown;
}

function isFailure(result: unknown): result is Failure {
  return (result as Partial<Failure> | undefined)?.ok === false;
}

function toFailure(error: unknown): Failure {
  return { ok: false, error };
}

function attempt(step: () => unknown): unknown {
  try {
    return step();
  } catch (error) {
    return toFailure(error);
  }
}
