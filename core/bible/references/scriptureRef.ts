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
  /** Where the range ends in a later chapter: "13:4", or "7" for a whole chapter. */
  laterEnd?: string | null;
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
  /** That this text has a colon before each verse: "Genesis 14:14; 24" and "Gen 1, 3" go on with chapters. */
  listsChapters?: boolean;
}

type Numeric = number | string;

/** A passage as it is asked for: its numbers may be digits, and what it doesn't have may be absent. */
export interface VerseRef {
  book: string;
  chapter: Numeric;
  /** Null or absent for the whole chapter. */
  verse?: Numeric | null;
  rangeEnd?: Numeric | null;
  commaVerse?: Numeric | null;
  laterEnd?: string | null;
}

/** "John 3:16, 18-20", "Genesis 12:1-13:4", "Matthew 5-7" */
export function formatScriptureRef({
  book,
  chapter,
  verse,
  commaVerse,
  rangeEnd,
  laterEnd,
}: VerseRef): string {
  const from = verse ? `:${verse}${commaVerse ? `, ${commaVerse}` : ''}` : '';
  const end = laterEnd || (verse && rangeEnd);
  return `${book} ${chapter}${from}${end ? `-${end}` : ''}`;
}

/** As one says it: "Psalm 23:1" for "Psalms 23:1". */
export const asSpoken = (ref: string): string => ref.replace(/^Psalms (?=\d)/, 'Psalm ');

const FORMATTED = /^(.+?) (\d+)(?::(\d+)(?:, ?(\d+))?)?(?:-(\d+(?::\d+)?))?$/;

/** Reads what `formatScriptureRef` writes. */
export function parseScriptureRef(text: string): Citation | null {
  const [, book, chapter, verse = null, commaVerse = null, end = null] = FORMATTED.exec(text) ?? [];
  if (!book || !chapter) return null;
  const isLater = !verse || end?.includes(':');
  const range = { rangeEnd: isLater ? null : end, laterEnd: isLater ? end : null };
  return { book, chapter, verse, commaVerse, ...range };
}
