import type { BaseGreekEntry, LemmaRow, RichGreekEntries } from '@contract/lexicons';
import { useEffect } from 'react';
import { fetchContentJSON } from '@/store/content';
import type { Content } from '@/store/contentStatus';
import { loadOnce } from '@/utils/loadOnce';
import { createObservable, useSelected } from '@/utils/observable';

/** To ask `whyMissing` about. */
export const GREEK_LEXICON: Content = { path: '/data/greeklex/', name: 'The Greek lexicon' };

/** A lemma of the Greek New Testament. */
export interface LemmaIndexRow {
  lemma: string;
  /** With four digits ("G0846"), or empty. */
  strongs: string;
  translit: string;
  pos: string;
  gloss: string;
  count: number;
  /** The file that has its full entry. */
  shard: number;
}

interface GreekLexiconFiles {
  /** The most frequent first. */
  lemmas: readonly LemmaIndexRow[];
  /** The few lemmas that the list leaves out. */
  base: readonly BaseGreekEntry[];
  /** By lemma. */
  rich: RichGreekEntries;
}

type LoadState = 'loading' | 'loaded' | 'failed';

interface Loaded {
  state: LoadState;
  files: GreekLexiconFiles;
}

/** Empty until `loadGreekLexicon` is done. */
export const greekLexicon = createObservable<Loaded>({
  state: 'loading',
  files: { lemmas: [], base: [], rich: {} },
});

/**
 * Loads what the lexicon's functions answer from; until then they find nothing. A failed load
 * rejects, and the next call tries again.
 */
export const loadGreekLexicon = loadOnce(async () => {
  try {
    greekLexicon.set({ state: 'loaded', files: await fetchFiles() });
  } catch (error) {
    greekLexicon.set({ state: 'failed' });
    throw error;
  }
});

/** For a component that shows answers of the lexicon: loads it, and draws again when it is there. */
export function useGreekLexicon(): LoadState {
  useEffect(() => {
    loadGreekLexicon().catch((error) => console.warn('The Greek lexicon failed to load:', error));
  }, []);
  return useSelected(greekLexicon, ({ state }) => state);
}

/** A value made from the files at its first use, and kept until they change. */
export function fromFiles<T>(make: (files: GreekLexiconFiles) => T): () => T {
  let last: { files: GreekLexiconFiles; value: T } | undefined;
  return () => {
    const { files } = greekLexicon.get();
    if (last?.files !== files) last = { files, value: make(files) };
    return last.value;
  };
}

async function fetchFiles(): Promise<GreekLexiconFiles> {
  const [rows, base, rich] = await Promise.all([
    fetchContentJSON<LemmaRow[]>('/data/greeklex/lemmas.json', { tries: 1 }),
    fetchContentJSON<BaseGreekEntry[]>('/data/greeklex/base.json', { tries: 1 }),
    fetchContentJSON<RichGreekEntries>('/data/greeklex/rich.json', { tries: 1 }),
  ]);
  const lemmas = rows.map(([lemma, strongs, translit, pos, gloss, count, shard]) => {
    return { lemma, strongs, translit, pos, gloss, count, shard };
  });
  return { lemmas, base, rich };
}
