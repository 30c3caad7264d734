import { BOOK_NAME_FORMS } from '@core/bible/references/bookNames';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { oncePer } from '@core/oncePer';
import { oneLine } from '@core/text/oneLine';
import { verseExists } from '@/scripture/verseCounts';
import { textOfBlock } from './blockText';
import type { WritingBlock } from './document';

/** Chapter and verses are digits. */
export interface WritingRef {
  raw: string;
  book: string;
  chapter: string;
  verse: string | null;
  verseEnd: string | null;
  /** As it was typed, or whole where the book stands before: the last of "Heb. 12:1; 4" is Hebrews 12:4. */
  display: string;
}

const NAMES_BOOK = new RegExp(`^(?:${BOOK_NAME_FORMS})`, 'i');

export function findRefs(text: string): WritingRef[] {
  return findScriptureRefs(text, { verseExists }).map(
    ({ raw, book, chapter, verse, rangeEnd: verseEnd, formatted }) => {
      const display = NAMES_BOOK.test(raw) ? oneLine(raw) : formatted;
      return { raw, book, chapter, verse, verseEnd, display };
    },
  );
}

/** A key press changes one block, and only that one is searched again. */
export const refsOfBlock = oncePer((block: WritingBlock) => findRefs(textOfBlock(block)));
