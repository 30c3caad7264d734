import type { EvolutionEntry } from '@contract/debates';

export const NO_LINK = 'No verified reply link';

/** Of a passage or entry. */
export function kindLabel(kind: EvolutionEntry['k']): string {
  if (kind === 'summary') return 'Checked summary';
  return kind === 'cite' ? 'Cited words' : 'Excerpt';
}

/** Printed words stand in quotation marks, a summary doesn't. */
export function quoted({ kind, text }: { kind: string; text: string }): string {
  return kind === 'summary' ? text : `“${text}”`;
}
