/*
 * Runs the searches by form and the counts of choices inside the page and times them there, so
 * that the call from outside is not in the figures. `load` has to finish first, since it fills the
 * one corpus that the other two functions read; loading another id replaces it.
 */
import type { MorphCorpusId, MorphField } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { featureValues } from '@core/morphology/corpus/choices';
import { guidedWord, newGuidedSearch, runGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { indexMorphCorpus, type MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { guidedFields } from '@core/morphology/corpus/plainTerms';
import { grammarPatterns } from '@core/morphology/corpus/readyMadeSearches';
import { featureCounts } from '@core/morphology/corpus/searchCounts';
import { fetchContentJSON } from '@/store/content';
import { runGeneratorSliced } from '@/utils/slices';

let corpus: MorphCorpus;

/** A page's clock has steps of a tenth of a millisecond, which is longer than a search. */
const SEARCHES_AT_ONCE = 20;

export async function load(id: MorphCorpusId): Promise<void> {
  const read = <Table>(part: string) => fetchContentJSON<Table>(`/data/morph/${id}${part}.json`);
  corpus = indexMorphCorpus(await read(''), await read('-syntax'), null);
}

/** The words stand within two words of each other. */
export function search(numbers: string[], rounds: number): { total: number; times: number[] } {
  const words = numbers.map((value) => guidedWord({ lemma: { kind: 'strong', value } }));
  const g: GuidedSearch = { ...newGuidedSearch('pattern', corpus.corpus), words, gap: 1 };
  const times = Array.from({ length: rounds }, () => {
    const startedAt = performance.now();
    // The clock is read once for the whole batch: if 20 searches take 3 ms, each counts as 0.15
    // ms.
    for (let count = 0; count < SEARCHES_AT_ONCE; count += 1) runGuidedSearch(corpus, g);
    return (performance.now() - startedAt) / SEARCHES_AT_ONCE;
  });
  // One more search, outside the timed rounds, gives the total that the caller compares.
  return { total: runGuidedSearch(corpus, g).total, times };
}

/** Counts every choice for both words of the first pattern, and gives the time. */
export async function countChoices(scope: string): Promise<number> {
  const lang = corpus.corpus;
  const [pattern] = grammarPatterns[lang];
  // Without a pattern for the language there are no words, so the loop below does not run and the
  // time is close to zero.
  const { words = [], gap = 0, agree = [] } = pattern ?? {};
  const found = { ...newGuidedSearch('pattern', lang), words: words.map(guidedWord), gap, agree };
  const startedAt = performance.now();
  for (const [position, { feats }] of found.words.entries()) {
    // The fields depend on the part of speech that the word already asks for, so they are worked
    // out for each word anew.
    const fields: MorphField[] = ['pos', ...guidedFields(lang, feats.pos, feats)];
    const values = featureValues(corpus);
    // Awaited one word after the other, so the time also covers whatever the page does in between.
    await runGeneratorSliced(featureCounts(corpus, { ...found, scope }, position, fields, values));
  }
  return performance.now() - startedAt;
}
