import { on } from '@contract/events';
import type { WordAnchor } from '@core/bible/words';
import { kvStore } from './kvStore';

/** A chapter's key. It names no version: what is marked in one is marked in all. */
export function bibleScope(book: string, chapter: number): string {
  return `bible:${book}:${chapter}`;
}

/** The stored form of what the user has laid over the chapters, with the switch that shows it. */
export interface ChapterLayer<T> {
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
  /** Hears changes by this page, by other windows and by the sync. */
  subscribe(listener: () => void): () => void;
}

export function createChapterRecords<T>(
  key: string,
  isSound: (record: T) => boolean,
  afterWrite?: () => void,
): ChapterRecords<T> {
  const listeners = new Set<() => void>();
  let parsed: { text: string | null; layer: ChapterLayer<T> } | undefined;

  function read(): ChapterLayer<T> {
    const text = kvStore.getItem(key);
    if (parsed?.text !== text) parsed = { text, layer: asLayer<T>(kvStore.getJSON(key, null)) };
    return parsed.layer;
  }

  function change(apply: (layer: ChapterLayer<T>) => ChapterLayer<T>): void {
    kvStore.updateJSON<unknown>(key, null, (stored) => {
      if (stored !== null && !isLayer(stored)) kvStore.markDamaged(key);
      return apply(asLayer(stored));
    });
    for (const listener of listeners) listener();
    afterWrite?.();
  }

  return {
    read,
    isSound,
    setEnabled: (enabled) => change((layer) => ({ ...layer, enabled })),
    changeScope(scope, apply) {
      change((layer) => {
        const { [scope]: before = [], ...others } = layer.scopes;
        const records = apply(before);
        return { ...layer, scopes: records ? { ...layer.scopes, [scope]: records } : others };
      });
    },
    subscribe(listener) {
      const ifOurs = ({ keys }: { keys: string[] }) => keys.includes(key) && listener();
      const stops = [
        on('qm-kv-changed', ifOurs),
        on('qm-kv-pulled', ifOurs),
        on('qm-local-data-cleared', listener),
        () => listeners.delete(listener),
      ];
      listeners.add(listener);
      return () => {
        for (const stop of stops) stop();
      };
    },
  };
}

function isLayer(stored: unknown): boolean {
  const scopes = isObject(stored) && (stored.scopes ?? {});
  return isObject(scopes) && Object.values(scopes).every(Array.isArray);
}

function asLayer<T>(stored: unknown): ChapterLayer<T> {
  const fields = isObject(stored) ? stored : {};
  const lists = Object.entries(isObject(fields.scopes) ? fields.scopes : {}).flatMap(
    ([scope, list]) => (Array.isArray(list) ? [[scope, list.filter(isObject)]] : []),
  );
  return { ...fields, enabled: fields.enabled !== false, scopes: Object.fromEntries(lists) };
}

export function isAnchor(anchor: WordAnchor | undefined): boolean {
  return [anchor?.verseNum, anchor?.startWord, anchor?.endWord].every(Number.isInteger);
}

function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
