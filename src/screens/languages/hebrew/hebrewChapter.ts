/*
 * Loads the text of a Hebrew chapter and joins each word with its morphemes.
 */
import type { InterlinearVerse } from '@contract/interlinear';
import type { ChapterRef } from '@core/bible/chapters';
import { loadHebrewChapter, loadHebrewMorphemes } from '@/scripture/originalChapters';
import type { HebrewWord } from '@/shared/words/hebrew/HebrewWordCard';
import { isPhoneApp } from '@/store/platform';

export interface ShownChapter extends ChapterRef {
  verses: InterlinearVerse<HebrewWord>[];
}

export async function loadShownChapter({
  book,
  chapter,
}: ChapterRef): Promise<ShownChapter | null> {
  // Both loads run at once, and if one rejects, the whole call does.
  const [text, morphemes] = await Promise.all([
    loadHebrewChapter(book, chapter),
    isPhoneApp() ? null : loadHebrewMorphemes(book, chapter),
  ]);
  if (!text) return null;
  // Joined by position, so the morphemes of a verse must be in the order of its words. Where there
  // are none, macula is undefined.
  const verses = text.verses.map(({ v, words }) => ({
    v,
    words: words.map((word, index) => ({ ...word, macula: morphemes?.verses[v]?.[index] })),
  }));
  return { book, chapter, verses };
}
