import type { NavData } from '@contract/navigation';
import { findBook } from '@core/bible/books';
import type { ChapterRef } from '@core/bible/chapters';
import { isVersionId } from '@core/bible/versions';
import { kvStore } from '@/store/kvStore';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { existingVerse, type Reference, toPositiveInt } from './reference';

export const TEXT_SIZES = { min: 13, default: 16, max: 28 };
/** Was once stored for everybody, so it counts only when the user has chosen it. */
const OLD_DEFAULT_SIZE = 17;

const HANDOFF_MAX_AGE_MS = 5000;

const topVerse: StoredValue<NavData> = storedValue('qm_bible_place', { fallback: {} });
const handoff: StoredValue<NavData> = storedValue('quillMeridianBibleTarget', { fallback: {} });
const stored = {
  book: storedValue('qm_bible_book', { fallback: '' }),
  chapter: storedValue('qm_bible_chapter', { fallback: '' }),
  version: storedValue('qm_bible_translation', { fallback: '' }),
  topVerse,
  textSize: storedValue('qm_bible_font_size', { fallback: '' }),
  isTextSizeChosen: storedValue('qm_bible_font_size_set', { fallback: false }),
  handoff,
};

/** John 1 in place of a book that does not exist, and chapter 1 in place of such a chapter. */
export function storedChapter(): ChapterRef {
  const book = findBook(stored.book.get());
  if (!book) return { book: 'John', chapter: 1 };
  const chapter = toPositiveInt(stored.chapter.get()) ?? 1;
  return { book: book.name, chapter: chapter <= book.chapters ? chapter : 1 };
}

export function storedVersion(): string | undefined {
  const id = stored.version.get();
  return isVersionId(id) ? id : undefined;
}

/** The verse is the one at the top; without one, the last that was stored stands. */
export function storePosition({ book, chapter, verse }: Reference, version: string): void {
  storeChanged({
    [stored.book.key]: book,
    [stored.chapter.key]: String(chapter),
    [stored.version.key]: version,
    ...(verse && { [stored.topVerse.key]: JSON.stringify({ book, chapter, verse }) }),
  });
}

/** The verse that stood at the top when this passage was last read. */
export function storedTopVerse({ book, chapter }: ChapterRef): number | null {
  const reference = stored.topVerse.get();
  return reference.book === book && toPositiveInt(reference.chapter) === chapter
    ? existingVerse({ book, chapter }, reference.verse)
    : null;
}

export function storedTextSize(): number {
  const size = toPositiveInt(stored.textSize.get()) ?? 0;
  const isChosen = size !== OLD_DEFAULT_SIZE || stored.isTextSizeChosen.get();
  return isChosen && size >= TEXT_SIZES.min && size <= TEXT_SIZES.max ? size : TEXT_SIZES.default;
}

export function storeTextSize(size: number): void {
  storeChanged({ [stored.textSize.key]: String(size), [stored.isTextSizeChosen.key]: '1' });
}

/** The passage that another screen has just left for this one. It can be taken once. */
export function takeHandoff(): NavData | undefined {
  const handoff = stored.handoff.get();
  if (!(Date.now() - Number(handoff.timestamp) < HANDOFF_MAX_AGE_MS)) return undefined;
  stored.handoff.remove();
  return handoff;
}

/** A write waits for the disk, so only what differs is written, and all of it in one step. */
export function storeChanged(values: Record<string, string>): void {
  kvStore.setItems(Object.entries(values).filter(([key, value]) => kvStore.getItem(key) !== value));
}
