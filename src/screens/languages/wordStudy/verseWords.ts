import type { HebrewInterlinearWord, InterlinearWord } from '@contract/interlinear';
import type { MorphCorpusId } from '@contract/morphology';
import type { MorphHit } from '@contract/morphologySearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { loadGreekChapter, loadHebrewChapter } from '@/scripture/originalChapters';

export type VerseWord = InterlinearWord | HebrewInterlinearWord;

type Place = Pick<MorphHit, 'book' | 'chapter' | 'v'>;

/** Gives the words of a verse, or null when its chapter can't be had; the next call tries again. */
export type GetVerseWords = (corpus: MorphCorpus, place: Place) => Promise<VerseWord[] | null>;

/** A chapter is fetched once for all the verses that are asked of it. */
export function chapterWordLoader(id: MorphCorpusId): GetVerseWords {
  const loads = new Map<string, Promise<VerseWord[][] | null>>();

  async function load(book: string, chapter: number): Promise<VerseWord[][] | null> {
    const verses =
      id === 'hebrew-ot'
        ? (await loadHebrewChapter(book, chapter))?.verses
        : await loadGreekChapter(book, chapter);
    if (!verses) return null;
    const byNumber: VerseWord[][] = [];
    for (const { v, words } of verses) byNumber[v] = words;
    return byNumber;
  }

  return async ({ books }, { book, chapter, v }) => {
    const key = `${book}:${chapter}`;
    const loading = loads.get(key) ?? load(books[book]?.name ?? '', chapter);
    loads.set(key, loading);
    const verses = await loading;
    if (!verses) loads.delete(key);
    return verses?.[v] ?? null;
  };
}
