/*
 * Holds one table of labels and colours for saved items, from which the type of a kind, the
 * ordered list of keys and the test of an unknown string are all derived, so a kind added to the
 * table reaches all three.
 */
import { COLORS } from '@contract/colors';

/** The kinds of saved items, in the order of their chips. */
export const SAVED_ITEM_KINDS = {
  documents: { label: 'Documents', color: COLORS.deepPlum },
  notes: { label: 'Notes', color: COLORS.green },
  highlights: { label: 'Highlights', color: '#B8942F' },
  bookmarks: { label: 'Bookmarks', color: '#1a5a8a' },
  wordstudy: { label: 'Word studies', color: COLORS.purple },
  searches: { label: 'Searches', color: '#00695c' },
  qmbot: { label: 'ZA Riv answers', color: '#4a1a6b' },
  debates: { label: 'Debates', color: '#8a1c3c' },
  timelines: { label: 'Timelines', color: '#8A5A22' },
  sheets: { label: 'Study sheets', color: COLORS.teal },
  illustrations: { label: 'Illustrations', color: '#a14a00' },
  workflows: { label: 'Workflows', color: COLORS.amber },
  recordings: { label: 'Recordings', color: '#5d4037' },
  memorize: { label: 'Memorize', color: '#c2185b' },
  bibliography: { label: 'Bibliography', color: undefined },
} as const;

export type SavedItemKind = keyof typeof SAVED_ITEM_KINDS;

export const KIND_KEYS = Object.keys(SAVED_ITEM_KINDS) as SavedItemKind[];

/**
 * Only the table's own keys count, so an inherited name such as "toString" is not taken for a
 * kind.
 */
export function isKind(key: string): key is SavedItemKind {
  return Object.hasOwn(SAVED_ITEM_KINDS, key);
}
