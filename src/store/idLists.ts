import { parseJSON } from '@/utils/parseJSON';
import { kvStore } from './kvStore';

type Entry = [key: string, text: string];

/**
 * The ids of a collection stand in two lists: one follows the account, the other stays on this
 * device and comes first. The records themselves are the truth: one that a damaged list has lost is
 * listed again when the page first reads the ids.
 */
export function createIdLists(
  prefix: string,
  syncedKey: string,
  localKey: string,
  isLive: (id: string) => boolean,
) {
  const readSynced = () => toIds(kvStore.getJSON<unknown>(syncedKey, []));
  let isChecked = false;

  function read(): string[] {
    const listed = new Set([...readLocal(localKey), ...readSynced()]);
    if (isChecked) return [...listed];
    isChecked = true;
    const unlisted = storedIds(prefix).filter((id) => !listed.has(id) && isLive(id));
    if (unlisted.length > 0) writeLocal(localKey, [...listed, ...unlisted]);
    return [...listed, ...unlisted];
  }

  return {
    read,
    writeLocal: (ids: string[]) => writeLocal(localKey, ids),

    /**
     * What to write when the account's list no longer names the same records. The order alone is
     * no reason: two devices that each prefer their own would send it to and fro for ever.
     */
    syncedChange(ids: string[]): Entry[] {
      const synced = new Set(readSynced());
      const isSame = synced.size === ids.length && ids.every((id) => synced.has(id));
      return isSame ? [] : [[syncedKey, JSON.stringify(ids)]];
    },
  };
}

/** New ids go to the front, the last one first; those of records that are gone leave. */
export function relist(ids: string[], isLive: Map<string, boolean>): string[] {
  const listed = new Set(ids);
  const added = [...isLive.keys()].filter((id) => !listed.has(id)).reverse();
  return [...added, ...ids].filter((id) => isLive.get(id) !== false);
}

function storedIds(prefix: string): string[] {
  const keys = kvStore.keys().filter((key) => key.startsWith(prefix));
  return keys.map((key) => key.slice(prefix.length));
}

function readLocal(key: string): string[] {
  return toIds(parseJSON(localStorage.getItem(key)));
}

function writeLocal(key: string, ids: string[]): void {
  try {
    localStorage.setItem(key, JSON.stringify(ids));
  } catch (error) {
    console.error(`[store] "${key}" could not be stored`, error);
  }
}

function toIds(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((id) => typeof id === 'string' && id !== '') : [];
}
