/**
 * Maps that grow with the years, such as the highlights by chapter, and lists of records, whose ids
 * are the names of their entries. One that has grown long is no longer written, nor sent, as a whole:
 * each entry that changes from then on has a record beside it.
 *
 *     qm_margin_notes          { "John:3": [a], "John:4": [b] }
 *     qm_margin_notes:John:3   { "now": [a, c], "base": [a] }
 *
 * Earlier versions know the map alone, and go on writing in it. So a record tells what the map held when
 * it was made, and the two are joined as the versions of two devices are.
 */
import { on } from '@contract/events';
import { rowOf } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { ownValue } from '@core/ownValue';
import { parseJSON } from '@/utils/parseJSON';
import { resolveConflict } from './conflicts';
import type { Entry } from './createKvStore';
import { kvStore } from './kvStore';
import { schemaOf } from './schemas';

/** In characters. A shorter map is written in no time, and earlier versions see all that is in it. */
const LONGEST_MAP = 100_000;

type Entries = Record<string, unknown>;

/** Without `now` the entry was removed. */
interface EntryRecord {
  now?: unknown;
  base?: unknown;
}

/** A record as it was last read and joined with what the map held. */
interface Read extends EntryRecord {
  name: string;
  text: string;
  joined?: { old: unknown; value: unknown };
}

const all = new Map<string, ReturnType<typeof createEntryRecords>>();

/** Undefined for a value that is always written whole. */
export function entryRecords(key: string) {
  if (!rowOf(key)?.grows) return undefined;
  const records = all.get(key) ?? createEntryRecords(key);
  all.set(key, records);
  return records;
}

function createEntryRecords(key: string) {
  const prefix = `${key}:`;
  const schema = schemaOf(key);
  const isList = rowOf(key)?.schema === 'list';
  /** The map may lie in a field: the other fields are then its entry without a name. */
  const isInField = isPlainObject(rowOf(key)?.schema);
  /** Also of records that are gone. */
  const keys = new Set<string>();
  const read = new Map<string, Read>();
  let records: ReadonlyMap<string, Read> | undefined;
  let isCurrent = false;

  for (const event of ['qm-kv-written', 'qm-kv-changed', 'qm-kv-pulled'] as const)
    on(event, (written) => follow(written.keys));
  for (const event of ['qm-local-data-cleared', 'qm-account-data-switched'] as const)
    on(event, () => follow([...keys]));

  function follow(changed: string[]): void {
    for (const other of changed) {
      if (!other.startsWith(prefix)) continue;
      keys.add(other);
      isCurrent = false;
    }
  }

  /** For a write: what a sync is bringing has not been announced yet. */
  function refresh(): void {
    follow(kvStore.keys());
  }

  /** By their entries. The same object until one of them changes. */
  function get(): ReadonlyMap<string, Read> {
    if (isCurrent && records) return records;
    if (!records) refresh();
    const found = [...keys].flatMap((own) => readRecord(own) ?? []);
    const isSameAsBefore =
      found.length === records?.size && found.every((one) => records?.get(one.name) === one);
    if (!records || !isSameAsBefore) records = new Map(found.map((one) => [one.name, one]));
    isCurrent = true;
    return records;
  }

  function readRecord(own: string): Read | undefined {
    const text = kvStore.getItem(own);
    if (text === null) return undefined;
    const last = read.get(own);
    if (last?.text === text) return last;
    const record = parseJSON(text);
    const isSound =
      isPlainObject(record) && (!('now' in record) || schema?.isSound(toMap({ a: record.now })));
    if (!isSound) return undefined;
    const { now, base } = record;
    read.set(own, { name: own.slice(prefix.length), text, now, base });
    return read.get(own);
  }

  /** The map with what stands beside it. */
  function joinTo(map: unknown): object {
    const entries = { ...(isList && newEntries(map)), ...entriesOf(map) };
    for (const [name, record] of get()) {
      const value = joinedValue(record, ownValue(entries, name));
      if (value === undefined) delete entries[name];
      else entries[name] = value;
    }
    return toMap(entries);
  }

  /** Lists begin with what was added last; ids begin with the time. */
  function newEntries(list: unknown): Entries {
    const known = entriesOf(list);
    const added = [...get().keys()].filter((name) => !Object.hasOwn(known, name)).sort();
    return Object.fromEntries(added.reverse().map((name) => [name, undefined]));
  }

  function joinedValue(record: Read, old: unknown): unknown {
    if (!record.joined || record.joined.old !== old)
      record.joined = { old, value: join(record, old) };
    return record.joined.value;
  }

  /** Whether what changes in a map of this text stands beside it. */
  function areUsed(text: string | null): boolean {
    return (text?.length ?? 0) > LONGEST_MAP || get().size > 0;
  }

  /** What to write beside the map to have `next`; `shown` is what it was made from. */
  function entriesFor(map: unknown, shown: unknown, next: unknown): Entry[] {
    const versions = [map, joinTo(map), shown, next].map(entriesOf);
    const names = new Set(versions.flatMap((entries) => Object.keys(entries)));
    return [...names].flatMap((name): Entry[] => {
      const [base, before, seen, now] = versions.map((entries) => ownValue(entries, name));
      // An entry that stands under an older name is shown under one that is not stored.
      const isStored = (before === undefined) === (seen === undefined);
      if ((now === seen && isStored) || isSame(now, before)) return [];
      return [[prefix + name, JSON.stringify({ now, base })]];
    });
  }

  /** For a map that is too large to be sent: the one that the account holds, and the rest beside it. */
  function split(held: string | null): Entry[] {
    refresh();
    const whole = joinTo(parseJSON(kvStore.getItem(key)));
    return [[key, held], ...entriesFor(parseJSON(held), undefined, whole)];
  }

  /** For who writes the whole map over a damaged one. */
  function removals(): Entry[] {
    return [...get().keys()].map((name) => [prefix + name, null]);
  }

  function join({ now, base }: EntryRecord, old: unknown): unknown {
    if (isSame(old, base)) return now;
    const toText = (entry: unknown) => JSON.stringify(isList ? [entry].filter(Boolean) : { entry });
    const { value } = resolveConflict(key, {
      mine: toText(now),
      theirs: toText(old),
      base: toText(base),
    });
    return Object.values(parseJSON(value) as object)[0];
  }

  function entriesOf(map: unknown): Entries {
    if (isList) return Object.fromEntries(((map ?? []) as Entries[]).map((it) => [it.id, it]));
    if (!isInField) return (map ?? {}) as Entries;
    const { scopes, ...fields } = (map ?? {}) as { scopes?: Entries };
    return { ...scopes, '': fields };
  }

  function toMap(entries: Entries): object {
    if (isList) return Object.values(entries);
    if (!isInField) return entries;
    const { '': fields, ...scopes } = entries;
    return { ...(fields as object | undefined), scopes };
  }

  return { get, refresh, joinTo, areUsed, entriesFor, split, removals };
}

function isSame(one: unknown, other: unknown): boolean {
  return one === other || JSON.stringify(one) === JSON.stringify(other);
}
