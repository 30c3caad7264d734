import type { MorphField } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { featureValues } from '@core/morphology/corpus/choices';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { type FeatureCounts, featureCounts } from '@core/morphology/corpus/searchCounts';
import { useEffect, useState } from 'react';
import { runGeneratorSliced } from '@/utils/slices';

/** The choices for one word of a search. */
export interface OfferedChoices {
  search: GuidedSearch;
  position: number;
  fields: MorphField[];
}

/**
 * What each choice would find, in the order of `offered`. The counts come one after the other; until
 * a new one is there, the last one stands.
 */
export function useFeatureCounts(
  corpus: MorphCorpus | undefined,
  offered: readonly OfferedChoices[],
): FeatureCounts[] {
  const [counted, setCounted] = useState<{ corpus?: MorphCorpus; counts: FeatureCounts[] }>({
    counts: [],
  });

  useEffect(() => {
    if (!corpus || offered.length === 0) return;
    let isCancelled = false;
    const values = featureValues(corpus);

    async function count(of: MorphCorpus) {
      for (const [index, { search, position, fields }] of offered.entries()) {
        const steps = featureCounts(of, search, position, fields, values, (found) => {
          if (isCancelled) return;
          setCounted((last) => {
            const counts = last.corpus === of ? [...last.counts] : [];
            counts[index] = { ...counts[index], ...found };
            return { corpus: of, counts };
          });
        });
        await runGeneratorSliced(steps, { isCancelled: () => isCancelled });
      }
    }
    count(corpus);
    return () => {
      isCancelled = true;
    };
  }, [corpus, offered]);

  return counted.corpus === corpus ? counted.counts : [];
}
