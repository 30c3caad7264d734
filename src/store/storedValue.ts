import { emit, on, type PlainEvent } from '@contract/events';
import { rowOf, type ValueAt, type ValueKey } from '@contract/storedKeys';
import { useSyncExternalStore } from 'react';
import type { Entry } from './createKvStore';
import { entryRecords } from './entryRecords';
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
  /** What `update` would write, for who writes other keys in the same step. */
  entriesFor(change: (current: T) => T): Entry[];
  remove(): void;
  /** Follows writes of this window and of others, pulls, clearing and a change of account. */
  subscribe(listener: () => void): () => void;
}

interface Read<T> {
  text: string | null;
  /** What the text says, and what stands beside it. */
  stored: unknown;
  beside: unknown;
  value: T;
  isDamaged: boolean;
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
  const records = entryRecords(key);
  let last: Read<T> | undefined;

  function read(): Read<T> {
    const text = kvStore.getItem(key);
    const beside = records?.get();
    if (last?.text === text && last.beside === beside) {
      // Two equal texts are compared letter by letter; one text with itself is not.
      last.text = text;
      return last;
    }
    const isSameText = last !== undefined && last.text === text;
    const stored = isSameText ? last?.stored : text === null ? null : format.parse(text);
    const own = soundPart(schema, stored);
    const part = (beside?.size ? records?.joinTo(own) : own) as ValueAt<Key> | undefined;
    const value = part === undefined ? fallback : normalize ? normalize(part) : (part as T);
    const isAbsent = text === null || (stored === null && fallback === null);
    last = {
      text,
      beside,
      stored,
      value,
      isDamaged: !isAbsent && (own === undefined || own !== stored),
    };
    return last;
  }

  /** Undefined removes the key. */
  function entriesFor(change: (current: T) => T | undefined): Entry[] {
    records?.refresh();
    const { text, stored, value, isDamaged } = read();
    if (isDamaged) kvStore.markDamaged(key, label);
    const next = change(value);
    if (next && !isDamaged && records?.areUsed(text))
      return records.entriesFor(stored, value, next);
    const nextText = next === undefined ? null : format.stringify(next);
    return [
      ...(nextText === text ? [] : [[key, nextText] as Entry]),
      ...(records?.removals() ?? []),
    ];
  }

  /** A write waits for the disk, so one that changes nothing is left out. */
  function write(change: (current: T) => T | undefined): T {
    kvStore.updateItems(() => entriesFor(change));
    return read().value;
  }

  if (event) subscribe(() => emit(event));

  function subscribe(listener: () => void): () => void {
    // A screen is about to show nothing in place of the user's work: they must learn why.
    if (label && read().isDamaged) write((left) => (left === fallback ? undefined : left));
    const isOwn = (other: string) =>
      other === key || (records !== undefined && other.startsWith(`${key}:`));
    return onKeysChanged(isOwn, listener);
  }

  return {
    key,
    get: () => read().value,
    set: (value) => void write(() => value),
    update: write,
    entriesFor,
    remove: () => void write(() => undefined),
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
