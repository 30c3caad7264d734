import { type BookParts, bookPartsPath } from '@contract/bookParts';
import { ownValue } from '@core/ownValue';
import { fetchContentPart } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import { failedTo } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';

type Entries<Value> = Record<string, Value>;

const { load: loadParts } = contentLoader<BookParts>();

/**
 * Reads of a large content file only what it has on the Bible book that is asked for. Null when that
 * cannot be had; the next call tries again.
 */
export function createBookEntries<Value>(path: string) {
  const load = loadOnce((book: string) => readBook<Value>(path, book));
  return (book: string) =>
    load(book.toLowerCase()).catch(failedTo('load what there is on the book', null));
}

async function readBook<Value>(path: string, book: string): Promise<Entries<Value>> {
  const part = ownValue(await loadParts(bookPartsPath(path)), book);
  if (!part) return {};
  return fetchContentPart(path, part, (lines) => JSON.parse(`{${lines.replace(/,\s*$/, '')}}`));
}
