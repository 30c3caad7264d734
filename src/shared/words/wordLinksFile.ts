import { contentFile } from '@/store/contentLoader';

/** For an English word the numbers of the words that it translates, each with how often it does. */
export type WordLinks = Record<string, (string | [strongs: string, count: number])[]>;

export const wordLinksFile = contentFile('/data/kjv-word-to-strongs.json', {
  read: ({ words }: { words: WordLinks }) => words,
});
