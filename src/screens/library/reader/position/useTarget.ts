import { type FoundParagraph, lookForTarget } from '@core/books/findParagraph';
import { subHeadingId } from '@core/books/readerBook';
import type { ParagraphPlace, ReaderTarget } from '@core/books/types';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { failedTo } from '@/utils/errorReports';
import { runGeneratorSliced } from '@/utils/slices';
import type { OpenedBook } from '../context';
import type { LibraryReaderProps } from '../props';
import {
  findBibleChapterSection,
  findChapterHeading,
  findSectionByNumber,
  findSectionByReferences,
} from './bibleChapter';
import { mapPnAcrossVersions } from './mapPnAcrossVersions';
import type { Place } from './usePlace';

/** Looks each new target up once. `at` is null when the book has no such passage. */
export function useTarget(
  book: OpenedBook,
  { initialTarget, initialSectionIndex = 0 }: LibraryReaderProps,
  onLookedUp: (target: ReaderTarget, at: ParagraphPlace | null) => void,
): void {
  const takenUp = useRef<ReaderTarget>(null);

  const arrive = useEffectEvent((target: ReaderTarget, found: FoundParagraph | null) => {
    takenUp.current = target;
    onLookedUp(target, found?.at ?? null);
  });

  const lookUp = useEffectEvent(async (target: ReaderTarget, isCancelled: () => boolean) => {
    let { pn, bv } = target;
    if (pn != null && bv && book.bv && bv !== book.bv) {
      pn =
        (await mapPnAcrossVersions(book.slug, bv, book.bv, pn).catch(
          failedTo('find the paragraph in this version', null),
        )) ?? pn;
    }
    const sectionIdx = target.sectionIdx ?? initialSectionIndex;
    const steps = lookForTarget(book.sections, { ...target, sectionIdx, pn });
    // A passage that stands where it is expected is reached before the first paint.
    const first = steps.next();
    const found = first.done ? first.value : await runGeneratorSliced(steps, { isCancelled });
    if (!isCancelled()) arrive(target, found ?? null);
  });

  useLayoutEffect(() => {
    // The passage may well lie in the part that is still loading.
    if (!initialTarget || takenUp.current === initialTarget || book.meta.interim) return;
    let isCancelled = false;
    lookUp(initialTarget, () => isCancelled);
    return () => {
      isCancelled = true;
    };
  }, [initialTarget, book]);
}

/** Opens a commentary where it treats the chapter asked for, as soon as that section is there. */
export function useBibleChapter(
  { title, sections, meta }: OpenedBook,
  { initialBibleBook = '', initialChapter, initialVerse, initialTarget }: LibraryReaderProps,
  { showSection, showElement }: Place,
): void {
  const opened = useRef('');

  useEffect(() => {
    const passage = `${initialBibleBook} ${initialChapter}:${initialVerse}`;
    if (!initialChapter || opened.current === passage) return;
    const [chapter, verse] = [Number(initialChapter), Number(initialVerse)];
    let index = findBibleChapterSection(sections, initialBibleBook, chapter, verse);
    if (index < 0) index = findSectionByNumber({ title, sections }, initialBibleBook, chapter);
    if (index < 0 && !meta.windowed && !initialTarget) {
      index = findSectionByReferences(sections, initialBibleBook, chapter, verse);
    }
    const section = sections[index];
    if (!section) return;
    opened.current = passage;
    // A target names the very paragraph.
    if (initialTarget) return;
    const heading = findChapterHeading(section, initialBibleBook, chapter);
    if (heading) showElement(index, subHeadingId(index, heading), 'top');
    else showSection(index);
  }, [
    title,
    sections,
    meta.windowed,
    initialBibleBook,
    initialChapter,
    initialVerse,
    initialTarget,
    showSection,
    showElement,
  ]);
}
