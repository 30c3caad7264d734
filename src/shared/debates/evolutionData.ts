/*
 * Loads the JSON files on how the debates evolved through one shared loader, which fetches a file
 * once and keeps it. The typed functions build a path and cast the result without checking its
 * shape.
 */
import {
  BOOK_TAGS_FILE,
  type BookTagsIndex,
  DEBATES_FOLDER,
  type EvolutionEntry,
  type EvolutionIndex,
  type EvolutionRow,
} from '@contract/debates';
import { contentLoader } from '@/store/contentLoader';

/**
 * A file that holds a bare text or number counts as one that cannot be had.
 */
const { find: loadFile } = contentLoader({
  read: (file: unknown) => (typeof file === 'object' ? file : null),
});

/** Null when it cannot be had; the next call tries again. Its content must not be changed. */
export function loadEvolutionFile(path: string): Promise<object | null> {
  // A path from the root stands as it is, as for the book tags, which lie outside the evolution
  // folder.
  return loadFile(path.startsWith('/') ? path : `${DEBATES_FOLDER}evolution/${path}`);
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
