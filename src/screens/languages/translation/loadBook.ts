import { readChapterLine } from '@core/bible/chapterLines';
import type { ChapterRef } from '@core/bible/chapters';
import { findGreekBook } from '@/scripture/originalChapters';
import { fetchContent, isContentAvailable } from '@/store/content';
import { messageOf } from '@/utils/errorReports';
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
const MOST_BOOKS = 2;
const books = new Map<string, Promise<Uint8Array>>();

export function chapterLoader(folder: string) {
  async function loadVerses(name: string, chapter: number): Promise<TranslationChapter['verses']> {
    const found = readChapterLine<Chapter>(await loadBook(`${folder}${name}.json`), chapter);
    return (found?.verses ?? []).map(({ verse, words = [] }) => ({ v: verse, words }));
  }

  return async ({ book, chapter }: ChapterRef): Promise<TranslationChapter> => {
    const code = findGreekBook(book)?.abbrev;
    try {
      return { book, chapter, verses: code ? await loadVerses(code, chapter) : [] };
    } catch (error) {
      // The Vulgate has its first verse of John in a file of its own: the reader opens with it.
      const isOpening = code === 'john' && chapter === 1;
      const verses = isOpening ? await loadVerses('opening', chapter).catch(() => []) : [];
      const message = messageOf(error);
      return { book, chapter, verses, error: /HTTP \d+/.exec(message)?.[0] ?? message };
    }
  };
}

function loadBook(path: string): Promise<Uint8Array> {
  const load = books.get(path) ?? fetchBook(path);
  books.delete(path);
  books.set(path, load);
  for (const oldest of [...books.keys()].slice(0, -MOST_BOOKS)) books.delete(oldest);
  // A failed one is asked for again with the next chapter.
  load.catch(() => books.get(path) === load && books.delete(path));
  return load;
}

async function fetchBook(path: string): Promise<Uint8Array> {
  if (!isContentAvailable(path)) throw new Error(`not installed: ${path}`);
  return fetchContent(path, (bytes) => bytes, { tries: 1 });
}
