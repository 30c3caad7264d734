import { emit } from '@contract/events';
import { fileNameForKey } from '@contract/storeFileNames';
import { isSyncedKey } from '@contract/syncedKeys';
import { parseJSON } from '@/utils/parseJSON';
import type { Backing, Change } from './backing';
import { copyOfDamaged, labelOf, logDamage, lossNotice, repairAtStart } from './damage';
import { holdWrites } from './heldWrites';
import { setAsideEntry } from './setAside';
import { earlierVersionEntries } from './study/earlierVersions';
import {
  baseKey,
  isNoteOfSync,
  queueChange,
  readQueue,
  removalKey,
  SYNC_QUEUE_KEY,
  tidyQueue,
  UNKNOWN_BASE,
  withQueued,
} from './syncQueue';
import { isDamaged, rememberSound } from './syncRules';

export type Entry = [key: string, value: string | null];

/** Every record of the page is text under a key; most callers keep JSON in it. */
export interface KvStore {
  getItem(key: string): string | null;
  /** The host has the value when this returns, or the page keeps it; `isOnDisk` tells when it is written. */
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  /** False for a value that the page alone holds, such as one that the host has refused. */
  isKept(key: string): boolean;
  /** False while anything that was written, in whichever window, may be lost with the program. */
  isOnDisk(): boolean;
  /** Offers the host once more what it has refused, and gives what it still refuses. */
  settle(): Entry[];
  /** Several writes in one step; null removes a key. */
  setItems(entries: Entry[]): void;
  /**
   * Writes what is made from the store as it stands. When another window has written one of the
   * keys meanwhile, it is made anew, so that neither window's change is lost.
   */
  updateItems(make: () => Entry[]): void;
  /** As updateItems, for long texts: the page goes on meanwhile. */
  updateItemsLater(make: () => Entry[]): Promise<void>;

  /** The parsed value, or the fallback when there is none or it does not parse. */
  getJSON<T>(key: string, fallback: T): T;
  setJSON(key: string, value: unknown): void;
  /**
   * The key's text is of no use to its owner: the next write copies it first. With a label, the user is
   * then told of the loss, unless the account can give the key back.
   */
  markDamaged(key: string, label?: string): void;

  /** Like their namesakes, but never queued for the account. */
  setItemRaw(key: string, value: string): void;
  setItemsRaw(entries: Entry[]): void;
  removeItemRaw(key: string): void;
  /**
   * As updateItems, for bulk work: never queued, and the page goes on meanwhile. It is also made
   * anew when one of the keys it depends on was written in that time.
   */
  updateInBackground(make: () => Entry[], dependsOn?: string[]): Promise<void>;

  pendingSyncKeys(): string[];
  /** Takes pushed keys off the queue, except those written again since, whose base they become. */
  ackPushedKeys(pushed: { key: string; value: string | null }[]): Promise<void>;

  /** Brings a value that only the page's own storage holds into the store's files. */
  migrateKeyFromLocalStorage(key: string): void;
  migrateKeysFromLocalStorage(keys: string[]): void;
  keys(): string[];
  listKeys(): { keys: string[]; files: string[]; localKeys: string[] };
  clearAll(): { filesDeleted: number; localKeysRemoved: number; errors: string[] };
}

interface WriteOptions {
  queued?: boolean;
  madeFromRead?: boolean;
}

