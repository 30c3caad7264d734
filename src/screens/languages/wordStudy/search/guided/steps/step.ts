/*
 * Declares what the step builders share: each reads the current search with its tables and counts,
 * and returns the props of a question, whose number is left for the caller to add.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import type { FeatureCounts, ValueCounts } from '@core/morphology/corpus/searchCounts';
import type { ComponentProps } from 'react';
import type { GuideStep } from '../../../GuideStep';
import type { WordTables } from '../../../picker/wordTables';
import type { FeatureValues } from '../FieldPickers';

/** A question, without its number. */
export type Step = Omit<ComponentProps<typeof GuideStep>, 'n'>;

export interface StepContext {
  g: GuidedSearch;
  tables: WordTables;
  values: FeatureValues;
  counts: FeatureCounts[];
  scopes: ValueCounts;
  /**
   * Takes a whole search, so callers spread the present one and override what changes.
   */
  onChange(search: GuidedSearch): void;
}
