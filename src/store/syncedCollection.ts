import { emit, on, type PlainEvent } from '@contract/events';
import { type CollectionPrefix, STORED_KEYS } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { textHash } from '@/utils/textHash';
import type { Entry } from './createKvStore';
import { createIdLists, relist } from './idLists';
import { registerKeyPrefix } from './keyNames';
import { kvStore } from './kvStore';

interface Options<T> {
  /** When a record last changed, in epoch milliseconds. */
  timeOf?: (record: T) => number;
  /** Makes the fields of a stored record what their types say: it may come from anywhere. */
  normalize?: (record: T) => T;
  /** A removed record's key goes too, and the account hears of that. Otherwise a tombstone stays. */
  removesKeys?: boolean;
}

export interface SyncedCollection<T extends { id: string }> {
  readonly prefix: string;
  readonly indexKey: string;
  readonly localIdsKey: string;
  readonly legacyKey: string | null;
  readonly event: PlainEvent;

  /** The newest additions come first. */
  list(): T[];
  /**
   * As `list`, for who reads thousands in slices. A record is the same object for as long as its
   * text is the same: never change it in place.
   */
  each(): Iterable<T>;
  /** Gives the same object as `each`. */
  get(id: string): T | null;
  /** Gives the record as it is stored now, or null when it has no id. */
  put(record: Incoming<T>): T | null;
  putMany(records: Incoming<T>[]): void;
  /** Changes a record as it stands at this moment, whatever another window has done to it. */
  change(id: string, make: (now: T | null) => T): void;
  /**
   * Writes records that are text already, and other keys in the same step. All is made from the store
   * as it stands, and made anew when another window has written meanwhile.
   */
  update(make: () => Update): void;
  /** As update, while the page goes on. */
  updateLater(make: () => Update): Promise<void>;
  /** Of the records in `list`, without reading them. */
  ids(): string[];
  /** Tells whether there was such a record. */
  remove(id: string | number): boolean;
  /** Calls the listener after every change, until the returned function is called. */
  subscribe(listener: () => void): () => void;

  /** Follows the sync and the other windows from now on. The first collection of a page does it for all. */
  installSync(): void;
  /** Takes over the records of the older array that are newer than the stored ones. */
  importLegacy(): number;
  /** Hands the imported records to the sync. */
  promote(): number;
  /** Brings this device's list in line with keys that the sync wrote. */
  onPulled(keys: string[]): void;
}

type Incoming<T> = T | (Omit<T, 'id'> & { id: number });

interface Update {
  records: [id: string, text: string][];
  others: Entry[];
}

interface Stored {
  id: string;
  /** A deleted record stays as a tombstone, so that the other devices learn of the deletion. */
  deleted?: boolean;
  deletedAt?: string;
  /** Marks an imported record that the sync must not see before its first pull is done. */
  _pv?: 1;
}

const COLLECTIONS = Object.keys(STORED_KEYS.account).filter(isCollection);

/** The collections that follow the account's sync in this page. */
const followed = new Set<CollectionPrefix>();

/** Also those that no screen has asked for yet. */
export function followAllCollections(): void {
  for (const prefix of COLLECTIONS) if (!followed.has(prefix)) createSyncedCollection(prefix);
}

/**
 * Keeps each record under a key of its own, so that two devices that change different records never
 * overwrite each other. The collection's keys stand in its row in `contract/storedKeys.ts`.
 */
