import type { DebateTag } from '@contract/debates';
import { books, findBook } from '../bible/books';
import { resolveRefBookName } from '../bible/references/bookNames';

export const CANON_BOOKS: readonly string[] = books.map(({ name }) => name);

export interface DebateRef {
  book: string;
  chapter: number;
  /** Null for a whole chapter. */
  verse: number | null;
  verseEnd: number | null;
}

const REFERENCE =
  /^\s*((?:[123]\s*)?[A-Za-z]+(?:\s+of\s+[A-Za-z]+)?)\.?\s+(\d{1,3})(?::(\d{1,3})(?:\s*[-–]\s*(\d{1,3}))?)?\s*$/;

/** Reads a text that is nothing but one reference: "1 Cor 13:4-7", "Ps. 23". */
export function parseDebateRef(text: string | null | undefined): DebateRef | null {
  const [, name = '', chapter, verse, verseEnd] = REFERENCE.exec(text ?? '') ?? [];
  const book = findBook(resolveRefBookName(name.replace(/\s+/g, ' ')));
  if (!book) return null;
  return {
    book: book.name,
    chapter: Number(chapter),
    verse: verse ? Number(verse) : null,
    verseEnd: verseEnd ? Number(verseEnd) : null,
  };
}

/** "Acts 2:38" or "Acts 2"; a range is known by its first verse. */
export function formatVerseKey({ book, chapter, verse }: Omit<DebateRef, 'verseEnd'>): string {
  return verse ? `${book} ${chapter}:${verse}` : `${book} ${chapter}`;
}

/** "Acts 2:38-40" */
export function formatVerseRange(ref: DebateRef): string {
  const { verse, verseEnd } = ref;
  return formatVerseKey(ref) + (verse && verseEnd && verseEnd > verse ? `-${verseEnd}` : '');
}

/** Whether two verses or ranges overlap. */
export function shareVerse(one: DebateRef, other: DebateRef): boolean {
  if (one.book !== other.book || one.chapter !== other.chapter) return false;
  if (!one.verse || !other.verse) return false;
  const isBefore = one.verse <= (other.verseEnd ?? other.verse);
  return isBefore && other.verse <= (one.verseEnd ?? one.verse);
}

/** The verses of a range, or the one verse or chapter. */
export function expandVerses<Ref extends DebateRef>(ref: Ref, most = 61): Ref[] {
  const { verse, verseEnd } = ref;
  if (!verse || !verseEnd || verseEnd <= verse) return [{ ...ref, verseEnd: null }];
  const length = Math.min(verseEnd - verse + 1, most);
  return Array.from({ length }, (_, n) => ({ ...ref, verse: verse + n, verseEnd: null }));
}

/** The keys of all verses at these places, each once. */
export function verseKeysOf(refs: readonly DebateRef[]): string[] {
  return [...new Set(refs.flatMap((ref) => expandVerses(ref)).map(formatVerseKey))];
}

/** The tag's references, without those that the verifier questioned. */
export function tagVerses(tag: Pick<DebateTag, 'verseRefs' | 'verifierRefs'>): DebateRef[] {
  const questioned = new Set(
    Object.keys(tag.verifierRefs ?? {})
      .map(parseDebateRef)
      .filter((ref) => ref !== null)
      .map(formatVerseKey),
  );
  const verses = new Map<string, DebateRef>();
  for (const ref of (tag.verseRefs ?? []).map(parseDebateRef)) {
    if (!ref || questioned.has(formatVerseKey(ref))) continue;
    const range = formatVerseRange(ref);
    if (!verses.has(range)) verses.set(range, ref);
  }
  return [...verses.values()];
}

/** Canonical order, a chapter before its verses; keys that are no reference go last. */
export function verseKeyOrder(key: string): number {
  const ref = parseDebateRef(key);
  return ref ? versePosition(ref) : Number.POSITIVE_INFINITY;
}

export function versePosition({ book, chapter, verse }: Omit<DebateRef, 'verseEnd'>): number {
  return CANON_BOOKS.indexOf(book) * 1_000_000 + chapter * 1000 + (verse ?? 0);
}
