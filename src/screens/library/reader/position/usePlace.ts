/** Which section shows, and where in it: the start, going to a paragraph, and the saved place. */
import { indexParagraphs, paragraphAtAnchor, placeOfFileSection } from '@core/books/findParagraph';
import type { ParagraphPlace, ReaderSectionIndex } from '@core/books/types';
import { isPlainObject } from '@core/isPlainObject';
import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type Alignment, bringIntoView } from '@/kit/bringIntoView';
import { focusPassage } from '@/kit/focusPassage';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollToStart } from '@/kit/userScroll';
import {
  getBookProgress,
  isPastStart,
  type ReadingProgress,
  setBookProgress,
} from '@/shared/library/readingProgress';
import type { OpenedBook } from '../context';
import type { HitPlan } from '../hits/hitPlan';
import { readingPercent } from '../model/openBook';
import { passOverTitles } from '../model/passOver';
import type { LibraryReaderProps } from '../props';
import { elementIn, isStillDrawing, nearestParagraphElement } from './elements';
import { keepPosition, type Position, type PositionKeeper } from './keepPosition';
import { pointOfInterest } from './scrolling';

const FIRST_TRY_MS = 60;
const RETRY_MS = 100;
/**
 * Retries start after `FIRST_TRY_MS` and are `RETRY_MS` apart, so a missing element is given up
 * after about two seconds, not counting the time a section is still being drawn.
 */
const MOST_RETRIES = 20;
const FLASH_MS = 2600;

/**
 * `find` is repeated until it returns an element; `show` then runs once with it.
 */
interface ScrollRequest {
  find(view: HTMLElement): HTMLElement | null | undefined;
  show(view: HTMLElement, element: HTMLElement): void;
}

export type Place = ReturnType<typeof usePlace>;

export function usePlace(
  book: OpenedBook,
  props: LibraryReaderProps,
  viewRef: RefObject<HTMLElement | null>,
) {
  // Worked out on the first render only, so places saved during reading do not change what was
  // resumed.
  const [resumed] = useState(() => progressToResume(book, props));
  // Holds the section asked for even when it has not loaded. With 5 wanted and one section loaded,
  // section 0 shows; once the others arrive, 5 shows without another request.
  const [wanted, setWanted] = useState<ReaderSectionIndex>(
    resumed?.section ?? props.initialSectionIndex ?? 0,
  );
  const [reachedHit, setReachedHit] = useState<{ plan: HitPlan; id: string } | null>(null);
  const [counted, setCounted] = useState(book);
  // State is adjusted during the render, so the new book is not shown with indexes counted in the
  // old one. `counted` still holds the old book in this pass.
  if (counted !== book) {
    setCounted(book);
    if (isPart(counted) && !isPart(book)) {
      setWanted(sectionOnceWhole(counted, book, wanted));
      if (reachedHit)
        setReachedHit({ ...reachedHit, id: idOnceWhole(counted, book, reachedHit.id) });
    }
  }
  const [request, setRequest] = useState<ScrollRequest | null>(null);
  const [flash, setFlash] = useState<ParagraphPlace | null>(null);
  // While only the first section has loaded, a later one that was asked for waits its turn.
  const reached: ReaderSectionIndex = Math.max(Math.min(wanted, book.sections.length - 1), 0);
  const sectionIdx = passOverTitles(book.sections, reached) ?? reached;
  const keeper = useKeptPosition(book, sectionIdx, viewRef, resumed, props.onPlace);
  const isVisible = useTabVisible();

  // `keeper` is a ref and stays the same object, so these actions keep their identity between
  // renders.
  const actions = useMemo(() => {
    function showSection(section: ReaderSectionIndex, scroll: ScrollRequest | null = null) {
      // Must come first: a restore that still holds its place would pull the view back from the
      // new one.
      keeper.current?.endRestore();
      setWanted(section);
      setRequest(scroll);
      setFlash(null);
    }
    return {
      showSection: (section: ReaderSectionIndex) => showSection(section),
      showParagraph: ([section, paragraph]: ParagraphPlace, plan?: HitPlan | null) =>
        showSection(section, {
          // The paragraph may have been merged into another or not be drawn, so the element found
          // can carry a different number. That is why the hit below takes its id from the element,
          // while the flash keeps the place asked for.
          find: (view) => nearestParagraphElement(view, section, paragraph),
          show(view, element) {
            bringIntoView(view, pointOfInterest(element));
            setFlash([section, paragraph]);
            if (plan) setReachedHit({ plan, id: element.id });
          },
        }),
      showElement: (section: ReaderSectionIndex, id: string, align?: Alignment) =>
        showSection(section, {
          find: (view) => elementIn(view, id),
          show: (view, element) => bringIntoView(view, element, align),
        }),
    };
  }, [keeper]);

  useEffect(() => {
    const view = viewRef.current;
    // In a hidden tab the request stays in state, and the effect runs again when the tab is shown.
    if (!request || !view || !isVisible) return;
    const attempt = (retries: number) => {
      // Waiting for a long section does not use up retries, as the element may be in the part
      // still to come.
      if (isStillDrawing(view)) {
        timer = setTimeout(attempt, RETRY_MS, retries);
        return;
      }
      const element = request.find(view);
      if (element) {
        request.show(view, element);
        focusPassage(element);
      }
      // The request is cleared on success and on giving up alike; otherwise `isAtParagraph` would
      // stay true.
      if (element || retries === MOST_RETRIES) setRequest(null);
      else timer = setTimeout(attempt, RETRY_MS, retries + 1);
    };
    let timer = setTimeout(attempt, FIRST_TRY_MS, 0);
    return () => clearTimeout(timer);
  }, [request, isVisible, viewRef]);

  useEffect(() => {
    if (!flash) return;
    const timer = setTimeout(() => setFlash(null), FLASH_MS);
    return () => clearTimeout(timer);
  }, [flash]);

  // True from the request until the flash has faded.
  const isAtParagraph = request !== null || flash !== null;
  return { sectionIdx, resumed, flash, reachedHit, isAtParagraph, ...actions };
}

