import { readChapterLine } from '@core/bible/chapterLines';
import type { ChapterRef } from '@core/bible/chapters';
import { findGreekBook } from '@/scripture/originalChapters';
import { contentLoader } from '@/store/contentLoader';
import { failedTo, logFailure, messageOf } from '@/utils/errorReports';
import type { TranslationWord } from './translation';

interface Chapter {
  chapter: number;
  verses: { verse: number; words?: TranslationWord[] }[];
}

export interface TranslationChapter extends ChapterRef {
  verses: { v: number; words: TranslationWord[] }[];
  /** Why there are none. */
  error?: string;
}

/** A book is up to three megabytes: one for each of two readers stays, and all open tabs share it. */
const books = contentLoader<Uint8Array>({ as: 'bytes', keep: 2 });

export function chapterLoader(folder: string) {
  async function loadVerses(name: string, chapter: number): Promise<TranslationChapter['verses']> {
    const path = `${folder}${name}.json`;
    const found = readChapterLine<Chapter>(await books.load(path), chapter);
    if (!found) logFailure('load content', new Error(`no chapter ${chapter} in ${path}`));
    return (found?.verses ?? []).map(({ verse, words = [] }) => ({ v: verse, words }));
  }

  return async ({ book, chapter }: ChapterRef): Promise<TranslationChapter> => {
    const code = findGreekBook(book)?.abbrev;
    try {
      return { book, chapter, verses: code ? await loadVerses(code, chapter) : [] };
    } catch (error) {
      // The Vulgate has its first verse of John in a file of its own: the reader opens with it.
      const isOpening = code === 'john' && chapter === 1;
      const verses = isOpening
        ? await loadVerses('opening', chapter).catch(failedTo('load the opening chapter', []))
        : [];
      const message = messageOf(error);
      return { book, chapter, verses, error: /HTTP \d+/.exec(message)?.[0] ?? message };
    }
  };
}
