import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { oncePer } from '@core/oncePer';
import { oneLine } from '@core/text/oneLine';
import { verseExists } from '@/scripture/verseCounts';
import { textOfBlock } from './blockText';
import type { WritingBlock } from './document';

/** A reference as it was typed; chapter and verses are digits. */
export interface WritingRef {
  raw: string;
  book: string;
  chapter: string;
  verse: string | null;
  verseEnd: string | null;
  display: string;
}

export function findRefs(text: string): WritingRef[] {
  return findScriptureRefs(text, { verseExists }).map(
    ({ raw, book, chapter, verse, rangeEnd: verseEnd }) => {
      return { raw, book, chapter, verse, verseEnd, display: oneLine(raw) };
    },
  );
}

/** A key press changes one block, and only that one is searched again. */
export const refsOfBlock = oncePer((block: WritingBlock) => findRefs(textOfBlock(block)));
