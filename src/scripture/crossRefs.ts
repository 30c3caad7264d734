import type { Content } from '@/store/contentStatus';
import { loadContentFile } from './contentFile';

/** The book is named in lower case. */
export type CrossRef = [book: string, chapter: number, verse: number];

/** By book in lower case, chapter and verse; the closest passage comes first. */
export type CrossRefs = Record<string, Record<string, Record<string, CrossRef[]>>>;

export const CROSS_REFS: Content = {
  path: '/data/crossRefs.json',
  name: 'The list of cross references',
};

let loading: Promise<CrossRefs> | undefined;

/** Loaded once for the page. Empty when they can't be had; the next call tries again. */
export function loadCrossRefs(): Promise<CrossRefs> {
  loading ??= loadContentFile<CrossRefs>(CROSS_REFS.path).catch(() => {
    loading = undefined;
    return {};
  });
  return loading;
}
