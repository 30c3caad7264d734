import { parseVerseRef, refToVerseKey } from '@core/bible/verseReferences';
import { parseQueryReferences } from '@core/search/queryReferences';

export type QueryClass =
  | { kind: 'strongs'; strongs: string }
  /** `code` is the verse's key: "45:8:29". */
  | { kind: 'verse'; ref: string; code: string }
  | { kind: 'words' };

export function classifyQuery(query: string): QueryClass {
  const text = query.trim();
  if (/^[GH]\d{1,5}$/i.test(text)) return { kind: 'strongs', strongs: text.toUpperCase() };
  const ref = oneVerseIn(text);
  const code = ref && refToVerseKey(ref);
  return ref && code ? { kind: 'verse', ref, code } : { kind: 'words' };
}

/** "Romans 8:29", also when a word such as "Read" stands before it. */
function oneVerseIn(text: string): string | null {
  const verse = parseVerseRef(text);
  if (verse) return `${verse.book} ${verse.chapter}:${verse.verse}`;
  const [found, ...others] = parseQueryReferences(text);
  if (!found || others.length > 0 || found.verses.length !== 1) return null;
  const isAlone = found.endIdx === text.length && /^\w+\s+$/.test(text.slice(0, found.startIdx));
  return isAlone ? `${found.bookName} ${found.chapter}:${found.verses[0]}` : null;
}

const STOP_WORDS = new Set(
  `a an the of and or in on at to for by with from into upon about as is are was were be been being
  his her its their our your my this that these those what which who whom how why when where do does
  did not no than then so such god lord`.split(/\s+/),
);

/** The words that say what is looked for, in lower case. */
export function queryWords(text: string): string[] {
  return text
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s'-]/gu, ' ')
    .split(/\s+/)
    .filter((word) => word.length > 1 && !STOP_WORDS.has(word));
}
