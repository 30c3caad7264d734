import type { ReaderParagraph, ReaderSection } from '@core/books/types';
import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { openScreen } from '@/kit/openScreen';
import { usePaneWidth } from '@/kit/paneWidth';
import { isPhoneWidth } from '@/kit/phoneWidth';
import { useSettled } from '@/kit/useSettled';
import { loadPageMap } from '@/shared/library/pageMaps';
import { usePeopleIndex } from '@/shared/library/people/peopleIndex';
import { useTitlePage } from '@/shared/library/titlePage/titlePageData';
import { useStored } from '@/store/storedValue';
import type { Reader } from '../context';
import { useHits } from '../hits/useHits';
import { isInTitleFold } from '../paragraphs/layOutSection';
import { prepareParagraphs } from '../paragraphs/prepareParagraphs';
import { reanchorBookAnnotations } from '../position/reanchor';
import { isPart, usePlace } from '../position/usePlace';
import type { LibraryReaderProps } from '../props';
import { useBookSearch } from '../search/useBookSearch';
import { useMarks } from '../search/useMarks';
import { readerDayTheme, readerNightTheme } from '../theme';
import { notesShown, readerFontSize } from './settings';
import { useArrival } from './useArrival';
import { type BookSource, useMissingSections } from './useBookSource';

const COMPACT_BELOW = 900;
const PASSAGE_ALONE_MS = 1000;

export type ReaderModel = ReturnType<typeof useReaderModel>;

/** The state of one reader, whose book has at least one section. */
export function useReaderModel(source: BookSource, props: LibraryReaderProps) {
  const { book } = source;
  const viewRef = useRef<HTMLDivElement>(null);
  const rootRef = useRef<HTMLDivElement>(null);
  const width = useLastWidth(rootRef);
  const isCompact = width < COMPACT_BELOW;
  const [isContentsOpen, setContentsOpen] = useState(() => !isPhoneWidth());
  const fontSize = useStored(readerFontSize);
  const [isNight, setNight] = useState(false);
  const [areNotesOn, setNotesOn] = useState(notesShown.get);
  const [isFoldOpen, setFoldOpen] = useState(false);
  const [reached, setReached] = useState<ReaderParagraph>();
  const [personId, openPerson] = useState<string | null>(null);
  const [outlinedTag, openTagOutline] = useState<string | null>(null);
  const pageMap = useSettled(useMemo(() => loadPageMap(book.slug), [book.slug])) ?? null;
  const titlePage = useTitlePage(book.slug);
  const linker = usePeopleIndex()?.linkerFor(book.slug) ?? null;

  const place = usePlace(book, props, viewRef);
  const { sectionIdx, flash, showSection, showParagraph, showElement } = place;
  const section = book.sections[sectionIdx] as ReaderSection;
  const paragraphs = prepareParagraphs(section);
  useMissingSections(source, section);
  useRestOfBook(source, place.isAtParagraph);

  useEffect(() => {
    // In a book that is loaded in part, most paragraphs do not stand at their true indexes.
    const { key, sections, bv, meta } = book;
    if (bv && !meta.windowed && !meta.interim) reanchorBookAnnotations(key, sections, bv);
  }, [book]);

  // Where the contents lie over the text, they give way to it.
  useLayoutEffect(() => {
    if (isCompact) setContentsOpen(false);
  }, [isCompact]);
  useEffect(() => {
    if (isCompact && flash) setContentsOpen(false);
  }, [isCompact, flash]);

  const hits = useHits(source, props.initialHits, place);
  const search = useBookSearch(book.sections, showSection);
  useMarks(viewRef, search, place, section);
  const arrival = useArrival({
    book,
    props,
    place,
    search,
    plan: hits.plan,
    onReached([section, index], noteId) {
      setReached(book.sections[section]?.paragraphs[index]);
      if (noteId) setNotesOn(true);
    },
  });
  // The title page, which says what is folded, may come after the target was reached.
  useLayoutEffect(() => {
    if (reached && isInTitleFold(reached, titlePage)) setFoldOpen(true);
  }, [reached, titlePage]);
  const highlight = search.meant || (hits.plan && hits.isOff ? '' : arrival.words);

  const reader = useShallowMemo<Reader>({
    book,
    sectionIdx,
    section,
    paragraphs,
    pageMap,
    titlePage,
    linker,
    theme: isNight ? readerNightTheme : readerDayTheme,
    fontSize,
    viewRef,
    currentHitId: hits.currentId,
    flash,
    areNotesOn,
    isFoldOpen,
    setFoldOpen,
    showSection,
    showParagraph,
    showElement,
    openPerson,
    openTagOutline,
    openScreen: props.onOpen ?? openScreen,
  });

  function toggleNotes() {
    setNotesOn(!areNotesOn);
    notesShown.set(!areNotesOn);
  }

  return {
    reader,
    highlight,
    rootRef,
    width,
    isCompact,
    isContentsOpen,
    setContentsOpen,
    hits,
    search,
    arrival,
    resumed: place.resumed,
    isNight,
    toggleNight: () => setNight(!isNight),
    toggleNotes,
    toggleAds: source.toggleAds,
    personId,
    closePerson: () => openPerson(null),
    outlinedTag,
    closeTagOutline: () => openTagOutline(null),
  };
}

/**
 * A book that is opened at a passage shows that first. Only the whole one keeps the place, counts its
 * sections and is searched.
 */
function useRestOfBook({ book, loadRest }: BookSource, isArriving: boolean): void {
  const isAwaited = isPart(book) && !isArriving;
  const load = useEffectEvent(loadRest);
  useEffect(() => {
    if (!isAwaited) return;
    const timer = setTimeout(() => load(), PASSAGE_ALONE_MS);
    return () => clearTimeout(timer);
  }, [isAwaited]);
}

/** Known before the first paint, and unchanged while a hidden tab has none. */
function useLastWidth(ref: RefObject<HTMLElement | null>): number {
  const observed = usePaneWidth(ref);
  const [width, setWidth] = useState(1200);
  useLayoutEffect(() => {
    const measured = observed || ref.current?.clientWidth;
    if (measured) setWidth(measured);
  }, [observed, ref]);
  return width;
}

/** The same object for as long as its fields are the same. */
function useShallowMemo<T extends object>(fields: T): T {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the fields are the dependencies.
  return useMemo(() => fields, Object.values(fields));
}
