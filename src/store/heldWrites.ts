/**
 * What the host has refused, or was not there to take. The page goes on with these texts, keeps copies
 * for the next start, and tries again until the host has them.
 */
import { emit } from '@contract/events';
import { logFailure } from '@/utils/errorReports';
import type { Backing } from './backing';
import type { Entry } from './createKvStore';
import { setAsideEntry } from './setAside';

const FIRST_RETRY_MS = 1000;
const LONGEST_RETRY_MS = 30_000;

interface Held {
  text: string | null;
  queued: boolean;
  /** What the host had: where that has changed, another window has written since. */
  over: string | null;
}

export function holdWrites(
  backing: Backing,
  /** Throws where the host does not take them. */
  write: (entries: Entry[], queued: boolean) => void,
) {
  const held = new Map<string, Held>();
  let delay = FIRST_RETRY_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function hold(entries: Entry[], queued: boolean, error: unknown): void {
    logFailure('save to the disk', error);
    backing.keepCopies(entries.map(([key, text]) => ({ key, text })));
    for (const [key, text] of entries) {
      const { over } = held.get(key) ?? { over: backing.read(key) };
      held.set(key, { text, queued, over });
    }
    emit('qm-store-refused', true);
    emit('qm-kv-written', { keys: entries.map(([key]) => key) });
    retryLater();
  }

  function retryLater(): void {
    if (timer) return;
    timer = setTimeout(() => {
      timer = undefined;
      settle();
    }, delay);
    delay = Math.min(delay * 2, LONGEST_RETRY_MS);
  }

  /** Tries once more, and gives what the host still refuses. */
  function settle(): Entry[] {
    // Each by itself: one that is too large holds up no other.
    for (const [key, { text, queued, over }] of held) {
      const isNewest = backing.read(key) === over;
      try {
        write(isNewest ? [[key, text]] : setAsideEntry(key, text), queued);
        release([key]);
      } catch {
        // Ignored: it was reported when it was first refused.
      }
    }
    if (held.size > 0) retryLater();
    return [...held].map(([key, { text }]) => [key, text]);
  }

  /** The host has a newer text of these. */
  function release(keys: string[]): void {
    if (held.size === 0) return;
    for (const key of keys) held.delete(key);
    if (held.size > 0) return;
    clearTimeout(timer);
    timer = undefined;
    delay = FIRST_RETRY_MS;
    emit('qm-store-refused', false);
  }

  return { held: held as ReadonlyMap<string, { text: string | null }>, hold, settle, release };
}
