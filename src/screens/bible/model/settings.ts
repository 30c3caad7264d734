import type { NavData } from '@contract/navigation';
import { findBook } from '@core/bible/books';
import { isVersionId } from '@core/bible/versions';
import { kvStore } from '@/store/kvStore';
import { type ChapterRef, existingVerse, type Reference, toPositiveInt } from './reference';

export const TEXT_SIZES = { min: 13, default: 16, max: 28 };
/** Was once stored for everybody, so it counts only when the user has chosen it. */
const OLD_DEFAULT_SIZE = 17;

const HANDOFF_KEY = 'quillMeridianBibleTarget';
const HANDOFF_MAX_AGE_MS = 5000;

/** John 1 in place of a book that does not exist, and chapter 1 in place of such a chapter. */
export function storedChapter(): ChapterRef {
  const book = findBook(kvStore.getItem('qm_bible_book'));
  if (!book) return { book: 'John', chapter: 1 };
  const chapter = toPositiveInt(kvStore.getItem('qm_bible_chapter')) ?? 1;
  return { book: book.name, chapter: chapter <= book.chapters ? chapter : 1 };
}

export function storedVersion(): string | undefined {
  const id = kvStore.getItem('qm_bible_translation');
  return isVersionId(id) ? id : undefined;
}

/** The verse is the one at the top; without one, the last that was stored stands. */
export function storePosition({ book, chapter, verse }: Reference, version: string): void {
  storeChanged({
    qm_bible_book: book,
    qm_bible_chapter: String(chapter),
    qm_bible_translation: version,
    ...(verse && { qm_bible_place: JSON.stringify({ book, chapter, verse }) }),
  });
}

/** The verse that stood at the top when this passage was last read. */
export function storedTopVerse({ book, chapter }: ChapterRef): number | null {
  const reference = kvStore.getJSON<Partial<Reference> | null>('qm_bible_place', null);
  return reference?.book === book && toPositiveInt(reference.chapter) === chapter
    ? existingVerse({ book, chapter }, reference.verse)
    : null;
}

export function storedTextSize(): number {
  const size = toPositiveInt(kvStore.getItem('qm_bible_font_size')) ?? 0;
  const isChosen = size !== OLD_DEFAULT_SIZE || kvStore.getItem('qm_bible_font_size_set') === '1';
  return isChosen && size >= TEXT_SIZES.min && size <= TEXT_SIZES.max ? size : TEXT_SIZES.default;
}

export function storeTextSize(size: number): void {
  storeChanged({ qm_bible_font_size: String(size), qm_bible_font_size_set: '1' });
}

/** The passage that another screen has just left for this one. It can be taken once. */
export function takeHandoff(): NavData | undefined {
  const handoff = kvStore.getJSON<NavData | null>(HANDOFF_KEY, null);
  if (!handoff || !(Date.now() - Number(handoff.timestamp) < HANDOFF_MAX_AGE_MS)) return undefined;
  kvStore.removeItem(HANDOFF_KEY);
  return handoff;
}

/** A write waits for the disk, so only what differs is written, and all of it in one step. */
export function storeChanged(values: Record<string, string>): void {
  kvStore.setItems(Object.entries(values).filter(([key, text]) => kvStore.getItem(key) !== text));
}