/** It was opened at a passage, around which alone it has its text. */
export function isPart({ meta }: OpenedBook): boolean {
  return Boolean(meta.windowed && !meta.interim);
}

/** The whole book may count its sections otherwise than the part that was shown. */
function sectionOnceWhole(
  before: OpenedBook,
  now: OpenedBook,
  index: ReaderSectionIndex,
): ReaderSectionIndex {
  // The index within the file is common to both countings, so it is the bridge between them.
  // Without one the old index is kept.
  const { xmlIdx, rawIdx } = before.sections[index] ?? {};
  const fileIndex = xmlIdx ?? rawIdx;
  if (fileIndex === undefined) return index;
  return placeOfFileSection(now.fileSections, now.sections, fileIndex)?.[0] ?? index;
}

function idOnceWhole(before: OpenedBook, now: OpenedBook, id: string): string {
  // `qm-para-3-12` gives section 3 and paragraph 12. That paragraph is looked up in the old book,
  // and its anchor then finds it in the new one.
  const [section = -1, paragraph = -1] = id.split('-').slice(-2).map(Number);
  const shown = before.sections[section]?.paragraphs[paragraph];
  const place = paragraphAtAnchor(shown, indexParagraphs(now.sections));
  return place ? `qm-para-${place.join('-')}` : id;
}

function progressToResume(book: OpenedBook, props: LibraryReaderProps): ReadingProgress | null {
  const { initialSectionIndex, searchHighlight, initialChapter, initialTarget } = props;
  // Anything that names a destination rules out resuming. A section index of 0 does not, being the
  // same as the ordinary start.
  if (initialSectionIndex || searchHighlight || initialChapter || initialTarget) return null;
  const isPlace = (progress: ReadingProgress | null) =>
    progress && book.sections[progress.section] && isPastStart(progress);
  // This tab's own place goes before the shared record. Either counts only if its section exists
  // in the book as loaded and it lies past the start.
  return [ownProgress(book, props), getBookProgress(book.key)].find(isPlace) ?? null;
}

