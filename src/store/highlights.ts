import { HIGHLIGHT_COLORS } from '@contract/colors';
import type { WordAnchor } from '@core/bible/words';
import { randomLetters } from '@/utils/ids';
import { createChapterRecords, isAnchor } from './chapterRecords';

export type HighlightColor = keyof typeof HIGHLIGHT_COLORS;

export interface HighlightRecord {
  id: string;
  anchor: WordAnchor;
  color: string;
  createdAt: string;
}

export const highlightStore = createChapterRecords<HighlightRecord>('qm_highlights', {
  isSound: ({ anchor }) => isAnchor(anchor),
  event: 'qm-highlights-changed',
});

export function addHighlights(scope: string, anchors: WordAnchor[], color: string): void {
  const added = anchors.map((anchor) => ({
    id: `hl_${Date.now().toString(36)}_${randomLetters(5)}`,
    anchor,
    color: highlightColor(color),
    createdAt: new Date().toISOString(),
  }));
  highlightStore.changeScope(scope, (records) => [...records, ...added]);
}

export function removeHighlights(scope: string, ids: string[]): void {
  highlightStore.changeScope(scope, (records) => {
    const kept = records.filter(({ id }) => !ids.includes(id));
    return kept.length > 0 ? kept : undefined;
  });
}

/** Of the highlights that cover a word the first stored is the one seen, on screen and in print. */
export function highlightAt(
  records: readonly HighlightRecord[],
  verse: number,
  word: number,
): HighlightRecord | undefined {
  return records.find(
    ({ anchor }) => anchor.verseNum === verse && anchor.startWord <= word && word <= anchor.endWord,
  );
}

/** A name that the palette lacks is yellow. */
export function highlightColor(name: string): HighlightColor {
  return Object.hasOwn(HIGHLIGHT_COLORS, name) ? (name as HighlightColor) : 'yellow';
}
