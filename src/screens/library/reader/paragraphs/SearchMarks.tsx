/**
 * Marks the searched words in the drawn text. It works on the page itself, in slices and from the
 * view onwards: through React, each letter typed would redraw thousands of paragraphs at once.
 */
import { markSearchHits, markSearchHitsLoose } from '@core/books/searchPatterns';
import { use, useEffect } from 'react';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import { HighlightContext, useReader } from '../context';
import { paragraphElements, paragraphIndexOf, topParagraphIndex } from '../position/elements';
import { type DrawnBlock, isTable } from './blockHtml';
import styles from './blocks.module.css';

const SLICE_MS = 8;

/** What was put in place of the HTML that React drew. */
const replaced = new WeakMap<Element, { html: string; marked: string }>();

export function SearchMarks({ blocks }: { blocks: readonly DrawnBlock[] }) {
  const { viewRef, sectionIdx } = useReader();
  const term = use(HighlightContext);

  useEffect(() => {
    const view = viewRef.current;
    // An empty term still needs a run while marks of an earlier search are on the page, as that
    // run removes them.
    if (!view || (!term && !view.querySelector('mark[data-search-hit]'))) return;
    let isOutdated = false;
    view.ariaBusy = 'true';
    const steps = markBlocks(view, sectionIdx, blocks, term);
    runGeneratorSliced(steps, { budget: SLICE_MS }).then(() => {
      // A run that was replaced also ends, and must not clear the busy state that its successor
      // has set.
      if (!isOutdated) view.ariaBusy = null;
    });
    return () => {
      isOutdated = true;
      // Ends the generator where it paused, so that the old term cannot write over the marks of
      // the new one.
      steps.return();
      view.ariaBusy = null;
    };
  }, [viewRef, sectionIdx, blocks, term]);

  return null;
}

function* markBlocks(
  view: Element,
  sectionIdx: number,
  blocks: readonly DrawnBlock[],
  term: string,
): Steps<void> {
  const byIndex = new Map(blocks.map((drawn) => [drawn.block.index, drawn]));
  const elements = paragraphElements(view, sectionIdx);
  const top = topParagraphIndex(view, sectionIdx);
  // If the top paragraph is not among the elements, findIndex gives -1 and the work starts at the
  // first.
  const start = Math.max(
    elements.findIndex((it) => paragraphIndexOf(it) === top),
    0,
  );

  // Downwards from the view, then back up from it: of five elements with the third on top, the
  // order is 2, 3, 4, 1, 0.
  for (const element of [...elements.slice(start), ...elements.slice(0, start).reverse()]) {
    const drawn = byIndex.get(paragraphIndexOf(element));
    const text = element.querySelector(`:scope > .${styles.text}`);
    if (!drawn || !text) continue;
    const { block, html } = drawn;
    const marked = (isTable(block) ? markSearchHitsLoose : markSearchHits)(html, term);
    const before = replaced.get(text);
    // If React's HTML is unchanged, the element still holds the last marked text; otherwise it
    // holds the new HTML. Writing only a difference spares the browser from rebuilding paragraphs
    // without a hit.
    if (marked !== (before?.html === html ? before.marked : html)) text.innerHTML = marked;
    replaced.set(text, { html, marked });
    // A pause after each paragraph lets the runner stop when its time is used up.
    yield;
  }
}
