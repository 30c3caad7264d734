import type { NoteStamp } from '@contract/notes';

/**
 * A hash of the account's text of a note, and the stamp that the file had when it held the same. The
 * last entry tells that the file had been emptied, and got its text back.
 */
export type NoteBase = [hash: string, size?: number, modified?: number, wasEmptied?: boolean];

/** What the account is known to hold, by sync path. Only the sync reads and writes it. */
export type NoteBases = Map<string, NoteBase>;

/** Nothing for a note that is not there. */
export function toBase(text: string | null, stamp?: NoteStamp): NoteBase | undefined {
  if (text === null) return undefined;
  return stamp ? [hashOf(text), stamp.size, stamp.modified] : [hashOf(text)];
}

export function setBase(bases: NoteBases, path: string, base: NoteBase | undefined): void {
  if (base) bases.set(path, base);
  else bases.delete(path);
}

export function equalsBase(bases: NoteBases, path: string, text: string | null): boolean {
  return bases.get(path)?.[0] === toBase(text)?.[0];
}

export function hasBaseStamp(bases: NoteBases, path: string, stamp: NoteStamp): boolean {
  const [, size, modified] = bases.get(path) ?? [];
  return size === stamp.size && modified === stamp.modified;
}

/** 64 bits and the length: it only tells versions of one note apart, and guards no secret. */
export function hashOf(text: string): string {
  let [one, other] = [1, 2];
  for (let index = 0; index < text.length; index += 1) {
    one = Math.imul(one ^ text.charCodeAt(index), 0x9e3779b1);
    one ^= one >>> 15;
    other = Math.imul(other + one, 0x85ebca6b);
    other ^= other >>> 13;
    one = (one + other) | 0;
  }
  return [one >>> 0, other >>> 0, text.length].map((part) => part.toString(36)).join('.');
}
