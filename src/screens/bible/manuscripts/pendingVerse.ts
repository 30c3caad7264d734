import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { ignoreErrors } from '@/utils/ignoreErrors';

/** Holds "John|7|53" when a note on the passage has asked for its evidence. */
const KEY = 'qm_ms_open_pending';

/** The verse of this chapter whose evidence was asked for. It can be taken once. */
export function takePendingVerse(shown: ChapterRef): number | undefined {
  const [book = '', chapter, verse] =
    ignoreErrors(() => localStorage.getItem(KEY))?.split('|') ?? [];
  if (!verse || !isSameChapter({ book, chapter: Number(chapter) }, shown)) return undefined;
  ignoreErrors(() => localStorage.removeItem(KEY));
  return Number(verse) || undefined;
}
