import { readPassages } from '@core/search/passages';

/** "jn 3 16-18" as the indexes by verse know it, "John 3:16"; null for a chapter, or any other text. */
export function asVerseReference(text: string): string | null {
  const { book, chapter, verse } = readPassages(text)?.[0] ?? {};
  return verse ? `${book} ${chapter}:${verse}` : null;
}
