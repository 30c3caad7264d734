import type { BookInfo } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { bibleBookModules } from '@/data/bibleBookModules';

/** The book's chapters in one version, when they are at hand. */
export function bookText({ id }: BookInfo, version: string): ChapterMap | undefined {
  const text = bibleBookModules[id - 1]?.text;
  return text && Object.hasOwn(text, version) ? text[version] : undefined;
}
