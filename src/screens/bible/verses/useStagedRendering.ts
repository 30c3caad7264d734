import { useEffect, useState } from 'react';
import { scrollerOf } from '@/kit/userScroll';
import { afterPaint } from '@/utils/afterPaint';
import { useReader } from '../reader';

type Texts = readonly { text: string }[];

const VERSES_PER_FRAME = 10;
/** What the longest line holds, so that a screenful is never reckoned too short. */
const LETTERS_PER_LINE = 80;
const LINE_EM = 1.45;
const GAP_EM = 0.5;

/**
 * A chapter is drawn in stages that all look the same, so that even the longest is there in the
 * next frame: first the verses that fill the pane, then all of them, then the spans around their
 * words, a few verses a frame. Tells how many rows to draw now, and how many with word spans. Each
 * verse may have something `below` it, so many pixels high.
 */
export function useStagedRendering(verses: Texts, { withWordSpans = true, below = 0 } = {}) {
  const { root, textSize, target } = useReader();
  const [stage, setStage] = useState(0);
  const [paneHeight] = useState(() => scrollerOf(root.current)?.clientHeight || innerHeight);
  const spannedRows = Math.max(0, stage - 1) * VERSES_PER_FRAME;
  const isDone = verses.length === 0 || (withWordSpans ? spannedRows >= verses.length : stage > 0);

  useEffect(() => (isDone ? undefined : afterPaint(() => setStage(stage + 1))), [isDone, stage]);

  // A verse can be scrolled to only among all the others.
  const rows =
    stage > 0 || isDone || target
      ? undefined
      : screenful(verses, paneHeight / textSize, below / textSize);
  return { rows, spannedRows };
}

function screenful(verses: Texts, heightEm: number, belowEm: number): number {
  let filled = 0;
  const last = verses.findIndex(({ text }) => {
    filled += Math.ceil(text.length / LETTERS_PER_LINE) * LINE_EM + GAP_EM + belowEm;
    return filled >= heightEm;
  });
  return last < 0 ? verses.length : last + 1;
}