/** The same book may be open in two tabs. */
function ownProgress(book: OpenedBook, { savedPlace }: LibraryReaderProps) {
  const place = savedPlace?.();
  // The saved place has no known shape and may be from another book, so its `bookId` is compared
  // before it is used.
  const isOfBook = isPlainObject(place) && place.bookId === book.key;
  return isOfBook ? (place as unknown as ReadingProgress) : null;
}

/**
 * Runs one keeper for the section that shows and decides where its positions go. A whole book
 * stores them, an interim one keeps the latest in `unsaved`, and a part keeps it in `seenInPart`
 * until the effect runs again for the whole book.
 */
function useKeptPosition(
  book: OpenedBook,
  section: ReaderSectionIndex,
  viewRef: RefObject<HTMLElement | null>,
  resumed: ReadingProgress | null,
  onPlace: LibraryReaderProps['onPlace'],
) {
  const keeper = useRef<PositionKeeper>(null);
  // Used up by the first layout, so that sections turned to later open at their start.
  const toRestore = useRef(resumed);
  const unsaved = useRef<Parameters<typeof save>>(null);
  /** Kept until the rest of the book has loaded. */
  const seenInPart = useRef<Position>(null);
  const isWhole = !book.meta.windowed && !book.meta.interim;
  const isInPart = isPart(book);

  // An effect event reads the present book without making the effects below run again whenever the
  // book changes.
  const progressAt = useEffectEvent((at: ReaderSectionIndex, position: Position) => {
    const totalSections = book.sections.length;
    // The anchor is stored flat, with its `offset` renamed `paraOffset`; `restorePosition` puts it
    // together again from these fields.
    const { offset, ...anchor } = position.anchor ?? { offset: undefined };
    return {
      section: at,
      scrollTop: position.scrollTop,
      ...anchor,
      paraOffset: offset,
      totalSections,
      percent: totalSections > 1 ? readingPercent(at, totalSections) : 100,
      timestamp: Date.now(),
      bv: book.bv ?? undefined,
    };
  });

  const save = useEffectEvent((savedSection: ReaderSectionIndex, position: Position) => {
    unsaved.current = book.meta.interim ? [savedSection, position] : null;
    if (!isWhole) return;
    const progress = progressAt(savedSection, position);
    setBookProgress(book.key, progress);
    onPlace?.({ bookId: book.key, ...progress });
  });

  // Where the reader has come to in the first section, while the others were loading.
  useEffect(() => {
    // `save` now finds the book whole, so it stores the waiting position and clears it.
    if (isWhole && unsaved.current) save(...unsaved.current);
  }, [isWhole]);

  // Runs when the section changes and when a part becomes the whole book. The old keeper has been
  // stopped by then, and the view goes to its start before the new keeper begins to listen.
  useLayoutEffect(() => {
    const view = viewRef.current;
    if (!view) return;
    scrollToStart(view);
    // The keys that have turned the page go on in the text, not at what stands beside it.
    const focused = document.activeElement;
    const isGone = focused === document.body || focused?.checkVisibility?.() === false;
    // `keeper.current` still holds the stopped keeper after a page turn and is null on the first
    // run, so opening a book does not take the focus.
    if (keeper.current && isGone) focusPassage(view);
    // A place seen in the part takes precedence over the resumed one. Its index may differ in the
    // whole book, but the `snip` in its anchor can still find the paragraph.
    const seen = isInPart ? null : seenInPart.current;
    seenInPart.current = null;
    const restore = seen ? progressAt(section, seen) : toRestore.current;
    toRestore.current = null;
    // Saved at once, because the new keeper captures nothing until the restore has ended.
    if (seen) save(section, seen);
    const keep = (position: Position) => {
      // `section` is the one this keeper was made for, so a late save is not filed under the next
      // section.
      if (isInPart) seenInPart.current = position;
      else save(section, position);
    };
    keeper.current = keepPosition(view, { section, restore, save: keep });
    return keeper.current.stop;
  }, [section, viewRef, isInPart]);

  return keeper;
}
