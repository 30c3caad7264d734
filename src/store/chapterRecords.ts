import type { PlainEvent } from '@contract/events';
import type { KeyWith, Values } from '@contract/storedKeys';
import type { WordAnchor } from '@core/bible/words';
import { isPlainObject } from '@core/isPlainObject';
import { storedValue } from './storedValue';

/** A chapter's key. It names no version: what is marked in one is marked in all. */
export function bibleScope(book: string, chapter: number): string {
  return `bible:${book}:${chapter}`;
}

/** The stored form of what the user has laid over the chapters, with the switch that shows it. */
interface ChapterLayer<T> {
  enabled: boolean;
  scopes: Record<string, T[]>;
}

export interface ChapterRecords<T> {
  /** The same object for as long as the stored text is the same. */
  read(): ChapterLayer<T>;
  /** False for a record that can't be drawn; it stays stored all the same. */
  isSound(record: T): boolean;
  setEnabled(enabled: boolean): void;
  /** Changes one chapter's list; `undefined` takes the chapter out. */
  changeScope(scope: string, apply: (records: T[]) => T[] | undefined): void;
  subscribe(listener: () => void): () => void;
}

interface Options<T> {
  isSound(record: T): boolean;
  event?: PlainEvent;
}

export function createChapterRecords<T extends object>(
  key: KeyWith<{ scopes: Values['mapOfLists'] }>,
  { isSound, event }: Options<T>,
): ChapterRecords<T> {
  const stored = storedValue(key, {
    fallback: { enabled: true, scopes: {} },
    normalize: toLayer<T>,
    event,
  });

  return {
    read: stored.get,
    subscribe: stored.subscribe,
    isSound,
    setEnabled: (enabled) => void stored.update((layer) => ({ ...layer, enabled })),
    changeScope(scope, apply) {
      stored.update((layer) => {
        const { [scope]: before = [], ...others } = layer.scopes;
        const records = apply(before);
        return { ...layer, scopes: records ? { ...layer.scopes, [scope]: records } : others };
      });
    },
  };
}

function toLayer<T>(stored: { enabled?: unknown; scopes: Record<string, T[]> }): ChapterLayer<T> {
  const lists = Object.entries(stored.scopes).map(([scope, list]) => [
    scope,
    list.filter(isPlainObject),
  ]);
  return { ...stored, enabled: stored.enabled !== false, scopes: Object.fromEntries(lists) };
}

export function isAnchor(anchor: WordAnchor | undefined): boolean {
  return [anchor?.verseNum, anchor?.startWord, anchor?.endWord].every(Number.isInteger);
}
