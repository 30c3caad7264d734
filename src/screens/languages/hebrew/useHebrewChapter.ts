/*
 * Loads a Hebrew chapter and gives each word its morpheme data, matched by verse number and by
 * position in the verse.
 */
import type { InterlinearVerse } from '@contract/interlinear';
import type { ChapterRef } from '@core/bible/chapters';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { loadHebrewChapter, loadHebrewMorphemes } from '@/scripture/originalChapters';
import type { HebrewWord } from '@/shared/words/hebrew/HebrewWordCard';
import { isPhoneApp } from '@/store/platform';

export type HebrewVerses = InterlinearVerse<HebrewWord>[];

/** Undefined while the chapter loads, and null when it cannot be had. */
export function useHebrewChapter({ book, chapter }: ChapterRef): HebrewVerses | null | undefined {
  // The memo keeps one promise per chapter; without it each render would start another load.
  return useSettled(useMemo(() => loadChapter(book, chapter), [book, chapter]));
}

async function loadChapter(book: string, chapter: number): Promise<HebrewVerses | null> {
  // Both loads run at once. The phone app skips the morphemes, which leaves `macula` undefined on
  // its words.
  const [text, morphemes] = await Promise.all([
    loadHebrewChapter(book, chapter),
    isPhoneApp() ? null : loadHebrewMorphemes(book, chapter),
  ]);
  if (!text) return null;
  // Both sources must divide a verse alike: the third word of verse 2 takes `verses[2][2]`.
  return text.verses.map(({ v, words }) => ({
    v,
    words: words.map((word, index) => ({ ...word, macula: morphemes?.verses[v]?.[index] })),
  }));
}
