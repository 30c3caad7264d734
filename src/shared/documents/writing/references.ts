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
  /** As it was typed, with the book where that stands before: "Romans 8; 12:1" */
  display: string;
}

export function findRefs(text: string): WritingRef[] {
  return findScriptureRefs(text, { verseExists }).map(
    ({ raw, book, chapter, verse, rangeEnd: verseEnd }) => {
      const typed = oneLine(raw);
      const display = /\p{L}{2}/u.test(typed) ? typed : `${book} ${typed}`;
      return { raw, book, chapter, verse, verseEnd, display };
    },
  );
}

/** A key press changes one block, and only that one is searched again. */
export const refsOfBlock = oncePer((block: WritingBlock) => findRefs(textOfBlock(block)));
