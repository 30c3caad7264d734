/*
 * Turns a verse reference into a key such as "Gen:1:3".
 */
import type { VerseKey } from '@contract/searchIndexes';
import type { VerseRef } from './bible';

export function verseKey({ book, chapter, verse }: VerseRef): VerseKey {
  return `${book.id}:${chapter}:${verse}`;
}