export function createSyncedCollection<T extends { id: string }>(
  prefix: CollectionPrefix,
  { timeOf = lastChange, normalize = (record) => record, removesKeys = false }: Options<T> = {},
): SyncedCollection<T> {
  const row = STORED_KEYS.account[prefix];
  const { indexKey, localIdsKey, event } = row;
  const legacyKey = 'legacyKey' in row ? row.legacyKey : null;
  const ids = createIdLists(prefix, indexKey, localIdsKey, (id) => readLive(id) !== null);
  /** What has been read, by id. */
  const known = new Map<string, { text: string | null; record: T | null }>();
  let legacyImported = false;

  registerKeyPrefix(prefix, [indexKey, localIdsKey, ...(legacyKey ? [legacyKey] : [])]);
  installSync();

  function isOwnKey(key: string): boolean {
    return key === indexKey || key.startsWith(prefix);
  }

  function readStored(id: string): Stored | null {
    const record = kvStore.getJSON<unknown>(prefix + id, null);
    return isPlainObject(record) && hasId(record) ? { ...record, id } : null;
  }

  function readLive(id: string): T | null {
    const record = readStored(id);
    return record && !record.deleted ? normalize(withoutMark(record) as T) : null;
  }

  /** Parses a record only when its text is another. */
  function readKnown(id: string): T | null {
    const text = kvStore.getItem(prefix + id);
    let read = known.get(id);
    if (read?.text !== text) {
      read = { text, record: readLive(id) };
      known.set(id, read);
    }
    return read.record;
  }

  function* each(): Generator<T> {
    importOnce();
    for (const id of ids.read()) {
      const record = readKnown(id);
      if (record) yield record;
    }
  }

  function get(id: string): T | null {
    importOnce();
    return readKnown(id);
  }

  function put(record: Incoming<T>): T | null {
    putMany([record]);
    return hasId(record) ? readLive(String(record.id)) : null;
  }

  function putMany(records: Incoming<T>[]): void {
    importOnce();
    const named = records.filter(hasId).map((record) => ({ ...record, id: String(record.id) }));
    write(named.map(withoutMark).reverse());
  }

  function change(id: string, make: (now: T | null) => T): void {
    update(() => ({ records: [[id, JSON.stringify(make(get(id)))]], others: [] }));
  }

  function remove(id: string | number): boolean {
    if (!get(String(id))) return false;
    if (removesKeys) {
      kvStore.updateItems(() => [
        [prefix + id, null],
        ...listChanges(new Map([[String(id), false]])),
      ]);
      emit(event);
    } else {
      const deletedAt = new Date().toISOString();
      write([{ id: String(id), deleted: true, deletedAt }]);
    }
    return true;
  }

  /** Writes the records that are new or different; the last one will stand first in the list. */
  function write(records: Stored[]): void {
    const latest = new Map(records.map((record) => [record.id, record]));
    const changed = [...latest.values()].filter(
      (record) => JSON.stringify(record) !== JSON.stringify(readStored(record.id)),
    );
    if (changed.length === 0) return;
    const isLive = new Map(changed.map(({ id, deleted }) => [id, !deleted]));
    const texts = changed.map((record): Entry => [prefix + record.id, JSON.stringify(record)]);
    kvStore.updateItems(() => [...texts, ...listChanges(isLive)]);
    emit(event);
  }

  function update(make: () => Update): void {
    let hasRecords = false;
    kvStore.updateItems(() => {
      const made = make();
      hasRecords = made.records.length > 0;
      return entriesOf(made);
    });
    if (hasRecords) emit(event);
  }

  async function updateLater(make: () => Update): Promise<void> {
    let hasRecords = false;
    await kvStore.updateItemsLater(() => {
      const made = make();
      hasRecords = made.records.length > 0;
      return entriesOf(made);
    });
    if (hasRecords) emit(event);
  }

  function entriesOf({ records, others }: Update): Entry[] {
    const texts = records.map(([id, text]): Entry => [prefix + id, text]);
    const isLive = new Map(records.map(([id]) => [id, true]));
    return [...texts, ...(records.length > 0 ? listChanges(isLive) : []), ...others];
  }

  /** Records and the list that names them reach the disk in one step. */
  function listChanges(isLive: Map<string, boolean>): Entry[] {
    const listed = relist(ids.read(), isLive);
    ids.writeLocal(listed);
    return ids.syncedChange(listed);
  }

  function installSync(): void {
    if (followed.has(prefix)) return;
    followed.add(prefix);
    on('qm-kv-changed', ({ keys }) => {
      if (keys.some(isOwnKey)) emit(event);
    });
    on('qm-local-data-cleared', () => emit(event));
    on('qm-kv-pulled', ({ keys }) => onPulled(keys));
    on('qm-kv-pull-done', ({ received }) => {
      // Only now: between two pages the account's list may name records that are still to come.
      if (received.some(isOwnKey)) kvStore.updateItems(() => listChanges(livenessOf(ids.read())));
      importOnce();
      promote();
    });
  }

  function onPulled(keys: string[]): void {
    if (keys.some(isOwnKey)) {
      const pulled = keys
        .filter((key) => key.startsWith(prefix))
        .map((k) => k.slice(prefix.length));
      ids.writeLocal(relist(ids.read(), livenessOf(pulled)));
      emit(event);
    }
    if (legacyKey && keys.includes(legacyKey)) importLegacy();
  }

  /** Looking at the text first spares thousands of records the parsing. */
  function livenessOf(some: string[]): Map<string, boolean> {
    const seemsLive = (id: string) => kvStore.getItem(prefix + id)?.includes('"deleted"') === false;
    return new Map(some.map((id) => [id, seemsLive(id) || readLive(id) !== null]));
  }

  function importOnce(): void {
    if (!legacyImported) importLegacy();
  }

  function importLegacy(): number {
    legacyImported = true;
    const legacy = legacyKey && kvStore.getJSON<unknown>(legacyKey, null);
    if (!Array.isArray(legacy)) return 0;

    const newer = legacyRecords(legacy).filter((record) => {
      const stored = readStored(record.id);
      return !stored || changedAt(record) > changedAt(stored);
    });
    if (newer.length === 0) return 0;

    ids.writeLocal([...new Set([...ids.read(), ...newer.map(({ id }) => id)])]);
    kvStore.setItemsRaw(newer.map((record) => [prefix + record.id, JSON.stringify(record)]));
    emit(event);
    return newer.length;
  }

  function changedAt(record: Stored): number {
    return record.deleted ? Date.parse(record.deletedAt ?? '') || 0 : timeOf(record as T);
  }

  function promote(): number {
    // Looking for the mark in the text spares thousands of other records the parsing.
    const marked = ids.read().filter((id) => kvStore.getItem(prefix + id)?.includes('"_pv":1'));
    const imported = marked.flatMap((id) => readStored(id) ?? []);
    write(imported.map(withoutMark));
    return imported.length;
  }

  return {
    prefix,
    indexKey,
    localIdsKey,
    legacyKey,
    event,
    list: () => [...each()],
    each,
    get,
    put,
    putMany,
    change,
    update,
    updateLater,
    ids: ids.read,
    remove,
    subscribe: (listener) => on(event, () => listener()),
    installSync,
    importLegacy,
    promote,
    onPulled,
  };
}

function withoutMark({ _pv, ...record }: Stored): Stored {
  return record;
}

/** The elements of the older array, each id once; those without an id get one from their content. */
function legacyRecords(elements: unknown[]): Stored[] {
  const records = new Map<string, Stored>();
  for (const element of elements.filter(isPlainObject)) {
    const id = hasId(element) ? String(element.id) : `lg_${textHash(JSON.stringify(element))}`;
    if (!records.has(id)) records.set(id, { ...element, id, _pv: 1 });
  }
  return [...records.values()];
}

function isCollection(key: string): key is CollectionPrefix {
  return key.endsWith(':');
}

function lastChange(record: object): number {
  const { updatedAt, savedAt, createdAt } = record as Record<string, string>;
  const times = [updatedAt, savedAt, createdAt].map((at) => new Date(at ?? '').getTime());
  return times.find(Boolean) ?? 0;
}

function hasId(record: object | null | undefined): record is { id: string | number } {
  const id = record && 'id' in record ? record.id : null;
  return id !== null && id !== undefined && id !== '';
}
