import type { Span } from '../../text/spans';
import type { VerseExists } from '../verseCounts';

/** A passage, its numbers as digit strings. */
export interface Citation {
  book: string;
  chapter: string;
  /** Null for a whole chapter. */
  verse: string | null;
  /** Where the range ends that begins at the comma verse, or else at the verse. */
  rangeEnd: string | null;
  /** One more verse after a comma: the 18 of "John 3:16, 18". */
  commaVerse: string | null;
}

/** What looks like a reference, before it is known to exist. */
export interface Candidate extends Citation, Span {
  /** The matched text. The span may be longer, by a suffix such as "a" or "ff.". */
  raw: string;
}

/** A reference found in a text. */
export interface ScriptureRef extends Candidate {
  formatted: string;
}

/** Had the shape of a reference, but is none. */
export type RejectedSpan = Span;

export interface FindOptions {
  verseExists: VerseExists;
  /** Receives what had the shape of a reference but is none. */
  rejected?: RejectedSpan[];
}

export function formatScriptureRef(ref: Citation): string {
  const chapter = `${ref.book} ${ref.chapter}`;
  if (!ref.verse) return chapter;
  const comma = ref.commaVerse ? `, ${ref.commaVerse}` : '';
  const range = ref.rangeEnd ? `-${ref.rangeEnd}` : '';
  return `${chapter}:${ref.verse}${comma}${range}`;
}
