import { ignoreErrors } from '@/utils/ignoreErrors';

/**
 * Joins two versions of one key, so that neither device's changes are lost. `base` is the version
 * both were made from, where one is known.
 */
export type Merge = (mine: string, theirs: string, base?: string | null) => string;

const merges = new Map<string, Merge>();

/** The store that owns the keys beginning with the prefix says how two versions of one are joined. */
export function registerMerge(prefix: string, merge: Merge): void {
  merges.set(prefix, merge);
}

/** The merge of the longest prefix that fits, if any store registered one. */
export function mergeFor(key: string): Merge | undefined {
  const fitting = [...merges.keys()].filter((prefix) => key.startsWith(prefix));
  const longest = fitting.sort((a, b) => b.length - a.length)[0];
  return longest === undefined ? undefined : merges.get(longest);
}

type Fields = Record<string, unknown>;

export interface MergeRules<Value> {
  /** What tells the records of a list apart, where it is not their `id`. */
  idOf?: (record: Fields) => unknown;
  /** The last word on the joined value: its order, its length. */
  tidy?: (joined: Value) => Value;
}

/**
 * For JSON made of maps and lists of records, however nested. What one device added, changed or
 * deleted holds; of a record that both changed, the newer version. A store needs no tombstones:
 * what the base has and one side lacks was deleted there. It comes back only if the other side
 * has changed it meanwhile.
 */
export function mergeByRecord<Value>(rules: MergeRules<Value> = {}): Merge {
  const { idOf = (record) => record.id, tidy = (joined) => joined } = rules;

  function join(mine: unknown, theirs: unknown, base: unknown, mineWins: boolean): unknown {
    if (isSame(theirs, base) || isSame(theirs, mine)) return mine;
    if (isSame(mine, base)) return theirs;
    if (isList(mine) && isList(theirs)) {
      return joinLists(mine ?? [], theirs ?? [], Array.isArray(base) ? base : [], mineWins);
    }
    if (!isFields(mine) || !isFields(theirs)) {
      return mineWins ? (mine ?? theirs) : (theirs ?? mine);
    }
    if (idOf(mine) !== undefined) return isNewer(theirs, mine) ? theirs : mine;
    return joinFields(mine, theirs, base, mineWins);
  }

  function joinFields(mine: Fields, theirs: Fields, base: unknown, mineWins: boolean): Fields {
    const [ours, others, before] = [fieldsOf(mine), fieldsOf(theirs), fieldsOf(base)];
    const wins = timeOf(mine) === timeOf(theirs) ? mineWins : isNewer(mine, theirs);
    return Object.fromEntries(
      [...new Set([...ours.keys(), ...others.keys()])]
        .map((name) => [name, join(ours.get(name), others.get(name), before.get(name), wins)])
        .filter(([, value]) => value !== undefined),
    );
  }

  function joinLists(mine: unknown[], theirs: unknown[], base: unknown[], mineWins: boolean) {
    const [ours, others, before] = [byId(mine), byId(theirs), byId(base)];
    // The order is that of the device that has rearranged the list.
    const [leading, following] = keepsOrder(ours, before) ? [others, ours] : [ours, others];
    const rest = [...following.keys()];
    // What the other has put at the front, as lists of the newest first do, stays there.
    const front = rest.slice(
      0,
      Math.max(
        0,
        rest.findIndex((id) => before.has(id)),
      ),
    );
    return [...new Set([...front, ...leading.keys(), ...rest])]
      .map((id) => join(ours.get(id), others.get(id), before.get(id), mineWins))
      .filter((record) => record !== undefined);
  }

  function byId(list: unknown[]): Map<string, unknown> {
    const nameOf = (entry: unknown) => (isFields(entry) ? (idOf(entry) ?? entry) : entry);
    return new Map(list.map((entry) => [JSON.stringify(nameOf(entry)), entry]));
  }

  return (mineText, theirText, baseText) => {
    const [mine, theirs, base] = [mineText, theirText, baseText].map(parse);
    if (mine === undefined) return theirText;
    if (theirs === undefined) return mineText;
    // The whole value may be a record too, a sheet for one: that one is joined field by field.
    const isWhole = isFields(mine) && isFields(theirs) && !mine.deleted && !theirs.deleted;
    const joined = isWhole ? joinFields(mine, theirs, base, true) : join(mine, theirs, base, true);
    return JSON.stringify(tidy(joined as Value));
  };
}

/** For a key that holds one record, or its tombstone. */
export const newerRecord: Merge = (mineText, theirText) => {
  const [mine, theirs] = [parse(mineText), parse(theirText)];
  if (!isFields(theirs)) return mineText;
  return !isFields(mine) || isNewer(theirs, mine) ? theirText : mineText;
};

const TIME_FIELDS = ['deletedAt', 'updatedAt', 'updated', 'savedAt', 'at', 'createdAt', 'created'];

function timeOf(record: Fields): number {
  const times = TIME_FIELDS.map((name) => new Date(record[name] as string | number).getTime());
  return times.find(Boolean) ?? 0;
}

function isNewer(record: Fields, other: Fields): boolean {
  return timeOf(record) > timeOf(other);
}

function keepsOrder(records: Map<string, unknown>, before: Map<string, unknown>): boolean {
  const kept = [...records.keys()].filter((id) => before.has(id));
  const keptBefore = [...before.keys()].filter((id) => records.has(id));
  return isSame(kept, keptBefore);
}

function fieldsOf(value: unknown): Map<string, unknown> {
  return new Map(isFields(value) ? Object.entries(value) : []);
}

function isSame(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}

/** A map leaves out the lists that are empty. */
function isList(value: unknown): value is unknown[] | undefined {
  return value === undefined || Array.isArray(value);
}

function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function parse(text: string | null | undefined): unknown {
  return text ? ignoreErrors(() => JSON.parse(text)) : undefined;
}
