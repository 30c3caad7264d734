import { asSpoken } from '@core/bible/references/scriptureRef';
import { verseExists } from './verseCounts';

/** What comes from an event or a stored record may be anything. */
export type UncheckedRef =
  { book?: unknown; chapter?: unknown; verse?: unknown } | null | undefined;

type VerseCheck =
  | { ok: true; book: string; chapter: number; verse: number | null }
  | {
      ok: false;
      reason: 'no-book' | 'bad-chapter' | 'bad-verse' | 'out-of-range';
      message: string;
    };

/** "John 3:16", or "John 3" for a whole chapter. */
export function refLabel(ref: UncheckedRef): string {
  if (!ref) return '';
  return `${ref.book || '?'} ${ref.chapter ?? '?'}${ref.verse ? `:${ref.verse}` : ''}`;
}

/**
 * What headings and copies say of such a label: "Psalm 23:1" for "Psalms 23:1". Keys, events and
 * stored records keep the label.
 */
export function refHeading(ref: UncheckedRef | string): string {
  return asSpoken(typeof ref === 'string' ? ref : refLabel(ref));
}

/** Of the chapter that stands in a tab, from what the tab keeps. */
export function chapterName(place: unknown): string | undefined {
  const { book, chapter } = (place ?? {}) as { book?: string; chapter?: number };
  return book && chapter ? refHeading({ book, chapter }) : undefined;
}

/** With `skipRange` the place need not exist in English numbering. */
export function checkVerseRef(ref: UncheckedRef, { skipRange = false } = {}): VerseCheck {
  const book = typeof ref?.book === 'string' ? ref.book.trim() : '';
  if (!book) return { ok: false, reason: 'no-book', message: 'That reference could not be read.' };

  const chapter = Number(ref?.chapter);
  const verse = Number(ref?.verse ?? 0);
  const message = `That reference could not be read: ${refLabel(ref)}.`;
  if (!isCount(chapter)) return { ok: false, reason: 'bad-chapter', message };
  if (verse !== 0 && !isCount(verse)) return { ok: false, reason: 'bad-verse', message };

  const place = { book, chapter, verse: verse || null };
  // A book that is not in the table is left for the reader to judge.
  if (skipRange || verseExists(book, chapter, place.verse) || !verseExists(book, 1, null))
    return { ok: true, ...place };
  const missing = `${refLabel(place)} does not exist in this text.`;
  return { ok: false, reason: 'out-of-range', message: missing };
}

/** Reads what `refLabel` writes for a verse. */
export function parseVerseLabel(
  text: string,
): { book: string; chapter: number; verse: number } | null {
  const [, book, chapter, verse] = text.trim().match(/^(.*\S)\s+(\d+):(\d+)$/) ?? [];
  return book ? { book, chapter: Number(chapter), verse: Number(verse) } : null;
}

function isCount(number: number): boolean {
  return Number.isInteger(number) && number >= 1;
}
