/*
 * Holds the book that the reader shows and adds what is loaded later: single sections, or the
 * whole book from its source. The additions are kept in state beside the book they belong to, and
 * the opened book is derived from both. useMissingSections takes that result, loads the stubs of
 * the section on view and hands them back through setLoadedSection, which opens the book anew.
 */
import { stubIndexesOf, withLoadedSections } from '@core/books/readerBook';
import type { BookSection, FileSectionIndex, ReaderBook, ReaderSection } from '@core/books/types';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { SHOW_ADS_KEY } from '@/shared/library/ads';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { kvStore } from '@/store/kvStore';
import { failedTo } from '@/utils/errorReports';
import type { OpenedBook } from '../context';
import { openBook } from './openBook';

type LoadedSections = ReadonlyMap<FileSectionIndex, BookSection>;

/** What the reader has loaded itself since it was handed `of`. */
interface Additions {
  of: ReaderBook | null;
  reloaded?: ReaderBook;
  loaded: LoadedSections;
}

export interface BookSource {
  book: OpenedBook;
  /** Of a book that is loaded in part. Null turns the section into a stub again. */
  setLoadedSection(index: FileSectionIndex, section: BookSection | null): void;
  /** Of a book that is loaded in part. */
  loadRest(): void;
  toggleAds(): void;
}

const NONE: LoadedSections = new Map();

export function useBookSource(bookData: ReaderBook | null): BookSource {
  const [additions, setAdditions] = useState<Additions>({ of: bookData, loaded: NONE });
  // Set while rendering, so that React starts again before it draws: sections of the former book
  // are never merged into the new one.
  if (additions.of !== bookData) setAdditions({ of: bookData, loaded: NONE });
  const { of, reloaded, loaded } = additions;
  const newestReload = useRef(0);

  // A reloaded book wins over sections that were loaded one by one.
  const book = useMemo(
    () => openBook(reloaded ?? (of && withLoadedSections(of, loaded))),
    [of, reloaded, loaded],
  );

  // An answer for a book that has been replaced meanwhile changes nothing.
  const add = (change: (now: Additions) => Partial<Additions>) =>
    setAdditions((now) => (now.of === of ? { ...now, ...change(now) } : now));

  function setLoadedSection(index: FileSectionIndex, section: BookSection | null) {
    add((now) => {
      const next = new Map(now.loaded);
      if (section) next.set(index, section);
      else next.delete(index);
      return { loaded: next };
    });
  }

  async function reload(options?: { showAds: boolean }) {
    const { sourceUrl, title, author, year } = book.meta;
    if (!sourceUrl) return;
    // Of two reloads that overlap, the later one counts, whichever answers first.
    const reload = ++newestReload.current;
    const whole = await loadBookFromXML(book.key, sourceUrl, options).catch(
      failedTo('load the book', null),
    );
    if (!whole?.sections.length || reload !== newestReload.current) return;
    // Not merged over the old fields: those of a window would mark the whole book as one.
    const meta = { ...whole, title, author, year };
    add(() => ({ reloaded: { ...of, meta, sections: whole.sections } }));
  }

  function toggleAds() {
    // Ads that are hidden now are to be shown next, so the old flag is already the new value of
    // its opposite.
    const { adsHidden: showAds = false } = book.meta;
    kvStore.setItem(SHOW_ADS_KEY, showAds ? '1' : '0');
    reload({ showAds });
  }

  return { book, setLoadedSection, loadRest: () => reload(), toggleAds };
}

/** Loads what the section shown still lacks. */
export function useMissingSections({ book, setLoadedSection }: BookSource, section: ReaderSection) {
  const { loadSection } = book.meta;
  const store = useEffectEvent(setLoadedSection);

  useEffect(() => {
    if (!loadSection) return;
    let isWanted = true;
    const load = async (index: FileSectionIndex) =>
      [index, await loadSection(index).catch(failedTo('load the section', null))] as const;
    // A stub named twice is loaded once. A section that fails is skipped and stays a stub, without
    // holding back the others.
    Promise.all([...new Set(stubIndexesOf(section))].map(load)).then((answers) => {
      for (const [index, loaded] of answers) if (isWanted && loaded) store(index, loaded);
    });
    return () => {
      isWanted = false;
    };
  }, [loadSection, section]);
}
