import { emit, on, type PlainEvent } from '@contract/events';
import { useSyncExternalStore } from 'react';
import * as v from 'valibot';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { kvStore } from './kvStore';
import { soundPart } from './schemas';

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
  key: string;
  /** Only checks. The value is kept as it was parsed, so fields that it doesn't name survive. */
  schema: v.GenericSchema<Stored, unknown>;
  /** Stands for a value that is absent, or damaged as a whole. */
  fallback: T;
  /** Fills in defaults and brings older forms up to date. */
  normalize?: (stored: Stored) => T;
  /** Emitted whenever the value changes, here or anywhere else. */
  event?: PlainEvent;
  /** For work that stays on this device: what to call it when the user must be told that it is lost. */
  label?: string;
}

type AsStored<T> = Options<T, NoInfer<T>> & { normalize?: undefined };
type Normalized<Stored, T> = Options<Stored, T> & { normalize: (stored: Stored) => T };

interface Format {
  parse(text: string): unknown;
  stringify(value: unknown): string;
}

/** A value kept as JSON. */
export function storedValue<T>(options: AsStored<T>): StoredValue<T>;
export function storedValue<Stored, T>(options: Normalized<Stored, T>): StoredValue<T>;
export function storedValue<Stored, T>(options: Options<Stored, T>): StoredValue<T> {
  return create(options, JSON);
}

/** A text kept as it stands, without quotation marks. Its schema is nullable where its fallback is. */
export function storedText<T extends string | null>(options: AsStored<T>): StoredValue<T> {
  return create(options, { parse: (text) => text, stringify: String });
}

/** A switch, kept as "1" or "0". */
export function storedFlag(key: string, fallback = false): StoredValue<boolean> {
  return create(
    { key, schema: v.picklist(['0', '1']), fallback, normalize: (text) => text === '1' },
    { parse: (text) => text, stringify: (isOn) => (isOn ? '1' : '0') },
  );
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

function create<Stored, T>(options: Options<Stored, T>, format: Format): StoredValue<T> {
  const { key, schema, fallback, event, label } = options;
  const { normalize = (stored) => stored as unknown as T } = options;
  let last: { text: string | null; value: T; isDamaged: boolean } | undefined;

  function read() {
    const text = kvStore.getItem(key);
    if (last?.text === text) {
      // Two equal texts are compared letter by letter; one text with itself is not.
      last.text = text;
      return last;
    }
    const stored = text === null ? undefined : ignoreErrors(() => format.parse(text));
    const part = soundPart(schema, stored);
    const value = part === undefined ? fallback : normalize(part);
    last = { text, value, isDamaged: text !== null && (part === undefined || part !== stored) };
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
