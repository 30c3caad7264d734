/*
 * Names a tab by what its kind of debate offers, falling back to its position counted from 1.
 */
import type { DebateTab, DebateTextKind } from '@contract/debates';

export function tabLabel(kind: DebateTextKind, tab: DebateTab | undefined, index: number): string {
  // A preface is no letter.
  if (tab?.kind && tab.title) return tab.title;
  const number = index + 1;
  switch (kind) {
    case 'sessions':
      // An empty title or date, or a day of 0, falls through to the next choice.
      return tab?.title || tab?.date || `Day ${tab?.day || number}`;
    case 'letters':
      return `Letter ${tab?.letterNumber || number}`;
    case 'transcript':
      return tab?.letterNumber ? `Letter ${tab.letterNumber}` : tab?.title || `Section ${number}`;
    default:
      return `Item ${number}`;
  }
}
