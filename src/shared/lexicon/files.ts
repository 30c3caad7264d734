import { contentLoader } from '@/store/contentLoader';

const files = contentLoader<unknown>();

/** One copy of each file serves all lexicons. Fails when it cannot be had. */
export function loadLexiconFile<T>(path: string): Promise<T> {
  return files.load(path) as Promise<T>;
}
