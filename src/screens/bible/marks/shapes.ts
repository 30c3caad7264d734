import { verseWords, type WordAnchor } from '@core/bible/words';
import type { VerseText } from '@/scripture/bibleService';
import type { WordMark } from '@/store/wordMarks';
import { arrowPath, type Box, below, centre, OUTLINES, type Point, union } from './geometry';
import { relocateAnchor } from './relocate';

export interface Shapes {
  strokes: { mark: WordMark; path: string; head?: Point }[];
  /** One for each verse with marks whose wording the version lacks, at the verse's first word. */
  missing: { mark: WordMark; box: Box }[];
}

export interface ShownChapter {
  /** In lower case. */
  version: string;
  verses: readonly VerseText[];
  /** Where each word of the anchor stands at present. */
  boxesOf(anchor: WordAnchor): Box[];
  /** On paper: an arrow to a verse that is not printed is drawn, too, and ends short of this edge. */
  rightEdge?: number;
}

export function shapesOf(marks: readonly WordMark[], chapter: ShownChapter): Shapes {
  const { version, verses, boxesOf } = chapter;
  const strokes: Shapes['strokes'] = [];
  const missing = new Map<number, Shapes['missing'][number]>();

  for (const mark of marks) {
    const stored = mark.type === 'arrow' ? mark.from : mark.anchor;
    const verse = verses.find(({ num }) => num === stored.verseNum);
    if (!verse) continue;
    const anchor =
      mark.madeIn === version
        ? stored
        : relocateAnchor(verseWords(verse.text), stored, mark.phrase);

    if (anchor) {
      const stroke = strokeOf(mark, boxesOf(anchor), chapter);
      if (stroke) strokes.push({ mark, ...stroke });
    } else if (!missing.has(verse.num)) {
      const [box] = boxesOf({ verseNum: verse.num, startWord: 0, endWord: 0 });
      if (box) missing.set(verse.num, { mark, box });
    }
  }
  return { strokes, missing: [...missing.values()] };
}

function strokeOf(mark: WordMark, words: Box[], { boxesOf, rightEdge }: ShownChapter) {
  if (words.length === 0) return undefined;
  if (mark.type !== 'arrow') return { path: OUTLINES[mark.type](words) };
  const start = below(union(words));
  const target = boxesOf(mark.to);
  const head = target.length > 0 ? centre(union(target)) : headInTheOpen(start, rightEdge);
  return head && { path: arrowPath(start, head), head };
}

function headInTheOpen({ x, y }: Point, rightEdge?: number): Point | undefined {
  return rightEdge === undefined ? undefined : { x: Math.min(x + 50, rightEdge - 12), y: y + 45 };
}
