import { type FoundParagraph, lookForTarget } from '@core/books/findParagraph';
import { subHeadingId } from '@core/books/readerBook';
import type { ParagraphPlace, ReaderTarget } from '@core/books/types';
import type { Passage } from '@core/search/passages';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { failedTo } from '@/utils/errorReports';
import { runGeneratorSliced } from '@/utils/slices';
import type { OpenedBook } from '../context';
import type { LibraryReaderProps } from '../props';
import {
  findChapterHeading,
  findComment,
  findSectionByReferences,
  findVerseComment,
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

/** Goes to what a section of a commentary says on a passage. */
export function showComment(
  { sections }: OpenedBook,
  index: number,
  passage: Passage,
  { showSection, showElement, showParagraph }: Place,
): void {
  const section = sections[index];
  const paragraph = section && findVerseComment(section, passage);
  const heading = section && findChapterHeading(section, passage);
  if (paragraph) showParagraph([index, paragraph]);
  else if (heading) showElement(index, subHeadingId(index, heading), 'top');
  else showSection(index);
}

/** Opens a commentary where it treats the chapter asked for, as soon as that section is there. */
export function useBibleChapter(
  book: OpenedBook,
  { initialBibleBook = '', initialChapter, initialVerse, initialTarget }: LibraryReaderProps,
  place: Place,
): void {
  const opened = useRef('');
  const show = useEffectEvent((index: number, passage: Passage) =>
    showComment(book, index, passage, place),
  );

  useEffect(() => {
    const asked = `${initialBibleBook} ${initialChapter}:${initialVerse}`;
    if (!initialChapter || opened.current === asked) return;
    const { sections, meta } = book;
    const [chapter, verse] = [Number(initialChapter), Number(initialVerse)];
    const passage = { book: initialBibleBook, chapter, verse };
    let index = findComment(book, passage);
    if (index < 0 && !meta.windowed && !initialTarget) {
      index = findSectionByReferences(sections, initialBibleBook, chapter, verse);
    }
    if (!sections[index]) return;
    opened.current = asked;
    // A target names the very paragraph.
    if (!initialTarget) show(index, passage);
  }, [book, initialBibleBook, initialChapter, initialVerse, initialTarget]);
}
