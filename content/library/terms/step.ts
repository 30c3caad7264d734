import { CORPUS_TERM_FILE } from '@contract/corpusIndexes';
import type { Step } from '../../step';

/** Which books use which words, for the search without a service. */
export const libraryTerms = {
  reads: ['library'],
  outputs: [CORPUS_TERM_FILE],
} satisfies Step;
