import type { GermanWord, LatinWord, WordParse } from '@contract/latinAndGerman';
import type { ChapterRef } from '@core/bible/chapters';
import type { ReactNode } from 'react';
import type { Explanation } from './explainForm';

export type TranslationWord = LatinWord & GermanWord;

/** What tells the Latin and the German reader apart. */
export interface Translation {
  lang: 'latin' | 'german';
  /** The name of its screen. */
  reader: string;
  edition: string;
  /** The folder of its books. */
  path: string;
  loading: string;
  /** Shown when a chapter cannot be had. */
  missing(place: ChapterRef, error: string): ReactNode;
  /** The colour of a word in the text. */
  colorOf?(word: TranslationWord): string;
  legend?: readonly { label: string; color: string }[];
  parse(word: TranslationWord): WordParse | undefined;
  explain(parse: WordParse): Explanation[];
  drawTooltip(word: TranslationWord): ReactNode;
  /** The word's article in a dictionary. */
  drawArticle?(lemma: string): ReactNode;
}
