import * as v from 'valibot';
import { listOfRecords, mapOf } from '@/store/schemas';
import { storedValue } from '@/store/storedValue';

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

export interface InkIcon extends CommonFields {
  t: 'i';
  icon: string;
  /** The size in pixels. */
  sz: number;
  x: number;
  y: number;
}

export type InkItem = InkStroke | InkIcon;

/** The items of each verse, by ink key: "kjv|John|3". */
export type InkMap = Readonly<Record<string, Readonly<Record<string, readonly InkItem[]>>>>;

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

export const inkStore = storedValue({
  key: 'qm_bible_ink',
  schema: v.custom<InkMap>((map) => v.is(mapOf(mapOf(listOfRecords())), map)),
  fallback: {},
  normalize: withCurrentKeys,
});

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

/** Adding again what is there, or removing what is gone, changes nothing. */
export function changeInk({ added, removed }: InkChange): void {
  inkStore.update((ink) => {
    const next = { ...ink };
    const change = ({ key, verse, item }: PlacedInk, isAdded: boolean) => {
      const others = (next[key]?.[verse] ?? []).filter(({ id }) => id !== item.id);
      next[key] = { ...next[key], [verse]: isAdded ? [...others, item] : others };
    };
    for (const placed of removed) change(placed, false);
    for (const placed of added) change(placed, true);
    return withoutEmpty(next);
  });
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
    for (const [verse, items] of Object.entries(verses)) {
      const others = ink[current][verse] ?? [];
      const isNew = ({ id }: InkItem) => !others.some((other) => other.id === id);
      ink[current][verse] = others.length > 0 ? [...others, ...items.filter(isNew)] : items;
    }
  }
  return ink;
}

function withoutEmpty(ink: InkMap): InkMap {
  const kept = Object.entries(ink).map(([key, verses]) => [
    key,
    Object.fromEntries(Object.entries(verses).filter(([, items]) => items.length > 0)),
  ]);
  return Object.fromEntries(kept.filter(([, verses]) => Object.keys(verses as object).length > 0));
}
