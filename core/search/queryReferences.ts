import type { Span } from '../text/spans';
import { findPassages, LAST_VERSE, type Passage } from './passages';

/** A chapter that a query names, with its verses. */
export interface QueryReference {
  bookName: string;
  chapter: number;
  /** Empty for the whole chapter. */
  verses: number[];
  raw: string;
  startIdx: number;
  endIdx: number;
}

/** "Rom 8:28,29;31" and "Ps 23", also in the middle of a sentence. */
export function parseQueryReferences(query: string): QueryReference[] {
  return findPassages(query).flatMap(({ passages, index, length }) =>
    byChapter(passages, { index, length }, query),
  );
}

function byChapter(passages: Passage[], { index, length }: Span, query: string): QueryReference[] {
  const refs: QueryReference[] = [];
  for (const passage of passages) {
    const { book: bookName, chapter } = passage;
    const before = refs.at(-1);
    const verses = versesOf(passage);
    if (before?.chapter === chapter && verses.length > 0) before.verses.push(...verses);
    else {
      const place = { raw: query.slice(index, index + length), startIdx: index };
      refs.push({ bookName, chapter, verses, ...place, endIdx: index + length });
    }
  }
  return refs;
}

/** None for a whole chapter. */
export function versesOf({ verse, rangeEnd = verse }: Passage): number[] {
  if (!verse || !rangeEnd) return [];
  return Array.from({ length: Math.min(rangeEnd, LAST_VERSE) - verse + 1 }, (_, at) => verse + at);
}
