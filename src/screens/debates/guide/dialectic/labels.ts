/*
 * Holds the wording that the dialectic views share, so that captions and counts agree.
 */
import type { EvolutionEntry } from '@contract/debates';

export const NO_LINK = 'No verified reply link';

/** Of a passage or entry. */
export function kindLabel(kind: EvolutionEntry['k']): string {
  if (kind === 'summary') return 'Checked summary';
  return kind === 'cite' ? 'Cited words' : 'Excerpt';
}
