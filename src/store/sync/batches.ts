import { PUSH_LIMIT_BYTES } from '@contract/account';

/** So many records or notes are handled before the page draws again. */
const SLICE = 100;
/** Web servers let a request of 1 MB through unless they are told otherwise. */
export const BATCH_BYTES = 900_000;
/** What a push holds besides its one text. */
const ENVELOPE_BYTES = 100_000;
/** The account refuses a longer text, and all that is queued behind it would wait for ever. */
export const LONGEST_TEXT_BYTES = PUSH_LIMIT_BYTES - ENVELOPE_BYTES;
/** The names and marks around one entry. */
const FRAME_BYTES = 50;

export function* slices<T>(all: T[]): Generator<T[]> {
  for (let from = 0; from < all.length; from += SLICE) yield all.slice(from, from + SLICE);
}

/** Gathers the entries into pushes; a very long one travels alone. */
export async function* batches<T>(
  entries: Iterable<T> | AsyncIterable<T>,
  most: number,
  bytesOfEntry: (entry: T) => number,
): AsyncGenerator<T[]> {
  let batch: T[] = [];
  let bytes = 0;
  for await (const entry of entries) {
    const added = bytesOfEntry(entry) + FRAME_BYTES;
    if (batch.length === most || (batch.length > 0 && bytes + added > BATCH_BYTES)) {
      yield batch;
      [batch, bytes] = [[], 0];
    }
    batch.push(entry);
    bytes += added;
  }
  if (batch.length > 0) yield batch;
}

/** What a text takes in a request, at most: JSON writes some characters with more than their own bytes. */
export function bytesOf(text: string | null): number {
  let bytes = 0;
  for (let at = 0; at < (text?.length ?? 0); at += 1) {
    const code = text?.charCodeAt(at) ?? 0;
    if (code < 0x20) bytes += code === LINE_BREAK || code === TAB ? 2 : 6;
    else if (code < 0x80) bytes += code === QUOTE || code === BACKSLASH ? 2 : 1;
    else bytes += code < 0x800 ? 2 : 3;
  }
  return bytes;
}

const [TAB, LINE_BREAK, QUOTE, BACKSLASH] = [9, 10, 34, 92];
