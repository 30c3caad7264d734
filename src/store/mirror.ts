/**
 * The page's own storage mirrors the store. What is not on disk yet stands there whole, for host and
 * page may end before it is; the next start takes it back. But the browser writes that storage late,
 * and after a power cut it may hold copies that the disk has outlived. So each copy names what it was
 * made over, and counts only while the file still holds that.
 */
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import type { Copy } from './backing';

/** Larger values would fill the page's own storage, which only stands by for a failing disk. */
const MIRROR_LIMIT = 200_000;
const UNSAVED = 'qm_store_unsaved:';
/** An object by key, in which earlier versions named their copies alone. */
const OLD_LIST = 'qm_store_unsaved';

interface Origin {
  /** A hash of what the file held; null when there was none. */
  over: string | null;
  round: string | null;
  /** The host has the text in memory, and goes on trying to write it. */
  isWithHost: boolean;
  /** Else a text that is missing was taken out of the storage since, and says nothing. */
  isRemoval: boolean;
}

export function openMirror(storage: Storage) {
  const unsavedKeys = () =>
    Object.keys(storage).flatMap((key) =>
      key.startsWith(UNSAVED) ? key.slice(UNSAVED.length) : [],
    );

  const originOf = (key: string) => parseJSON(storage.getItem(UNSAVED + key)) as Origin | undefined;

  const forget = (key: string) => storage.removeItem(UNSAVED + key);

  function keep(key: string, text: string | null): void {
    if (text === null) {
      storage.removeItem(key);
      return;
    }
    try {
      storage.setItem(key, text);
    } catch {
      // Ignored: storage is full. It must not keep an older value that could be taken for the newest.
      storage.removeItem(key);
    }
  }

  return {
    keepSaved(key: string, text: string | null): void {
      keep(key, text !== null && text.length <= MIRROR_LIMIT ? text : null);
      forget(key);
    },

    /** `onDisk` is the last text that the page knew to be there. */
    keepUnsaved(
      key: string,
      text: string | null,
      {
        onDisk,
        round,
        isWithHost,
      }: { onDisk: string | null; round: string | null; isWithHost: boolean },
    ): void {
      keep(key, text);
      // Of several copies since the disk began to fail, the first was made over what the file holds.
      const { over, ...earlier } = originOf(key) ?? { over: onDisk && textHash(onDisk), round };
      try {
        if (storage.getItem(key) === text) {
          storage.setItem(
            UNSAVED + key,
            JSON.stringify({ over, round: earlier.round, isWithHost, isRemoval: text === null }),
          );
        } else forget(key);
      } catch {
        // Ignored: storage is full, and the host still has the value.
        forget(key);
      }
    },

    /** True while the host holds what it could not write, for whichever window. */
    isHostBehind: () => unsavedKeys().some((key) => originOf(key)?.isWithHost),

    /** What an earlier run could not write to disk before it ended. */
    copies(read: (key: string) => string | null, round: string | null): Copy[] {
      const old = Object.keys(parseJSON(storage.getItem(OLD_LIST)) ?? {});
      storage.removeItem(OLD_LIST);
      return [...new Set([...unsavedKeys(), ...old])].flatMap((key) => {
        const origin = originOf(key);
        const text = storage.getItem(key);
        if (text === null && !origin?.isRemoval) {
          forget(key);
          return [];
        }
        const now = read(key);
        const isNewest = origin?.round === round && origin.over === (now && textHash(now));
        return [{ key, text, isNewest }];
      });
    },

    forget,

    /** Everything that the host had is on disk. */
    forgetHosts(): void {
      for (const key of unsavedKeys()) if (originOf(key)?.isWithHost) forget(key);
    },
  };
}

/** For data that goes to its account's stash. */
export function forgetUnsaved(storage: Storage): void {
  for (const key of Object.keys(storage)) if (key.startsWith(UNSAVED)) storage.removeItem(key);
}