export function createKvStore(backing: Backing, local: Storage): KvStore {
  /** Texts that their owner could not use. */
  const marked = new Map<string, { text: string; label?: string }>();
  /** Every page writes a tidy one; what it finds may be older. */
  let isQueueTidy = false;
  const { held, hold, settle, release } = holdWrites(backing, (entries, queued) => {
    writeNow(entries, { queued });
  });
  repairAtStart(backing);
  takeCopies();

  /** Also what the host has yet to take. */
  function read(key: string): string | null {
    const own = held.size > 0 && held.get(key);
    return own ? own.text : backing.read(key);
  }

  /**
   * Brings back what an earlier run could not write, or keeps it beside what was written since. The
   * queue and its bases are made anew as the values are written.
   */
  function takeCopies(): void {
    const copies = backing
      .takeCopies()
      .filter(({ key, text }) => text !== backing.read(key) && !isNoteOfSync(key));
    write(
      copies.flatMap(({ key, text, isNewest }): Entry[] =>
        isNewest ? [[key, text]] : setAsideEntry(key, text),
      ),
    );
  }

  /**
   * What must be written for these entries: the queue, copies of what was damaged, and what documents
   * held before come along.
   */
  function plan(entries: Entry[], { queued = true, madeFromRead = false }: WriteOptions = {}) {
    const keys = entries.map(([key]) => key);
    const damaged = keys.filter(holdsDamage);
    // Also a raw write over a damaged value is queued: only the account can make the key whole.
    const synced = (queued ? keys : damaged).filter(isSyncedKey);
    const all = [...beforeOverwriting(damaged), ...(queued ? removals(entries) : []), ...entries];
    const earlier = earlierVersionEntries(entries, backing.read);
    const own = [
      ...earlier.map(([key, text]): Change => ({ key, text, madeFromRead: true })),
      ...all.map(([key, text]): Change => ({ key, text, madeFromRead })),
    ];
    // The queue goes first: a key queued for nothing is harmless, one forgotten is not. Where the
    // entries set a base themselves, theirs holds.
    const byKey = new Map([...queueChanges(synced), ...own].map((one) => [one.key, one]));
    const changes = [...byKey.values()];
    return {
      changes,
      dependsOn: synced.length > 0 ? [SYNC_QUEUE_KEY] : [],
      announce() {
        release(entries.map(([key]) => key));
        isQueueTidy ||= changes.some(({ key }) => key === SYNC_QUEUE_KEY);
        for (const key of damaged) logDamage(key, 'it was set aside');
        emit('qm-kv-written', { keys: own.map(({ key }) => key) });
        for (const key of synced) emit('qm-kv-queued', { key });
      },
    };
  }

  /** As writeNow, but what the host refuses is held. */
  function write(entries: Entry[], options: WriteOptions = {}): boolean {
    try {
      return writeNow(entries, options);
    } catch (error) {
      hold(entries, options.queued ?? true, error);
      return true;
    }
  }

  /** False when another window had changed what the entries were made from. */
  function writeNow(entries: Entry[], options?: WriteOptions): boolean {
    if (entries.length === 0) return true;
    for (;;) {
      const { changes, dependsOn, announce } = plan(entries, options);
      const refused = backing.write(changes, dependsOn);
      if (refused.length === 0) {
        announce();
        return true;
      }
      if (refused.some((key) => entries.some(([own]) => own === key))) return false;
    }
  }

  function holdsDamage(key: string): boolean {
    const text = backing.read(key);
    return marked.get(key)?.text === text || isDamaged(key, text);
  }

  function markDamaged(key: string, label?: string): void {
    const text = backing.read(key);
    if (text !== null) marked.set(key, { text, label });
  }

  function beforeOverwriting(damaged: string[]): Entry[] {
    if (damaged.length === 0) return [];
    const queue = new Set(pendingSyncKeys());
    // What the account never had, it can't give back.
    const lost = damaged.flatMap((key) => {
      if (isSyncedKey(key)) return queue.has(key) ? labelOf(key) : [];
      return marked.get(key)?.label ?? [];
    });
    return [
      ...damaged.flatMap((key) => copyOfDamaged(key, backing.read(key))),
      ...damaged.filter(isSyncedKey).map((key): Entry => [baseKey(key), UNKNOWN_BASE]),
      ...lossNotice(backing.read, lost),
    ];
  }

  function removals(entries: Entry[]): Entry[] {
    return entries
      .filter(([key, text]) => text === null && isSyncedKey(key) && backing.read(key) !== null)
      .map(([key]) => [removalKey(key), '1']);
  }

  function updateItems(make: () => Entry[]): void {
    while (!write(make(), { madeFromRead: true }));
  }

  async function updateItemsLater(make: () => Entry[]): Promise<void> {
    for (;;) {
      const entries = make();
      if (entries.length === 0) return;
      const { changes, dependsOn, announce } = plan(entries, { madeFromRead: true });
      if ((await backing.writeInBackground(changes, dependsOn)).length > 0) continue;
      for (const [key, text] of entries) if (text !== null) rememberSound(key, text);
      return announce();
    }
  }

  function queueChanges(synced: string[]): Change[] {
    if (synced.length === 0) return [];
    const queue = pendingSyncKeys();
    const next = withQueued(queue, synced);
    const stored = readQueue(backing);
    if (next.length === stored.length && next.every((key, i) => key === stored[i])) return [];
    const queued = new Set(queue);
    const bases = synced
      .filter((key) => !queued.has(key))
      .map((key) => ({ key: baseKey(key), text: backing.read(key) }))
      .filter(({ key, text }) => text !== null || backing.read(key) !== null);
    return [...bases, queueChange(next)];
  }

  async function updateInBackground(make: () => Entry[], dependsOn: string[] = []): Promise<void> {
    for (;;) {
      const entries = make();
      const changes = [...earlierVersionEntries(entries, backing.read), ...entries]
        .filter(([key, text]) => text !== backing.read(key))
        .map(([key, text]) => ({ key, text, madeFromRead: true }));
      if (changes.length === 0) return;
      if ((await backing.writeInBackground(changes, dependsOn)).length === 0) return;
    }
  }

  function ackPushedKeys(pushed: { key: string; value: string | null }[]): Promise<void> {
    const values = new Map(pushed.map(({ key, value }) => [key, value]));
    const isDone = (key: string) => values.get(key) === backing.read(key);
    return updateInBackground(() => {
      const queue = pendingSyncKeys();
      // A value that was damaged since its push no longer descends from it: its base stays unknown.
      const bases = queue
        .filter((key) => values.has(key))
        .filter((key) => isDone(key) || !isDamaged(key, backing.read(baseKey(key))))
        .map((key): Entry => [baseKey(key), isDone(key) ? null : (values.get(key) ?? null)]);
      return [
        [SYNC_QUEUE_KEY, queueChange(queue.filter((key) => !isDone(key))).text],
        ...bases,
        ...queue.filter(isDone).map((key): Entry => [removalKey(key), null]),
      ];
    }, [...values.keys()]);
  }

  function getJSON<T>(key: string, fallback: T): T {
    const value = parseJSON(read(key));
    return value === undefined ? fallback : (value as T);
  }

  function markUnlessJSON(key: string): void {
    if (parseJSON(backing.read(key)) === undefined) markDamaged(key);
  }

  function pendingSyncKeys(): string[] {
    const queue = readQueue(backing);
    return isQueueTidy ? queue : tidyQueue(queue);
  }

  function migrateKeyFromLocalStorage(key: string): void {
    const value = local.getItem(key);
    if (value === null || backing.fileNames().includes(fileNameForKey(key))) return;
    write([[key, value]], { queued: false });
  }

  return {
    getItem: read,
    setItem: (key, value) => void write([[key, String(value)]]),
    removeItem: (key) => void write([[key, null]]),
    isKept: (key) => !held.has(key) && backing.isKept(key),
    isOnDisk: () => held.size === 0 && backing.isOnDisk(),
    settle,
    setItems: (entries) => void write(entries),

    getJSON,
    setJSON(key, value) {
      const text = toText(value);
      if (text === undefined) return;
      markUnlessJSON(key);
      write([[key, text]]);
    },
    updateItems,
    updateItemsLater,
    markDamaged,

    setItemRaw: (key, value) => void write([[key, String(value)]], { queued: false }),
    setItemsRaw: (entries) => void write(entries, { queued: false }),
    removeItemRaw: (key) => void write([[key, null]], { queued: false }),
    updateInBackground,

    pendingSyncKeys,
    ackPushedKeys,

    migrateKeyFromLocalStorage,
    migrateKeysFromLocalStorage: (keys) => keys.forEach(migrateKeyFromLocalStorage),
    keys: () => backing.keys(),
    listKeys: () => ({
      keys: backing.keys(),
      files: backing.fileNames(),
      localKeys: Object.keys(local),
    }),
    clearAll() {
      const { filesDeleted, errors } = backing.clear();
      const own = Object.keys(local).filter((key) => /^(qm[_.-]|quillmeridian)/i.test(key));
      for (const key of own) local.removeItem(key);
      emit('qm-local-data-cleared');
      return { filesDeleted, localKeysRemoved: own.length, errors };
    },
  };
}

function toText(value: unknown): string | undefined {
  try {
    return JSON.stringify(value);
  } catch (error) {
    console.error('[store] a value has no JSON form', error);
    return undefined;
  }
}
