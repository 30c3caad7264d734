import { type BookParts, bookPartsPath } from '@contract/bookParts';
import { ownValue } from '@core/ownValue';
import { fetchContentPart, fetchJsonOrNull } from '@/store/content';

type Entries<Value> = Record<string, Value>;

/** Reads of a large content file only what it has on the Bible book that is asked for. */
export function createBookEntries<Value>(path: string) {
  const loads = new Map<string, Promise<Entries<Value> | null>>();

  /** Null when they cannot be had; the next call tries again. */
  return async (book: string): Promise<Entries<Value> | null> => {
    const key = book.toLowerCase();
    const load = loads.get(key) ?? readBook<Value>(path, key).catch(() => null);
    loads.set(key, load);
    const entries = await load;
    if (!entries) loads.delete(key);
    return entries;
  };
}

async function readBook<Value>(path: string, book: string): Promise<Entries<Value> | null> {
  const parts = await fetchJsonOrNull<BookParts>(bookPartsPath(path));
  const part = ownValue(parts, book);
  if (!part) return parts && {};
  const lines = await fetchContentPart(path, ...part);
  return JSON.parse(`{${lines.replace(/,\s*$/, '')}}`);
}
