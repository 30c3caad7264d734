import { findTargetParagraph } from '@core/books/findParagraph';
import { subHeadingId } from '@core/books/readerBook';
import type { ParagraphPlace, ReaderTarget } from '@core/books/types';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { OpenedBook } from '../context';
import type { LibraryReaderProps } from '../props';
import { findBibleChapterSection, findChapterHeading } from './bibleChapter';
import { mapPnAcrossVersions } from './mapPnAcrossVersions';
import type { Place } from './usePlace';

/** Looks each new target up once. `at` is null when the book has no such passage. */
export function useTarget(
  book: OpenedBook,
  { initialTarget, initialSectionIndex = 0 }: LibraryReaderProps,
  onLookedUp: (target: ReaderTarget, at: ParagraphPlace | null) => void,
): void {
  const takenUp = useRef<ReaderTarget>(null);

  const lookUp = useEffectEvent((target: ReaderTarget, pn: ReaderTarget['pn']) => {
    takenUp.current = target;
    const sectionIdx = target.sectionIdx ?? initialSectionIndex;
    const found = findTargetParagraph(book.sections, { ...target, sectionIdx, pn });
    onLookedUp(target, found?.at ?? null);
  });

  useLayoutEffect(() => {
    // The passage may well lie in the part that is still loading.
    if (!initialTarget || takenUp.current === initialTarget || book.meta.interim) return;
    const { pn, bv } = initialTarget;
    if (pn == null || !bv || !book.bv || bv === book.bv) return lookUp(initialTarget, pn);
    let isWanted = true;
    mapPnAcrossVersions(book.slug, bv, book.bv, pn)
      .catch(() => null)
      .then((mapped) => isWanted && lookUp(initialTarget, mapped ?? pn));
    return () => {
      isWanted = false;
    };
  }, [initialTarget, book]);
}

/** Opens a commentary where it treats the chapter asked for, as soon as that section is there. */
export function useBibleChapter(
  { sections }: OpenedBook,
  { initialBibleBook = '', initialChapter, initialVerse, initialTarget }: LibraryReaderProps,
  { showSection, showElement }: Place,
): void {
  const opened = useRef('');

  useEffect(() => {
    const passage = `${initialBibleBook} ${initialChapter}:${initialVerse}`;
    if (!initialChapter || opened.current === passage) return;
    const [chapter, verse] = [Number(initialChapter), Number(initialVerse)];
    const index = findBibleChapterSection(sections, initialBibleBook, chapter, verse);
    const section = sections[index];
    if (!section) return;
    opened.current = passage;
    // A target names the very paragraph.
    if (initialTarget) return;
    const heading = findChapterHeading(section, initialBibleBook, chapter);
    if (heading) showElement(index, subHeadingId(index, heading), 'top');
    else showSection(index);
  }, [
    sections,
    initialBibleBook,
    initialChapter,
    initialVerse,
    initialTarget,
    showSection,
    showElement,
  ]);
}
