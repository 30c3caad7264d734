import { type StoredValue, storedValue } from '@/store/storedValue';

interface MemoryProgress {
  /** In per cent. */
  lastScore: number;
  attempts: number;
  /** How many of the scores were 90 or more. */
  mastered: number;
}

export type ProgressByVerse = Record<string, Partial<MemoryProgress>>;

const MASTERED_FROM = 90;

/** By the id of the list and the place of the verse in it: "plan-of-salvation_0". */
export const memoryProgress: StoredValue<ProgressByVerse> = storedValue(
  'quillmeridian_memorization_progress',
  { fallback: {} },
);

export function recordMemoryProgress(listId: string, verseIndex: number, score: number): void {
  const key = `${listId}_${verseIndex}`;
  memoryProgress.update((all) => {
    const { attempts = 0, mastered = 0, ...others } = all[key] ?? {};
    const isMastered = score >= MASTERED_FROM;
    const record = { attempts: attempts + 1, mastered: mastered + (isMastered ? 1 : 0) };
    return { ...all, [key]: { ...others, lastScore: score, ...record } };
  });
}

/** For a list whose id will be used again. */
export function forgetProgress(listId: string): void {
  const isOfList = (key: string) => key.slice(0, key.lastIndexOf('_')) === listId;
  memoryProgress.update((all) =>
    Object.fromEntries(Object.entries(all).filter(([key]) => !isOfList(key))),
  );
}

/** How many of the list's verses have once been known. */
export function countMasteredVerses(
  progress: ProgressByVerse,
  listId: string,
  verseCount: number,
): number {
  const verses = Array.from({ length: verseCount }, (_, at) => progress[`${listId}_${at}`]);
  return verses.filter((verse) => (verse?.mastered ?? 0) >= 1).length;
}
