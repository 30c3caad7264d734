/*
 * Finds the KJV words to mark for a studied Greek word, by joining the Greek chapter with its
 * alignment file. If either is null, the set of words is empty.
 */
import type { ChapterAlignment } from '@contract/interlinear';
import type { ChapterRef } from '@core/bible/chapters';
import { findGreekBook, loadGreekChapter } from '@/scripture/originalChapters';
import { fetchJsonOrNull } from '@/store/content';

/** The indexes of the words by which the KJV renders a Strong's number in one verse. */
export async function loadStudiedWords(
  { book, chapter }: ChapterRef,
  { verse, strong }: { verse: number; strong: string },
): Promise<{ verse: number; words: Set<number> } | undefined> {
  const code = findGreekBook(book)?.abbrev;
  if (!code) return undefined;
  const [greek, alignment] = await Promise.all([
    loadGreekChapter(book, chapter),
    fetchJsonOrNull<ChapterAlignment>(`/data/align/KJV/${code}_${chapter}.json`),
  ]);
  const greekWords = greek?.find(({ v }) => v === verse)?.words ?? [];
  const isStudied = (index: number) => greekWords[index]?.s.toUpperCase() === strong.toUpperCase();
  // Each pair holds English indexes, then Greek ones; one matching Greek word is enough to take
  // all the English words of its pair.
  const pairs = (alignment?.v[verse] ?? []).filter(([, indexes]) => indexes.some(isStudied));
  return { verse, words: new Set(pairs.flatMap(([english]) => english)) };
}
