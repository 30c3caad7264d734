import {
  BOOK_TAGS_FILE,
  type BookTagsIndex,
  DEBATES_FOLDER,
  type EvolutionEntry,
  type EvolutionIndex,
  type EvolutionRow,
} from '@contract/debates';
import { fetchContentJSON } from '@/store/content';

const loads = new Map<string, Promise<object | null>>();

/** Loads each file once; a missing one is null. Its content must not be changed. */
export function loadEvolutionFile(path: string): Promise<object | null> {
  let load = loads.get(path);
  if (!load) {
    const url = path.startsWith('/') ? path : `${DEBATES_FOLDER}evolution/${path}`;
    load = fetchContentJSON<unknown>(url).then(
      (file) => (typeof file === 'object' ? file : null),
      () => null,
    );
    loads.set(path, load);
  }
  return load;
}

export function loadEvolutionIndex(): Promise<EvolutionIndex | null> {
  return loadEvolutionFile('index.json') as Promise<EvolutionIndex | null>;
}

export function loadBookTags(): Promise<BookTagsIndex | null> {
  return loadEvolutionFile(BOOK_TAGS_FILE) as Promise<BookTagsIndex | null>;
}

export async function evolutionVerseEntries([key, , , file]: EvolutionRow) {
  const verses = await loadEvolutionFile(`verse/${file}.json`);
  return (verses as Record<string, EvolutionEntry[]> | null)?.[key] ?? [];
}

export async function evolutionTopicEntries([, , , file]: EvolutionRow) {
  const topic = await loadEvolutionFile(`topic/${file}.json`);
  return (topic as { entries?: EvolutionEntry[] } | null)?.entries ?? [];
}
