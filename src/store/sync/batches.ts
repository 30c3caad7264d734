import { PUSH_LIMIT_BYTES } from '@contract/account';

/** So many records or notes are handled before the page draws again. */
const SLICE = 100;
/** Every push costs several writes to disk, and a much longer one memory on both sides. */
const BATCH_CHARACTERS = 1_000_000;
/** What a push holds besides its one text. */
const ENVELOPE_BYTES = 100_000;

export function* slices<T>(all: T[]): Generator<T[]> {
  for (let from = 0; from < all.length; from += SLICE) yield all.slice(from, from + SLICE);
}

/** Gathers the entries into pushes; a very long one travels alone. */
export async function* batches<T>(
  entries: Iterable<T> | AsyncIterable<T>,
  most: number,
  lengthOf: (entry: T) => number,
): AsyncGenerator<T[]> {
  let batch: T[] = [];
  let characters = 0;
  for await (const entry of entries) {
    characters += lengthOf(entry);
    if (batch.length === most || (batch.length > 0 && characters > BATCH_CHARACTERS)) {
      yield batch;
      [batch, characters] = [[], lengthOf(entry)];
    }
    batch.push(entry);
  }
  if (batch.length > 0) yield batch;
}

/** The account would refuse it, and all that is queued behind it would wait for ever. */
export function isTooLarge(text: string | null): boolean {
  const most = PUSH_LIMIT_BYTES - ENVELOPE_BYTES;
  // JSON writes no character with more than six bytes.
  if (text === null || 6 * text.length <= most) return false;
  return new Blob([JSON.stringify(text)]).size > most;
}
