/*
 * Declares that the catalogue is made from the debate texts alone.
 */
import { DEBATE_CATALOG_FILE } from '@contract/debates';
import type { Step } from '../../step';

export const debateCatalog = {
  reads: ['debates/texts'],
  outputs: [DEBATE_CATALOG_FILE],
} satisfies Step;
