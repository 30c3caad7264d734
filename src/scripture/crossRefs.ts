import { loadContentFile } from './contentFile';

/** The book is named in lower case. */
export type CrossRef = [book: string, chapter: number, verse: number];

/** By book in lower case, chapter and verse; the closest passage comes first. */
export type CrossRefs = Record<string, Record<string, Record<string, CrossRef[]>>>;

let loading: Promise<CrossRefs> | undefined;

/** Loaded once for the page. Empty when they can't be had; the next call tries again. */
export function loadCrossRefs(): Promise<CrossRefs> {
  loading ??= loadContentFile<CrossRefs>('/data/crossRefs.json').catch(() => {
    loading = undefined;
    return {};
  });
  return loading;
}
