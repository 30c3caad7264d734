import { emit, on, type PlainEvent } from '@contract/events';
import { rowOf, type ValueAt, type ValueKey } from '@contract/storedKeys';
import { useSyncExternalStore } from 'react';
import { kvStore } from './kvStore';
import { formatOf, type Schema, schemaOf, soundPart } from './schemas';

/** One key of the store, as a value of a known type. */
export interface StoredValue<T> {
  readonly key: string;
  /** The same object for as long as the stored text is the same: never change it in place. */
  get(): T;
  set(value: T): void;
  /**
   * Reads afresh, changes and writes. The change runs again when another window wrote first, so it
   * must depend on nothing but the value it is given.
   */
  update(change: (current: T) => T): T;
  remove(): void;
  /** Follows writes of this window and of others, pulls, clearing and a change of account. */
  subscribe(listener: () => void): () => void;
}

interface Options<Stored, T> {
  /** Stands for a value that is absent, or damaged as a whole. */
  fallback: NoInfer<T>;
  /** Fills in defaults and brings older forms up to date. */
  normalize?(stored: Stored): T;
  /** Emitted whenever the value changes, here or anywhere else. */
  event?: PlainEvent;
}

/** The value of a key, as its row in `contract/storedKeys.ts` describes it. */
export function storedValue<Key extends ValueKey, T extends ValueAt<Key> | null = ValueAt<Key>>(
  key: Key,
  { fallback, normalize, event }: Options<ValueAt<Key>, T>,
): StoredValue<T> {
  const { follows, label: labelOfRow } = rowOf(key) ?? {};
  // The account gives back what is synced.
  const label = follows === 'account' ? undefined : labelOfRow;
  const schema = schemaOf(key) as Schema;
  const format = formatOf(key);
  let last: { text: string | null; value: T; isDamaged: boolean } | undefined;

  function read() {
    const text = kvStore.getItem(key);
    if (last?.text === text) {
      // Two equal texts are compared letter by letter; one text with itself is not.
      last.text = text;
      return last;
    }
    const stored = text === null ? null : format.parse(text);
    const part = soundPart(schema, stored) as ValueAt<Key> | undefined;
    const value = part === undefined ? fallback : normalize ? normalize(part) : (part as T);
    const isAbsent = text === null || (stored === null && fallback === null);
    last = { text, value, isDamaged: !isAbsent && (part === undefined || part !== stored) };
    return last;
  }

  /** A write waits for the disk, so one that changes nothing is left out. */
  function write(makeText: (current: T) => string | null): T {
    kvStore.updateItems(() => {
      const { text, value, isDamaged } = read();
      if (isDamaged) kvStore.markDamaged(key, label);
      const next = makeText(value);
      return next === text ? [] : [[key, next]];
    });
    return read().value;
  }

  const update = (change: (current: T) => T) => write((now) => format.stringify(change(now)));
  if (event) subscribe(() => emit(event));

  function subscribe(listener: () => void): () => void {
    // A screen is about to show nothing in place of the user's work: they must learn why.
    if (label && read().isDamaged)
      write((left) => (left === fallback ? null : format.stringify(left)));
    return onKeysChanged((other) => other === key, listener);
  }

  return {
    key,
    get: () => read().value,
    set: (value) => void update(() => value),
    update,
    remove: () => void write(() => null),
    subscribe,
  };
}

/** The value, drawn anew whenever it changes. */
export function useStored<T>(stored: Pick<StoredValue<T>, 'get' | 'subscribe'>): T {
  return useSyncExternalStore(stored.subscribe, stored.get);
}

/** Calls the listener when a key that it cares for may have changed, whoever changed it. */
export function onKeysChanged(isWanted: (key: string) => boolean, listener: () => void) {
  const ifWanted = ({ keys }: { keys: string[] }) => keys.some(isWanted) && listener();
  const stops = [
    on('qm-kv-written', ifWanted),
    on('qm-kv-changed', ifWanted),
    on('qm-kv-pulled', ifWanted),
    on('qm-local-data-cleared', () => listener()),
    on('qm-account-data-switched', () => listener()),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
