import type { MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { changeWord, withoutFeature } from '@core/morphology/corpus/guidedSearch';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { type FeatureCounts, featureCounts } from '@core/morphology/corpus/searchCounts';
import { useEffect, useState } from 'react';
import { runGeneratorSliced } from '@/utils/slices';
import type { FeatureValues } from './FieldPickers';

/** Values of one feature that change the word's other features in the same way. */
export interface OfferedValues {
  search: GuidedSearch;
  position: number;
  field: MorphField;
  values: string[];
}

/** A choice may end others: `choose` gives the word's features as it would leave them. */
export function offeredValues(
  search: GuidedSearch,
  position: number,
  fields: readonly MorphField[],
  values: FeatureValues,
  choose: (field: MorphField, value: string) => MorphFeats,
): OfferedValues[] {
  return fields.flatMap((field) => {
    const alike = new Map<string, OfferedValues>();
    for (const value of values[field] ?? []) {
      const feats = withoutFeature(choose(field, value), field);
      const key = JSON.stringify(feats);
      const known = alike.get(key);
      if (known) known.values.push(value);
      else {
        const left = changeWord(search, position, { feats });
        alike.set(key, { search: left, position, field, values: [value] });
      }
    }
    return [...alike.values()];
  });
}

/**
 * What each choice would find, for each word. The counts come one after the other; until a new one
 * is there, the last one stands.
 */
export function useFeatureCounts(
  corpus: MorphCorpus | undefined,
  offered: readonly OfferedValues[][],
): FeatureCounts[] {
  const [counted, setCounted] = useState<{ corpus?: MorphCorpus; words: FeatureCounts[] }>({
    words: [],
  });

  useEffect(() => {
    if (!corpus) return;
    let isCancelled = false;

    function keep(word: number, field: MorphField, counts: FeatureCounts) {
      setCounted((last) => {
        const words = last.corpus === corpus ? [...last.words] : [];
        const known = words[word] ?? {};
        words[word] = { ...known, [field]: { ...known[field], ...counts[field] } };
        return { corpus, words };
      });
    }
    async function count(of: MorphCorpus) {
      for (const [word, choices] of offered.entries()) {
        for (const { search, position, field, values } of choices) {
          const steps = featureCounts(of, search, position, [field], { [field]: values });
          const counts = await runGeneratorSliced(steps, { isCancelled: () => isCancelled });
          if (isCancelled || !counts) return;
          keep(word, field, counts);
        }
      }
    }
    count(corpus);
    return () => {
      isCancelled = true;
    };
  }, [corpus, offered]);

  return counted.corpus === corpus ? counted.words : [];
}
