/*
 * Explains why a search found nothing and offers similar searches that do find something. The
 * reasons are worked out during render, while the similar queries are run in slices afterwards and
 * appear when they are done. Choosing one hands its query back through `onTry`.
 */
import { explainNoHits, unanswerableReason } from '@core/morphology/corpus/explainNoHits';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { runMorphQuery } from '@core/morphology/corpus/runQuery';
import { runGeneratorSync, type Steps } from '@core/steps';
import { useEffect, useMemo, useState } from 'react';
import { runGeneratorSliced } from '@/utils/slices';
import { ZeroResults } from '../results/ZeroResults';
import type { AdvancedQuery, AdvancedState } from '../searchState';
import { advancedToQuery, nearQueries } from './advancedQuery';

interface Props {
  corpus: MorphCorpus;
  query: AdvancedQuery;
  options: Pick<AdvancedState, 'withKetiv' | 'wholeSentence'>;
  onTry(query: AdvancedQuery): void;
}

interface NearQuery {
  label: string;
  query: AdvancedQuery;
  n: number;
}

const MOST_TRIES = 6;

export function AdvancedZeroResults({ corpus, query, options, onTry }: Props) {
  // Taken apart because the parent passes a new options object on each render; as a dependency,
  // that object would restart the effect every time.
  const { withKetiv, wholeSentence } = options;
  const reasons = useMemo(() => findReasons(corpus, query), [corpus, query]);
  const [found, setFound] = useState<{ query: AdvancedQuery; tries: NearQuery[] }>();

  useEffect(() => {
    // Set by the cleanup, so a run that has been overtaken by newer input stops and cannot store
    // its answer.
    let isCancelled = false;
    const steps = findTries(corpus, query, { withKetiv, wholeSentence });
    runGeneratorSliced(steps, { isCancelled: () => isCancelled }).then(
      (tries) => tries && !isCancelled && setFound({ query, tries }),
    );
    return () => {
      isCancelled = true;
    };
  }, [corpus, query, withKetiv, wholeSentence]);

  // Suggestions found for an earlier query are withheld until those for this one arrive.
  const tries = found?.query === query ? found.tries : undefined;
  return <ZeroResults reasons={reasons} tries={tries} onTry={(chosen) => onTry(chosen.query)} />;
}

function* findTries(
  corpus: MorphCorpus,
  query: AdvancedQuery,
  options: Props['options'],
): Steps<NearQuery[]> {
  const tries: NearQuery[] = [];
  for (const [label, near] of nearQueries(query)) {
    // Gives the runner a point before each query at which it can pause or stop.
    yield;
    const n = runMorphQuery(corpus, advancedToQuery(near, corpus, options)).total;
    if (n > 0) tries.push({ label, query: near, n });
  }
  // The most fruitful come first: totals of 3, 40 and 12 are listed as 40, 12, 3.
  return tries.sort((a, b) => b.n - a.n).slice(0, MOST_TRIES);
}

function findReasons(corpus: MorphCorpus, query: AdvancedQuery): string[] {
  const { unanswerable } = runMorphQuery(corpus, advancedToQuery(query, corpus));
  const notKnown = unanswerableReason(corpus, unanswerable);
  // A question the corpus cannot answer is reason enough, so nothing else is looked into.
  if (notKnown) return [notKnown];
  const [row, another] = query.rows;
  // The detailed explanation works on a guided search, which is given only a lemma and features
  // here. A second word, a meaning or a syntax choice would be lost on the way, so such queries
  // get the general sentence instead.
  const isPlain = row && !another && !row.domain && Object.keys(row.syn).length === 0;
  if (!isPlain) return ['Nothing matches all of these at once.'];
  const words = [guidedWord({ lemma: row.lemma, feats: row.feats })];
  const search = { ...newGuidedSearch('form', query.corpus), words };
  return runGeneratorSync(explainNoHits(corpus, search)).reasons;
}
