import { contentLoader } from '@/store/contentLoader';

const { find: load } = contentLoader<unknown>();

/**
 * A file of /data/wordstudy/ or /data/morph/, read once for the page. Null when it is missing or did
 * not come; one that did not come is asked for again by the next call.
 */
export function loadStudyFile<File>(path: string): Promise<File | null> {
  return load(path) as Promise<File | null>;
}
