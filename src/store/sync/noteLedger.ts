import type { NoteStamp } from '@contract/notes';

/** The account's text of a note, and the stamp that the file had when it held the same. */
export type Agreed = [hash: string, size?: number, modified?: number];

/** What the account is known to hold, by sync path. Only the sync reads and writes it. */
export type Ledger = Map<string, Agreed>;

/** Nothing for a note that is not there. */
export function agreedOn(text: string | null, stamp?: NoteStamp): Agreed | undefined {
  if (text === null) return undefined;
  return stamp ? [hashOf(text), stamp.size, stamp.modified] : [hashOf(text)];
}

export function enter(ledger: Ledger, path: string, agreed: Agreed | undefined): void {
  if (agreed) ledger.set(path, agreed);
  else ledger.delete(path);
}

export function isAgreed(ledger: Ledger, path: string, text: string | null): boolean {
  return ledger.get(path)?.[0] === agreedOn(text)?.[0];
}

export function hasAgreedStamp(ledger: Ledger, path: string, stamp: NoteStamp): boolean {
  const [, size, modified] = ledger.get(path) ?? [];
  return size === stamp.size && modified === stamp.modified;
}

/** 64 bits and the length: it only tells versions of one note apart, and guards no secret. */
function hashOf(text: string): string {
  let [one, other] = [1, 2];
  for (let place = 0; place < text.length; place += 1) {
    one = Math.imul(one ^ text.charCodeAt(place), 0x9e3779b1);
    one ^= one >>> 15;
    other = Math.imul(other + one, 0x85ebca6b);
    other ^= other >>> 13;
    one = (one + other) | 0;
  }
  return [one >>> 0, other >>> 0, text.length].map((part) => part.toString(36)).join('.');
}
