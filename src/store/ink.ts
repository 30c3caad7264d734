import { isPlainObject } from '@core/isPlainObject';
import { logFailure } from '@/utils/errorReports';
import { kvStore } from './kvStore';
import { type StoredValue, storedValue } from './storedValue';

/** In fractions of the verse's width, from the row's top left corner. */
export type InkPoint = readonly [x: number, y: number];

/** A word under the ink, as it stood when that was drawn: its index and its box, in fractions. */
export type InkWord = readonly [word: number, x: number, y: number, width: number, height: number];

interface CommonFields {
  /** "k", the time of its making in base 36, and chance. */
  id: string;
  /** The colour. */
  c: string;
  /** Absent from ink beside the words, and from that of older versions. */
  words?: readonly InkWord[];
}

export interface InkStroke extends CommonFields {
  t: 's';
  tool: 'pen' | 'hl';
  /** The width in pixels. */
  w: number;
  p: readonly InkPoint[];
}

interface InkIcon extends CommonFields {
  t: 'i';
  icon: string;
  /** The size in pixels. */
  sz: number;
  x: number;
  y: number;
}

export type InkItem = InkStroke | InkIcon;

/** The items of each verse, by ink key: "kjv|John|3". */
type InkMap = Readonly<Record<string, Readonly<Record<string, readonly InkItem[]>>>>;

/** The verse that an item belongs to. */
export interface InkPlace {
  key: string;
  verse: string;
}

export interface PlacedInk extends InkPlace {
  item: InkItem;
}

export interface InkChange {
  added: readonly PlacedInk[];
  removed: readonly PlacedInk[];
}

const settled = storedValue('qm_bible_ink', { fallback: {}, normalize: withCurrentKeys });

/**
 * The changes that `settled` does not hold yet. A year's ink takes too long to write after each
 * stroke, so the stroke goes here, and joins the others when the user stops drawing.
 */
const recent: StoredValue<readonly InkChange[]> = storedValue('qm_recent_ink', { fallback: [] });

/** The changes on their way into `recent`: the pen does not wait for the disk. */
let unsaved: readonly InkChange[] = [];
let saving: Promise<void> | undefined;
const listeners = new Set<() => void>();

let last: { from: readonly [InkMap, readonly InkChange[], readonly InkChange[]]; ink: InkMap };

/** All ink. An untouched verse keeps its list. */
export const inkStore = {
  get(): InkMap {
    const from = [settled.get(), recent.get(), unsaved] as const;
    if (!last || from.some((part, index) => part !== last.from[index]))
      last = { from, ink: applyChanges(from[0], [...from[1], ...from[2]]) };
    return last.ink;
  },
  subscribe(listener: () => void): () => void {
    const stops = [settled.subscribe(listener), recent.subscribe(listener)];
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
      for (const stop of stops) stop();
    };
  },
};

/** Adding again what is there, or removing what is gone, changes nothing. */
export function changeInk(change: InkChange): void {
  unsaved = [...unsaved, change];
  for (const listener of listeners) listener();
  saving ??= save().finally(() => {
    saving = undefined;
  });
}

async function save(): Promise<void> {
  while (unsaved.length > 0) {
    const changes = unsaved;
    const withThem = () => [...recent.get(), ...changes];
    await kvStore
      .updateInBackground(() => [[recent.key, JSON.stringify(withThem())]])
      .catch((error) => {
        logFailure('save the ink in the background', error);
        recent.set(withThem());
      });
    unsaved = unsaved.slice(changes.length);
  }
}

/** Both keys change in one step, so that a crash neither loses a stroke nor doubles it. */
export async function settleInk(): Promise<void> {
  await saving;
  kvStore.updateItems(() =>
    recent.get().length === 0
      ? []
      : [...settled.entriesFor(() => inkStore.get()), [recent.key, null]],
  );
}

/** For a page that may end while the user draws: absent when nothing is left to settle. */
export function settleRecentInk(): Promise<void> | undefined {
  return saving || recent.get().length > 0 ? settleInk() : undefined;
}

/** False for a record that can't be drawn; it stays stored all the same. */
export function isSoundInk(item: InkItem): boolean {
  const areNumbers = (list: unknown) => Array.isArray(list) && list.every(Number.isFinite);
  const points = item.t === 's' ? item.p : [[item.x, item.y, item.sz]];
  return [points, item.words ?? []].every((list) => Array.isArray(list) && list.every(areNumbers));
}

/** Ink belongs to one version: another has its words elsewhere. */
export function inkKey(version: string, passage: string): string {
  return `${version.toLowerCase()}|${passage}`;
}

/** The ink of one chapter, by verse. */
export function chapterInk(key: string): InkMap[string] {
  return inkStore.get()[key] ?? {};
}

/** All that is drawn on one book in one version. */
export function bookInk(version: string, book: string): PlacedInk[] {
  const start = `${inkKey(version, book)}|`;
  return Object.entries(inkStore.get())
    .filter(([key]) => key.startsWith(start))
    .flatMap(([key, verses]) =>
      Object.entries(verses).flatMap(([verse, items]) =>
        items.map((item) => ({ key, verse, item })),
      ),
    );
}

/** A key was once only "John|3", for the King James Version. */
function withCurrentKeys(stored: InkMap): InkMap {
  const ink: Record<string, Record<string, readonly InkItem[]>> = {};
  for (const [key, verses] of Object.entries(stored)) {
    const parts = key.split('|');
    const [version = '', ...passage] = parts.length === 2 ? ['kjv', ...parts] : parts;
    const current = inkKey(version, passage.join('|'));
    ink[current] ??= {};
    for (const [verse, stored] of Object.entries(verses)) {
      const items = stored.filter(isPlainObject);
      const others = ink[current][verse] ?? [];
      const isNew = ({ id }: InkItem) => !others.some((other) => other.id === id);
      ink[current][verse] = others.length > 0 ? [...others, ...items.filter(isNew)] : items;
    }
  }
  return ink;
}

/** What these changes have drawn. */
export function inkDrawnBy(changes: readonly InkChange[]): InkMap {
  return applyChanges({}, changes);
}

function applyChanges(before: InkMap, changes: readonly InkChange[]): InkMap {
  const ink = { ...before };
  const change = ({ key, verse, item }: PlacedInk, isAdded: boolean) => {
    const { [verse]: items = [], ...verses } = ink[key] ?? {};
    const others = items.filter(({ id }) => id !== item.id);
    const left = isAdded ? [...others, item] : others;
    ink[key] = left.length > 0 ? { ...verses, [verse]: left } : verses;
    if (Object.keys(ink[key]).length === 0) delete ink[key];
  };
  for (const { added, removed } of changes) {
    for (const placed of removed) change(placed, false);
    for (const placed of added) change(placed, true);
  }
  return ink;
}
