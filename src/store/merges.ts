import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { mergeText, type TextFormat } from './textMerge';

/**
 * Merges two versions of one key, so that neither device's changes are lost. `base` is the version
 * both were made from, where one is known.
 */
export type Merge = (mine: string, theirs: string, base?: string | null) => string;

type Fields = Record<string, unknown>;

export interface MergeRules<Value> {
  /** What tells the records of a list apart, where it is not their `id`. */
  idOf?: (record: Fields) => unknown;
  /** Of two versions of a record the one with the higher number is the newer. */
  timeOf?: (record: Fields) => number;
  /** A record that both changed is merged field by field, rather than taken whole from one. */
  byField?: boolean;
  /** The fields whose lists are slots, however distinct their entries are. */
  positional?: string[];
  /** Two lists of texts whose entries at one position belong together. */
  paired?: readonly [string, string];
  /** The fields whose lists are sets, though their entries are neither records nor texts. */
  sets?: string[];
  /** The fields with the user's own words, which are joined by their paragraphs. Or all fields. */
  texts?: TextFormat | Record<string, TextFormat>;
  /**
   * For long texts, of which the loser goes on as a copy: where both have changed one paragraph, this
   * version stays as its writer left it.
   */
  keepsWhole?: 'mine' | 'theirs';
  /** Puts the merged value in order: sorts it, cuts it to length. */
  normalize?: (merged: Value) => Value;
}

/** One spot of the value in its three versions; `undefined` where a version has nothing there. */
interface Versions<T = unknown> {
  mine: T;
  theirs: T;
  base: T;
  /** Who wins where both changed the same plain value. */
  mineWins: boolean;
}

interface MapVersions extends Versions {
  mine: Fields | undefined;
  theirs: Fields | undefined;
}

/**
 * A three-way merge of JSON made of maps and lists, however nested. What one device added, changed or
 * deleted holds; of a record that both changed, the newer version. A store needs no tombstones: what
 * the base has and one side lacks was deleted there, and comes back only if the other has changed it.
 *
 * Lists of distinct records or texts are merged by identity. In any other list (blanks, repeats,
 * numbers, points) an entry is what stands at its position.
 */
