/*
 * Works out in slices why a search found nothing, and keeps the findings in state with the search
 * they belong to. Reasons are shown as they come in, and the finished run then replaces them with
 * its full result. A change of corpus or search cancels the run.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import { explainNoHits, type SearchTry } from '@core/morphology/corpus/explainNoHits';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { useEffect, useState } from 'react';
import { runGeneratorSliced } from '@/utils/slices';

interface Explained {
  reasons: string[];
  /**
   * Left out of the updates made while the reasons are still being gathered.
   */
  tries?: SearchTry[];
}

/** Null until the first reasons are there. */
export function useExplained(corpus: MorphCorpus, search: GuidedSearch): Explained | null {
  const [explained, setExplained] = useState<{ search: GuidedSearch } & Explained>();
  useEffect(() => {
    let isCancelled = false;
    const show = (found: Explained) => !isCancelled && setExplained({ search, ...found });
    const steps = explainNoHits(corpus, search, (reasons) => show({ reasons: [...reasons] }));
    runGeneratorSliced(steps, { isCancelled: () => isCancelled }).then((all) => all && show(all));
    return () => {
      isCancelled = true;
    };
  }, [corpus, search]);
  // After a change of search the state still holds the old findings for a while; comparing the
  // search by identity hides them.
  return explained?.search === search ? explained : null;
}
