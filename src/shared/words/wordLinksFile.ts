import { createJsonCache } from '@/shared/library/contentFiles';

/** For an English word the numbers of the words that it translates, each with how often it does. */
export type WordLinks = Record<string, (string | [strongs: string, count: number])[]>;

export const WORD_LINKS = '/data/kjv-word-to-strongs.json';
export const loadWordLinks = createJsonCache(({ words }: { words: WordLinks }) => words);
