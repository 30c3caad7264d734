/*
 * Steps through the hits of a plan and tells which one is current. In an ordinary book a step
 * finds its paragraph and shows it directly. Where sections are loaded on demand, the step loads
 * one, hands it to the book source and leaves a window hit behind; the effect waits until that
 * section is in the book, and only then shows the paragraph and lets go of the section loaded
 * before.
 */
import type { LibraryHit } from '@contract/library';
import { findTargetParagraph, placeOfFileSection } from '@core/books/findParagraph';
import { createTermFinder } from '@core/books/searchPatterns';
import type { FileSectionIndex, ParagraphPlace } from '@core/books/types';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { failedTo } from '@/utils/errorReports';
import type { OpenedBook } from '../context';
import type { BookSource } from '../model/useBookSource';
import type { Place } from '../position/usePlace';
import { searchableTexts } from '../search/searchBook';
import { type HitPlan, hitToTarget, stepHitIndex } from './hitPlan';
import { isHitsOff, subscribeHitsOff } from './hitsOff';

/** A hit whose section has been loaded, and is about to enter the section list. */
interface WindowHit {
  /**
   * Kept so that a hit left over from an earlier plan can be recognised and ignored.
   */
  plan: HitPlan;
  fileIndex: FileSectionIndex;
  pn: number | null;
  snippet: string | null;
}

export type Hits = ReturnType<typeof useHits>;

export function useHits(source: BookSource, given: HitPlan | null | undefined, place: Place) {
  const { book, setLoadedSection } = source;
  // With a single hit there is nothing to step through.
  const plan = given && given.hits.length > 1 ? given : null;
  const isOff = useSyncExternalStore(subscribeHitsOff, () => isHitsOff(book.key));
  const [stepped, setStepped] = useState<{ plan: HitPlan; index: number } | null>(null);
  const [windowHit, setWindowHit] = useState<WindowHit | null>(null);
  const newestStep = useRef(0);
  const lastHitSection = useRef<FileSectionIndex>(null);
  // A step counts only for the very plan it was made in, so a new plan starts at its own index
  // without any reset.
  const index = stepped?.plan === plan ? stepped.index : (plan?.index ?? 0);

  async function step(direction: number) {
    if (!plan) return;
    const next = stepHitIndex(index, plan.hits.length, direction);
    const hit = plan.hits[next];
    setStepped({ plan, index: next });
    const { loadHitSection } = book.meta;
    if (!loadHitSection || hit?.sectionIdx == null) {
      const at = placeOfHit(book, plan.hits, next);
      return at && place.showParagraph(at, plan);
    }
    // Numbers the loads, so that after two quick steps a slow first answer cannot pull the reader
    // back from the second.
    const thisStep = ++newestStep.current;
    const section = await loadHitSection(hit.sectionIdx, hit).catch(
      failedTo('load the section', null),
    );
    // After a failed load the index has already moved on, but the text stays where it was.
    if (!section || thisStep !== newestStep.current) return;
    setLoadedSection(hit.sectionIdx, section);
    const pn = section.hitPn ?? section.pn0 ?? null;
    setWindowHit({ plan, fileIndex: hit.sectionIdx, pn, snippet: hit.quote });
  }

  // An effect event sees the latest place and source without making the effect run again for them.
  const arrive = useEffectEvent((hit: WindowHit, at: ParagraphPlace) => {
    place.showParagraph(at, hit.plan);
    const previous = lastHitSection.current;
    // The old section goes only after the new paragraph is shown, and it stays when both hits
    // share it.
    if (previous !== null && previous !== hit.fileIndex) setLoadedSection(previous, null);
    lastHitSection.current = hit.fileIndex;
    setWindowHit(null);
  });

  useEffect(() => {
    if (!windowHit || windowHit.plan !== plan) return;
    // Finds nothing while the section is still on its way in; the hit then waits for the next
    // change of sections. Once reached it is cleared, so later changes do not scroll back to it.
    const found = findTargetParagraph(book.sections, windowHit);
    if (found) arrive(windowHit, found.at);
  }, [windowHit, plan, book.sections]);

  const currentId = !isOff && place.reachedHit?.plan === plan ? place.reachedHit.id : null;
  return { plan, index, isOff, currentId, step };
}

export function placeOfHit(book: OpenedBook, hits: LibraryHit[], index: number) {
  const target = hitToTarget(hits, index);
  // A paragraph or a pn is exact enough to be looked up directly.
  if (!target || target.pn !== null || target.paraIdx !== null) {
    return findTargetParagraph(book.sections, target)?.at ?? null;
  }
  // A whole section, counted in the book's file: the first paragraph from there that has the words.
  const fileIndex = target.sectionIdx ?? 0;
  // Sections may have been folded together, so the file's count is translated first; the bare
  // index serves only where that gives nothing.
  const start: ParagraphPlace = placeOfFileSection(book.fileSections, book.sections, fileIndex) ?? [
    fileIndex,
    0,
  ];
  const [sectionIdx, first] = start;
  const paragraphs = book.sections[sectionIdx]?.paragraphs;
  if (!paragraphs) return null;
  const find = createTermFinder(target.snippet ?? '');
  const paraIdx = paragraphs.findIndex(
    (paragraph, i) =>
      i >= first && searchableTexts(paragraph).some((text) => find(text).length > 0),
  );
  // If the words are not found from there to the end of the reader's section, its starting place
  // has to do.
  return paraIdx < 0 ? start : ([sectionIdx, paraIdx] satisfies ParagraphPlace);
}
