import type { BaseGreekEntry, LemmaRow } from '@contract/lexicons';
import type { MorphCorpusId } from '@contract/morphology';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import {
  type LexiconNames,
  prepareWordKeys,
  type WordOption,
  wordOptions,
} from '@core/morphology/words/wordOptions';
import { useEffect, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { loadMorphCorpus } from '@/shared/corpus/loadMorphCorpus';
import { loadWordNames } from '@/shared/lexicon/wordNames';
import { fetchJsonOrNull } from '@/store/content';
import { type Content, contentRevision } from '@/store/contentStatus';
import { loadOnce } from '@/utils/loadOnce';
import { idleTime, runGeneratorSliced } from '@/utils/slices';

/** A corpus, and every word of it that can be chosen. */
export interface WordTables {
  table: MorphCorpus;
  opts: WordOption[];
}

const KEYS_SLICE_MS = 5;

const tables = loadOnce(readTables, { isWhole: ({ hasNames }) => hasNames });

/** Every view shares one list of words. Fails when it cannot be had. */
export function loadWordTables(corpus: MorphCorpusId): Promise<WordTables> {
  return tables(corpus);
}

async function readTables(corpus: MorphCorpusId) {
  const names = corpus === 'hebrew-ot' ? loadWordNames('hebrew') : loadGreekNames();
  const [table, found] = await Promise.all([loadMorphCorpus(corpus), names]);
  const opts = wordOptions(table, found);
  const whenIdle = { budget: KEYS_SLICE_MS, yielder: idleTime };
  void idleTime().then(() => runGeneratorSliced(prepareWordKeys(opts), whenIdle));
  return { table, opts, hasNames: found !== null };
}

/** From the lexicon's list of lemmas, which is a fifth of its articles. */
async function loadGreekNames(): Promise<LexiconNames | null> {
  const [rows, base] = await Promise.all([
    fetchJsonOrNull<LemmaRow[]>('/data/greeklex/lemmas.json'),
    fetchJsonOrNull<BaseGreekEntry[]>('/data/greeklex/base.json'),
  ]);
  if (!rows || !base) return null;
  const names: LexiconNames = {};
  for (const [lemma, , transliteration, , gloss] of rows) names[lemma] = { transliteration, gloss };
  for (const { lemma, translit, gloss } of base)
    names[lemma] = { transliteration: translit, gloss };
  return names;
}

const CONTENT: Record<MorphCorpusId, Content> = {
  'greek-nt': { path: '/data/morph/greek-nt.json', name: 'The table of Greek words' },
  'hebrew-ot': { path: '/data/morph/hebrew-ot.json', name: 'The table of Hebrew words' },
};

export interface TablesProblem {
  /** Says that they are still being built, or not installed. */
  missing?: string;
  /** Why they did not load. */
  error?: string;
  retry(): void;
}

interface TablesState {
  tables: WordTables | null;
  /** Why there are none; null while they load. */
  problem: TablesProblem | null;
}

/** Nothing loads without a corpus. One that is still being built comes when it is there. */
export function useWordTables(corpus: MorphCorpusId | null): TablesState {
  const whyMissing = useContentStatus();
  const missing = corpus ? whyMissing(CONTENT[corpus]) : undefined;
  const revision = contentRevision();
  const [attempt, setAttempt] = useState(0);
  const [settled, setSettled] = useState<{
    corpus: MorphCorpusId;
    tables?: WordTables;
    error?: string;
  }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt loads them again, and so does what the content build adds.
  useEffect(() => {
    if (!corpus || missing) return;
    let isCurrent = true;
    loadWordTables(corpus).then(
      (tables) => isCurrent && setSettled({ corpus, tables }),
      (error) => isCurrent && setSettled({ corpus, error: error?.message ?? String(error) }),
    );
    return () => {
      isCurrent = false;
    };
  }, [corpus, missing, revision, attempt]);

  const current = settled?.corpus === corpus ? settled : undefined;
  const error = current?.error;
  function retry(): void {
    setSettled(undefined);
    setAttempt(attempt + 1);
  }
  return {
    tables: current?.tables ?? null,
    problem: missing || error ? { missing, error, retry } : null,
  };
}
