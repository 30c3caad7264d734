/*
 * Decides what kind of thing a typed query asks for, and the rest of the search branches on the
 * answer. A Strong's number is tried first, then a place in the Bible, and whatever is neither
 * counts as words. Places are spelled out into one reference per verse, so that callers can look
 * verses up directly. A separate step reduces free text to the words that carry its meaning.
 */
import { isStrongsNumber } from '@core/search/lemmas';
import { LAST_VERSE, type Passage, readPassages } from '@core/search/passages';
import { writtenWords } from '@core/search/words';
import { findMissingPassage } from '@/scripture/missingPassage';
import { verseExists } from '@/scripture/verseCounts';

type QueryClass =
  | { kind: 'strongs'; strongs: string }
  /** `label` is "Romans 8:28-30", and `refs` name each of its verses: none of "Psalm 151". */
  | { kind: 'passages'; label: string; refs: string[] }
  | { kind: 'words' };

export function classifyQuery(query: string): QueryClass {
  const text = query.trim();
  if (isStrongsNumber(text)) return { kind: 'strongs', strongs: text.toUpperCase() };
  const place = text.replace(/^(?:read|open|see|show|find|study)\s+/i, '');
  // Asked before the passages are read, so that "Psalm 151" stays a passage with a label and no
  // verses instead of becoming a search for words.
  const missing = findMissingPassage(place);
  if (missing) return { kind: 'passages', label: missing, refs: [] };
  const passages = readPassages(place);
  if (!passages) return { kind: 'words' };
  // Ranges that overlap would name a verse twice; the set keeps the first of each, in the order
  // asked.
  const refs = [...new Set(passages.flatMap(versesOf))];
  return { kind: 'passages', label: passages.map(labelOf).join(', '), refs };
}

function versesOf({ book, chapter, verse, rangeEnd }: Passage): string[] {
  // A verse without a range ends at itself, and a chapter without a verse runs on until
  // `verseExists` says no: "Romans 8" gives 39 references.
  const last = verse ? (rangeEnd ?? verse) : LAST_VERSE;
  const refs: string[] = [];
  for (let at = verse ?? 1; at <= last && verseExists(book, chapter, at); at += 1)
    refs.push(`${book} ${chapter}:${at}`);
  return refs;
}

const labelOf = ({ book, chapter, verse, rangeEnd }: Passage) =>
  `${book} ${chapter}${verse ? `:${verse}` : ''}${rangeEnd ? `-${rangeEnd}` : ''}`;

const STOP_WORDS = new Set(
  `a an the of and or in on at to for by with from into upon about as is are was were be been being
  his her its their our your my this that these those what which who whom how why when where do does
  did not no than then so such god lord`.split(/\s+/),
);

/** The words that say what is looked for, in lower case. */
export function queryWords(text: string): string[] {
  // The possessive ending goes before the stop words are checked, so "God's" becomes "god" and is
  // dropped like the plain word.
  return writtenWords(text)
    .map((word) => word.replace(/['’‘]s?$/, ''))
    .filter((word) => word.length > 1 && !STOP_WORDS.has(word));
}