export function mergeByRecord<Value>(rules: MergeRules<Value> = {}): Merge {
  const { idOf = (record) => record.id, timeOf = lastChange } = rules;
  const { byField, positional, paired, sets, texts } = rules;
  /** Both have changed one paragraph. */
  let isContested = false;

  function merge(versions: Versions, field = ''): unknown {
    const { mine, theirs, base, mineWins } = versions;
    if (isSame(theirs, base) || isSame(theirs, mine)) return mine;
    if (isSame(mine, base)) return theirs;
    const format = typeof texts === 'string' ? texts : texts?.[field];
    if (format && typeof mine === 'string' && typeof theirs === 'string')
      return mergeTexts(format, mine, theirs, typeof base === 'string' ? base : undefined);
    if (isList(mine) && isList(theirs)) {
      const before = Array.isArray(base) ? base : [];
      return mergeLists({ mine: mine ?? [], theirs: theirs ?? [], base: before, mineWins }, field);
    }
    if (isMap(mine) && isMap(theirs)) return mergeMaps({ mine, theirs, base, mineWins });
    const [winner, loser] = mineWins ? [mine, theirs] : [theirs, mine];
    return (winner === '' ? loser : winner) ?? winner ?? loser;
  }

  function mergeLists(lists: Versions<unknown[]>, field: string): unknown[] {
    const { mine, theirs, base } = lists;
    const isSet = sets?.includes(field) || [mine, theirs, base].every(hasIdentities);
    return isSet && !positional?.includes(field) ? mergeById(lists) : mergeByPosition(lists, field);
  }

  function mergeMaps(versions: MapVersions): unknown {
    const { mine, theirs, base, mineWins } = versions;
    const isRecord = idOf(mine ?? theirs ?? {}) !== undefined;
    if (mine && theirs && isRecord && !byField) return newer(mine, theirs);
    if (mine && theirs) return mergeFields(mine, theirs, base, mineWins);
    // One side has deleted a record that the other has changed: it comes back.
    return isRecord ? (mine ?? theirs) : mergeWithDeleted(versions);
  }

  function mergeTexts(format: TextFormat, mine: string, theirs: string, base?: string): string {
    const [ours, others, before] = [mine, theirs, base].map(readObject);
    // The text of a saved class is an object itself.
    if (ours && others) return JSON.stringify(mergeFields(ours, others, before, true));
    const joined = mergeText(format, mine, theirs, base);
    // Two titles stand in one line, and need no second document.
    isContested ||= joined.isConflict && format !== 'line';
    return joined.text;
  }

  function newer(mine: Fields, theirs: Fields): Fields {
    return timeOf(theirs) > timeOf(mine) ? theirs : mine;
  }

  function mergeFields(mine: Fields, theirs: Fields, base: unknown, mineWinsTie: boolean): Fields {
    const read = (version: unknown) => joinPairs(fieldsOf(version), paired);
    const [ours, others, before] = [read(mine), read(theirs), read(base)];
    const mineWins = timeOf(mine) === timeOf(theirs) ? mineWinsTie : newer(mine, theirs) === mine;
    const at = (name: string) => ({
      mine: ours.get(name),
      theirs: others.get(name),
      base: before.get(name),
      mineWins,
    });
    const merged = Object.fromEntries(
      [...new Set([...ours.keys(), ...others.keys()])]
        .map((name) => [name, merge(at(name), name)])
        .filter(([, value]) => value !== undefined),
    );
    return withNewTime(splitPairs(merged, paired), [mine, theirs]);
  }

  /**
   * A map of lists, or of texts that each stand for themselves, was emptied by the side that left it
   * out. Any other map comes back whole.
   */
  function mergeWithDeleted({ mine, theirs, base, mineWins }: MapVersions): unknown {
    const left = mine ?? theirs ?? {};
    const isEmptied = typeof texts === 'string' || Object.values(left).every(Array.isArray);
    return isEmptied ? mergeFields(mine ?? {}, theirs ?? {}, base, mineWins) : left;
  }

  function mergeById({ mine, theirs, base, mineWins }: Versions<unknown[]>): unknown[] {
    const [ours, others, before] = [byId(mine), byId(theirs), byId(base)];
    // The order is that of the device that has rearranged the list.
    const [leading, following] = keepsOrder(ours, before) ? [others, ours] : [ours, others];
    const rest = [...following.keys()];
    // What the other has put at the front, as lists of the newest first do, stays there.
    const firstOld = rest.findIndex((id) => before.has(id));
    const front = rest.slice(0, Math.max(0, firstOld));
    return [...new Set([...front, ...leading.keys(), ...rest])]
      .map((id) =>
        merge({ mine: ours.get(id), theirs: others.get(id), base: before.get(id), mineWins }),
      )
      .filter((record) => record !== undefined);
  }

  function mergeByPosition(
    { mine, theirs, base, mineWins }: Versions<unknown[]>,
    field: string,
  ): unknown[] {
    const [shorter, longer] = mine.length <= theirs.length ? [mine, theirs] : [theirs, mine];
    // After a removal a position no longer means the same entry on both sides.
    if (shorter.length < base.length) {
      const isOld = (entry: unknown) => base.some((old) => isSame(old, entry));
      const changed = new Map([...longer.entries()].filter(([, entry]) => !isOld(entry)));
      const left = shorter.map((entry) => {
        const at = base.findIndex((old, i) => changed.has(i) && isSame(old, entry));
        const next = changed.get(at) ?? entry;
        changed.delete(at);
        return next;
      });
      return [...left, ...changed.values()];
    }
    return longer.map((_, i) =>
      merge({ mine: mine[i], theirs: theirs[i], base: base[i], mineWins }, field),
    );
  }

  function hasIdentities(list: unknown[]): boolean {
    const isNamed = (entry: unknown) =>
      isPlainObject(entry) || (typeof entry === 'string' && entry);
    if (!list.every(isNamed)) return false;
    // A record that stands twice under its id is still that record.
    const hasId = (entry: unknown) => isPlainObject(entry) && idOf(entry) !== undefined;
    return list.every(hasId) || byId(list).size === list.length;
  }

  function byId(list: unknown[]): Map<string, unknown> {
    const nameOf = (entry: unknown) => (isPlainObject(entry) ? (idOf(entry) ?? entry) : entry);
    return new Map(list.map((entry) => [JSON.stringify(nameOf(entry)), entry]));
  }

  return (mineText, theirText, baseText) => {
    const [mine, theirs, base] = [mineText, theirText, baseText].map(parseJSON);
    if (theirs === undefined) return mineText;
    if (mine === undefined) return theirText;
    const areObjects = isPlainObject(mine) && isPlainObject(theirs);
    if (areObjects && (mine.deleted || theirs.deleted))
      return mergeDeleted(mineText, theirText, baseText);
    isContested = false;
    // The whole value may be a record too, a sheet for one: that one is merged field by field.
    const merged = areObjects
      ? mergeFields(mine, theirs, base, true)
      : merge({ mine, theirs, base, mineWins: true });
    if (isContested && rules.keepsWhole) return rules.keepsWhole === 'mine' ? mineText : theirText;
    return JSON.stringify(rules.normalize?.(merged as Value) ?? merged);
  };
}

