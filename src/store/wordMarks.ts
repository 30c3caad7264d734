import { COLORS } from '@contract/colors';
import type { WordAnchor } from '@core/bible/words';
import { randomLetters } from '@/utils/ids';
import { createChapterRecords, isAnchor } from './chapterRecords';

/** In the order in which they are offered. */
export const WORD_MARK_COLORS = {
  red: '#D32F2F',
  blue: COLORS.blue,
  green: COLORS.green,
  purple: COLORS.purple,
  black: '#212121',
} as const;

export type WordMarkColor = keyof typeof WORD_MARK_COLORS;

const LABELS = new Map([
  ['underline', 'underline'],
  ['double-underline', 'double underline'],
  ['box', 'box'],
  ['circle', 'circle'],
  ['arrow', 'arrow'],
]);

type Shape =
  | { type: 'underline' | 'double-underline' | 'box' | 'circle'; anchor: WordAnchor }
  | { type: 'arrow'; from: WordAnchor; to: WordAnchor };

export type WordMarkType = Shape['type'];

type MarkFields = Shape & {
  color: string;
  /** The selected text, by which the words are found again in another version. */
  phrase?: string;
  /** The version that was shown, in lower case. */
  madeIn?: string;
};

export type WordMark = MarkFields & { id: string; createdAt: number };

/** Unlike highlights, marks stay on the device. */
export const wordMarkStore = createChapterRecords<WordMark>('qm_annotations', {
  isSound: (mark) => {
    const isPlaced =
      mark.type === 'arrow'
        ? isAnchor(mark.from) && isAnchor(mark.to)
        : LABELS.has(mark.type) && isAnchor(mark.anchor);
    return isPlaced && [mark.phrase, mark.madeIn].every((it) => typeof (it ?? '') === 'string');
  },
});

const placeOf = (mark: Shape) =>
  JSON.stringify(mark.type === 'arrow' ? [mark.from, mark.to] : mark.anchor);

/** It takes the place of the same mark on the same words, which may be in another ink. */
export function addWordMark(scope: string, fields: MarkFields): void {
  const createdAt = Date.now();
  const mark = { id: `an_${createdAt.toString(36)}_${randomLetters(6)}`, createdAt, ...fields };
  const isSame = (it: WordMark) => it.type === mark.type && placeOf(it) === placeOf(mark);
  wordMarkStore.changeScope(scope, (marks) => [...marks.filter((it) => !isSame(it)), mark]);
}

export function moveArrowHead(scope: string, id: string, to: WordAnchor): void {
  wordMarkStore.changeScope(scope, (marks) =>
    marks.map((mark) => (mark.id === id ? { ...mark, to } : mark)),
  );
}

export function removeWordMark(scope: string, id: string): void {
  wordMarkStore.changeScope(scope, (marks) => marks.filter((mark) => mark.id !== id));
}

export function clearWordMarks(scope: string): void {
  wordMarkStore.changeScope(scope, () => undefined);
}

export function versesOf(mark: WordMark): number[] {
  return mark.type === 'arrow' ? [mark.from.verseNum, mark.to.verseNum] : [mark.anchor.verseNum];
}

export function markLabel({ type }: WordMark): string {
  return LABELS.get(type) ?? 'mark';
}

/** A name that the palette lacks is red. */
export function markColor({ color }: WordMark): WordMarkColor {
  return Object.hasOwn(WORD_MARK_COLORS, color) ? (color as WordMarkColor) : 'red';
}
