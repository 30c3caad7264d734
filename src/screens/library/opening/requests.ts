/** Reads the navigation data of the Library screen, which may have been stored or come as text. */
import type { ReceivedNavData } from '@contract/navigation';
import type { ReaderTarget, WindowTarget } from '@core/books/types';
import { oneLine } from '@core/text/oneLine';
import { wholeOrNull } from '../reader/hits/hitPlan';

export type LibraryRequest = ReceivedNavData<'LIBRARY'>;

export interface ReaderPlan {
  /** Absent where none is named. */
  section?: number;
  /**
   * Null when the request gives neither a paragraph nor a pn; then only `section` and `highlight`
   * lead to the place.
   */
  target: ReaderTarget | null;
  highlight: string;
}

/**
 * Read by `namesPlace` and spread into `TARGET_FIELDS`, so a field added here changes both.
 */
const PLACE_FIELDS = [
  ...(['snippet', 'quote', 'searchTerm', 'sectionIdx', 'paraIdx', 'pn'] as const),
  ...(['openLibraryNote', 'chapter', 'verse', 'chapterIndex'] as const),
];

export const TARGET_FIELDS = [
  ...PLACE_FIELDS,
  ...(['bv', '_ts', 'highlight', 'hits', 'hitIdx', 'bibleBook', 'bookTitle', 'search'] as const),
];

/**
 * Zero counts as a value, so a request for section 0 names a place; `textOf` turns the same 0 into
 * null.
 */
export const hasValue = (value: unknown) => value != null && value !== '';
const textOf = (value: unknown) => (value ? String(value) : null);

/** Requests with the same key are one request. */
export function libraryRequestKey(data: LibraryRequest): string {
  const { openBookId, snippet, quote, sectionIdx, paraIdx, pn, openLibraryNote, _ts } = data;
  const section = data.chapterIndex ?? sectionIdx;
  // `join` writes null and undefined as nothing, so an absent field and a null one give the same
  // key. A new `_ts` makes a repeated request a new one.
  return [openBookId, snippet || quote, section, paraIdx, pn, openLibraryNote, _ts].join('|');
}

export function namesPlace(data: LibraryRequest): boolean {
  return PLACE_FIELDS.some((field) => hasValue(data[field]));
}

export function readerPlanFor(data: LibraryRequest): ReaderPlan {
  const sectionIdx = wholeOrNull(data.sectionIdx);
  const [paraIdx, pn] = [wholeOrNull(data.paraIdx), wholeOrNull(data.pn)];
  // A chapter index goes before a section index, and `??` lets 0 stand. The target below still
  // carries `sectionIdx` alone.
  const section = wholeOrNull(data.chapterIndex) ?? sectionIdx ?? undefined;
  // Without a paragraph or pn the words are only highlighted, and the snippet goes before the
  // quote: quote "A" with snippet "B" highlights "B". With `paraIdx` 0 the order is reversed, and
  // the target's snippet is "A".
  if (paraIdx === null && pn === null) {
    const words = textOf(data.snippet || data.quote || data.searchTerm);
    return { section, target: null, highlight: oneLine(words ?? '') };
  }
  const [bv, noteId] = [textOf(data.bv), textOf(data.openLibraryNote)];
  const snippet = textOf(data.quote || data.snippet);
  return { section, target: { sectionIdx, paraIdx, pn, bv, snippet, noteId }, highlight: '' };
}

/** The part of the book to load in compact mode; null when the request names none. */
export function phoneWindowFor(
  target: ReaderTarget | null,
  data: LibraryRequest,
): WindowTarget | null {
  if (target) {
    const { paraIdx, pn, bv, snippet } = target;
    const sectionIdx = wholeOrNull(target.sectionIdx);
    // A paragraph index alone is not enough, as it counts only together with a section.
    return sectionIdx === null && pn == null ? null : { sectionIdx, paraIdx, pn, bv, snippet };
  }
  const [sectionIdx, snippet] = [
    wholeOrNull(data.sectionIdx) ?? 0,
    textOf(data.quote || data.snippet),
  ];
  // An absent section has become 0 above, so it gives no window, like section 0 itself.
  if (sectionIdx <= 0 || !snippet) return null;
  return { sectionIdx, paraIdx: null, pn: null, bv: null, snippet };
}

/**
 * The whole string must be one reference: "1 John 4.8" passes, while "John 3" and "John 3:16-18"
 * do not.
 */
export function isVerseRef(value: unknown): value is string {
  return (
    typeof value === 'string' && /^\s*(?:[1-3]\s*)?[a-z][a-z\s]*\d+\s*[:.]\s*\d+\s*$/i.test(value)
  );
}

/**
 * The lookbehind keeps a match from starting inside a word or number. The full stop of "Rom. 8:28"
 * lies outside the group, so the result reads "Rom 8:28".
 */
const VERSE_IN_TEXT =
  /(?<![A-Za-z\d])((?:[1-3]\s?)?[A-Z][a-z]+(?:\s[A-Z][a-z]+)?)\.?\s+(\d{1,3})\s?[:.]\s?(\d{1,3})\b/g;

export function verseRefsIn(text: string): string[] {
  const found = [...text.matchAll(VERSE_IN_TEXT)].slice(0, 3);
  return found.map(([, book, chapter, verse]) => `${book} ${chapter}:${verse}`);
}

/** The verses whose citing paragraphs could be the hits of this request. */
export function versesOf({ snippet, quote, verseRef, reference }: LibraryRequest): string[] {
  const named = [snippet, verseRef, reference].filter(isVerseRef);
  // Fields that are references in full are returned as written; the running text is searched only
  // when there are none.
  return named.length > 0 ? named : verseRefsIn(textOf(snippet || quote) ?? '');
}
