import type { WordLink } from '@contract/interlinear';
import { bracesToItalics, type MarkupToken, markupTokens } from '@core/bible/verseMarkup';
import { stripTags, wordIndexes } from '@core/bible/words';

export interface EnglishToken extends MarkupToken {
  /** The word index, or null for white space and for what is no word. */
  w: number | null;
}

/** The words of a verse by the indexes of the alignment files, supplied ones in italics. */
export function englishTokens(text: string): EnglishToken[] {
  const tokens = markupTokens(bracesToItalics(stripTags(text)));
  const indexes = wordIndexes(tokens.map(({ token }) => token));
  return tokens.map((token, place) => ({ ...token, w: indexes[place] ?? null }));
}

export type Side = 'en' | 'or';

export interface WordPlace {
  verse: number;
  side: Side;
  index: number;
}

export const wordPlaceKey = ({ verse, side, index }: WordPlace) => `${verse} ${side} ${index}`;

/** The word indexes that are marked on each side. */
export type MarkedWords = Record<Side, ReadonlySet<number>>;

/** A word, and all that its links join it to. */
export function linkedWords(groups: readonly WordLink[], { side, index }: WordPlace): MarkedWords {
  const own = groups.filter(([en, or]) => (side === 'en' ? en : or).includes(index));
  const marked = {
    en: new Set(own.flatMap(([en]) => en)),
    or: new Set(own.flatMap(([, or]) => or)),
  };
  marked[side].add(index);
  return marked;
}

type Extent = Pick<DOMRect, 'top' | 'height'>;

/** The half of the screen in which the card does not cover its word. */
export function cardSide(word?: Extent, frame?: Extent): 'top' | 'bottom' {
  if (!word || !frame) return 'bottom';
  return word.top + word.height / 2 > frame.top + frame.height / 2 ? 'top' : 'bottom';
}
