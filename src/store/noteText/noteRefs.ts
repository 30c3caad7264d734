import { ONE_CHAPTER_BOOKS } from '@core/bible/books';
import { resolveNoteBookName } from './noteBookNames';

/** A passage that a note links to. */
export interface NoteRef {
  book: string;
  chapter: number;
  /** Null for a whole chapter. */
  verse: number | null;
  /** Only when the passage runs into a later chapter. */
  endChapter?: number;
  endVerse?: number;
}

/** One listed part of a Bible link. */
export interface LinkSegment {
  raw: string;
  ref: NoteRef | null;
}

const REFERENCE = /^(.+?)\s+(\d+)(?::(\d+))?(?:-(\d+)(?::(\d+))?)?$/;

/** Reads the inner text of a link. No part borrows its book from the one before. */
export function parseBibleLinkRefs(inner: string): { refs: NoteRef[]; segments: LinkSegment[] } {
  const segments = inner
    .replace(/^bible:/i, '')
    .split(/[;,]/)
    .map((part) => part.trim())
    .filter(Boolean)
    .map((raw) => ({ raw, ref: parseNoteRef(raw) }));
  return { refs: segments.flatMap(({ ref }) => ref ?? []), segments };
}

/** A book alone is its first chapter. */
export function parseNoteRef(text: string): NoteRef | null {
  const typed = text
    .trim()
    .replace(/[‒–—−]/g, '-')
    .replace(/\.(?=\d)/, '. ');
  const [, name = typed, ...digits] = REFERENCE.exec(typed) ?? [];
  const book = resolveNoteBookName(name);
  if (!book) return null;

  const [chapter = 1, verse, end, endVerse] = digits.map((it) => (it ? Number(it) : undefined));
  if (endVerse !== undefined)
    return { book, chapter, verse: verse ?? null, endChapter: end, endVerse };
  if (verse !== undefined) return { book, chapter, verse, ...(end && { endVerse: end }) };
  // "Jude 1" is the whole book, as it is printed; "Jude 3" and "Jude 1-4" are verses.
  if (ONE_CHAPTER_BOOKS.has(book) && (chapter > 1 || end))
    return { book, chapter: 1, verse: chapter, ...(end && { endVerse: end }) };
  return { book, chapter, verse: null, ...(end && { endChapter: end }) };
}

export function formatNoteRef({ book, chapter, verse, endChapter, endVerse }: NoteRef): string {
  const start = verse === null ? chapter : `${chapter}:${verse}`;
  const end = [endChapter, endVerse].filter(Boolean).join(':');
  return `${book} ${start}${end && `-${end}`}`;
}

/** Whether what is being typed after "[[" is on its way to a reference, as "John 3:" is. */
export function looksLikeBibleRef(query: string): boolean {
  if (/[;,]/.test(query) || parseBibleLinkRefs(query).refs.length > 0) return true;
  return resolveNoteBookName(query.trim().replace(/\s+\d.*/s, '')) !== null;
}