const NO_PAIR: readonly [string, string] = ['', ''];

/** As one list, so that a merge moves, keeps or drops both entries. */
function joinPairs(fields: Map<string, unknown>, [one, other] = NO_PAIR): Map<string, unknown> {
  const [first, second] = [fields.get(one), fields.get(other)];
  if (!Array.isArray(first) || !Array.isArray(second)) return fields;
  const pairs = first.map((entry, at) => ({ [one]: entry, [other]: second[at] ?? '' }));
  const joined = new Map(fields).set(one, pairs);
  joined.delete(other);
  return joined;
}

function splitPairs(fields: Fields, [one, other] = NO_PAIR): Fields {
  const pairs = fields[one];
  if (!Array.isArray(pairs) || !pairs.every(isPlainObject)) return fields;
  const entriesOf = (name: string) => pairs.map((pair) => pair[name]);
  return { ...fields, [one]: entriesOf(one), [other]: entriesOf(other) };
}

/** Of a record and its tombstone, or of two tombstones: words that the deleter had not seen stay. */
const mergeDeleted: Merge = (mineText, theirText, baseText) => {
  const [mine = {}, theirs = {}, base] = [mineText, theirText, baseText].map(readObject);
  if (!base || (mine.deleted && theirs.deleted)) return newerRecord(mineText, theirText);
  const hasChanged = !hasSameContent(mine.deleted ? theirs : mine, base);
  return hasChanged === !mine.deleted ? mineText : theirText;
};

export const newerRecord: Merge = (mineText, theirText) => {
  const [mine, theirs] = [readObject(mineText), readObject(theirText)];
  if (!theirs) return mineText;
  return !mine || lastChange(theirs) > lastChange(mine) ? theirText : mineText;
};

/**
 * The record that has lost a merge goes on beside the other. The same text gives the same copy, so
 * that a merge that is made again makes no third.
 */
export function copyRecord(prefix: string, name: 'title' | 'name') {
  return (text: string, device: string): [key: string, text: string][] => {
    const record = readObject(text);
    if (!record || record.deleted) return [];
    const id = copyId(String(record.id), text);
    // A copy of a copy names the latest device alone.
    const own = String(record[name] || 'Untitled').replace(/ \(from [^()]*\)$/, '');
    const copy = { ...record, id, [name]: `${own} (from ${device})` };
    return [[prefix + id, JSON.stringify(copy)]];
  };
}

/** An editor finds by it the copy of what it had saved, and goes on in that. */
export function copyId(id: string, text: string): string {
  return `${id}_${textHash(text)}`;
}

/** For a switch, which has nothing to merge. */
export const keepMine: Merge = (mine) => mine;

const TIME_FIELDS = [
  'deletedAt',
  'updatedAt',
  'updated',
  'edited',
  'savedAt',
  'at',
  'createdAt',
  'created',
];

export function lastChange(record: Fields): number {
  const times = TIME_FIELDS.map((name) => new Date(record[name] as string | number).getTime());
  return times.find(Boolean) ?? 0;
}

/** An editor that is open tells by the time that it must show the record anew. */
function withNewTime(merged: Fields, versions: Fields[]): Fields {
  const time = typeof merged.updatedAt === 'string' ? Date.parse(merged.updatedAt) : Number.NaN;
  if (Number.isNaN(time) || versions.some((version) => hasSameContent(version, merged)))
    return merged;
  // The same on whichever device it is merged.
  return { ...merged, updatedAt: new Date(time + 1).toISOString() };
}

function hasSameContent(one: Fields, other: Fields): boolean {
  const names = Object.keys({ ...one, ...other }).filter((name) => !TIME_FIELDS.includes(name));
  return names.every((name) => isSame(one[name], other[name]));
}

function readObject(text: string | null | undefined): Fields | undefined {
  const value = parseJSON(text);
  return isPlainObject(value) ? value : undefined;
}

function keepsOrder(records: Map<string, unknown>, before: Map<string, unknown>): boolean {
  const kept = [...records.keys()].filter((id) => before.has(id));
  const keptBefore = [...before.keys()].filter((id) => records.has(id));
  return isSame(kept, keptBefore);
}

function fieldsOf(value: unknown): Map<string, unknown> {
  return new Map(isPlainObject(value) ? Object.entries(value) : []);
}

function isSame(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}

/** A map leaves out the lists that are empty. */
function isList(value: unknown): value is unknown[] | undefined {
  return value === undefined || Array.isArray(value);
}

function isMap(value: unknown): value is Fields | undefined {
  return value === undefined || isPlainObject(value);
}
