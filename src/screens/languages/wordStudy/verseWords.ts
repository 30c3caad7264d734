import type { HebrewInterlinearWord, InterlinearWord } from '@contract/interlinear';
import type { MorphCorpusId } from '@contract/morphology';
import type { MorphHit } from '@contract/morphologySearch';
import type { ChapterRef } from '@core/bible/chapters';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { loadGreekChapter, loadHebrewChapter } from '@/scripture/originalChapters';
import { loadOnce } from '@/utils/loadOnce';

export type VerseWord = InterlinearWord | HebrewInterlinearWord;

type Place = Pick<MorphHit, 'book' | 'chapter' | 'v'>;

/** Gives the words of a verse, or null when its chapter can't be had; the next call tries again. */
export type GetVerseWords = (corpus: MorphCorpus, place: Place) => Promise<VerseWord[] | null>;

/** A chapter is fetched once for all the verses that are asked of it. */
export function chapterWordLoader(id: MorphCorpusId): GetVerseWords {
  const chapterWords = loadOnce(
    async ({ book, chapter }: ChapterRef): Promise<VerseWord[][] | null> => {
      const verses =
        id === 'hebrew-ot'
          ? (await loadHebrewChapter(book, chapter))?.verses
          : await loadGreekChapter(book, chapter);
      if (!verses) return null;
      const byNumber: VerseWord[][] = [];
      for (const { v, words } of verses) byNumber[v] = words;
      return byNumber;
    },
    { isWhole: (words) => words !== null, keyOf: ({ book, chapter }) => `${book} ${chapter}` },
  );

  return async ({ books }, { book, chapter, v }) => {
    const verses = await chapterWords({ book: books[book]?.name ?? '', chapter });
    return verses?.[v] ?? null;
  };
}
