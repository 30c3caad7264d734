/**
 * Opens the books of one Library tab. A book and its start go on screen together, so the book before
 * never acts on them, and only the latest request counts: a load that ends after it is dropped.
 */
import { emit } from '@contract/events';
import type { CatalogBook } from '@contract/libraryCatalog';
import type { LibraryChapterMatch } from '@contract/librarySearch';
import type { BookId, ReaderBook, WindowTarget } from '@core/books/types';
import { isBookOnServer, resolveBook } from '@/shared/library/catalog';
import { searchLibraryChapters } from '@/shared/library/librarySearch';
import { recordOpenBook } from '@/shared/library/openBooks';
import { getBookProgress, isPastStart } from '@/shared/library/readingProgress';
import { isDesktopApp } from '@/store/platform';
import { isCompact } from '../compactMode';
import { buildHitPlan, hitsFromChapterMatches } from '../reader/hits/hitPlan';
import { clearHitsOff } from '../reader/hits/hitsOff';
import { loadReaderBook } from './loadReaderBook';
import { findVerseHits, retarget } from './lookUps';
import { panelHolds, pickBookToReopen } from './panelHolds';
import {
  highlightOfMatch,
  NO_START,
  type ReaderStart,
  startInChapter,
  startInWindow,
} from './readerStart';
import {
  hasValue,
  type LibraryRequest,
  libraryRequestKey,
  namesPlace,
  phoneWindowFor,
  readerPlanFor,
  TARGET_FIELDS,
} from './requests';

export interface OpenerState {
  /** Null while the shelves are shown. */
  shown: { record: CatalogBook; book: ReaderBook; start: ReaderStart } | null;
  isLoading: boolean;
}

interface OpenOptions {
  start?: ReaderStart;
  window?: WindowTarget | null;
  /** Leaves a book that is already among the open ones where it stands in their row. */
  restore?: boolean;
  /** The book that is shown is not loaded again. */
  reuseOpen?: boolean;
  /** The reader is sent to a place, which the first section alone would not hold. */
  isPlaced?: boolean;
  /** `start.section` counts the sections of the file. */
  isChapterMatch?: boolean;
}

export type BookOpener = ReturnType<typeof createBookOpener>;

const HIGHLIGHT_MS = 8000;
const CLEARED = Object.fromEntries(TARGET_FIELDS.map((field) => [field, undefined]));

export function createBookOpener(tabId: string) {
  const listeners = new Set<() => void>();
  let state: OpenerState = { shown: null, isLoading: false };
  let handledKey: string | undefined;
  let hasHandledRequest = false;
  let latest = 0;
  let highlightTimer: ReturnType<typeof setTimeout> | undefined;

  function setState(change: Partial<OpenerState>): void {
    state = { ...state, ...change };
    for (const listener of listeners) listener();
  }

  function changeStart(change: Partial<ReaderStart>): void {
    const { shown } = state;
    if (shown) setState({ shown: { ...shown, start: { ...shown.start, ...change } } });
  }

  /** Outdates whatever is under way. The result tells whether this one still counts. */
  function beginRequest(): () => boolean {
    const own = ++latest;
    clearTimeout(highlightTimer);
    return () => own === latest;
  }

  /** True when the book went on screen. */
  async function handleBookClick(record: CatalogBook, options: OpenOptions): Promise<boolean> {
    const isLatest = beginRequest();
    const { start = NO_START, window, restore } = options;
    const show = (book: ReaderBook, at = start) => {
      if (isLatest()) setState({ shown: { record, book, start: at }, isLoading: false });
      return isLatest();
    };
    if (!isBookOnServer(record)) return show({ ...record, notOnServer: true });

    panelHolds.set(tabId, String(record.id));
    const open = state.shown?.record.id === record.id ? state.shown.book : null;
    // The load that would have completed an interim book has just been outdated.
    const startIn = (book: ReaderBook) =>
      options.isChapterMatch ? startInChapter(start, book) : start;
    // In a book that was loaded in part, another place is not there yet.
    const hasPlace = open?.meta && !open.meta.interim && !(open.meta.windowed && options.isPlaced);
    if (options.reuseOpen && open && hasPlace) return show(open, startIn(open));

    recordOpenBook(record.id, record.title || String(record.id), { restore });
    setState({ isLoading: true });
    const isFromStart = !options.isPlaced && !hasSavedPosition(record.id);
    const mayPreview = isDesktopApp() && isFromStart && !open;
    const book = await loadReaderBook(record, { window, onInterim: mayPreview ? show : undefined });
    return show(book, startInWindow(startIn(book), book, window));
  }

  /** The user's own way to a book. The tab remembers it for the next start. */
  function openFromShelf(record: CatalogBook, options: OpenOptions = {}): Promise<boolean> {
    const data = { ...CLEARED, openBookId: record.id };
    handledKey = libraryRequestKey(data);
    hasHandledRequest = true;
    emit('qm-tab-nav-update', { tabId, data });
    return handleBookClick(record, options);
  }

  async function handleRequest(data: LibraryRequest): Promise<void> {
    const key = libraryRequestKey(data);
    if (!data.openBookId || key === handledKey) return;
    const isPlaced = namesPlace(data);
    const restore = !hasHandledRequest && !isPlaced;
    handledKey = key;
    hasHandledRequest = true;

    const record = resolveBook(String(data.openBookId)) ?? resolveBook(data.bookTitle?.toString());
    if (!record) return followRetiredBook(data);
    const start = { ...readerPlanFor(data), hits: buildHitPlan(data) };
    if (start.hits) clearHitsOff(record.id, Number(data._ts));
    const window = isCompact() ? phoneWindowFor(start.target, data) : null;
    const verseHits = window && !start.hits ? findVerseHits(data, record) : null;

    const isChapterMatch = data.chapterIndex != null;
    // The section at which a reader starts no longer moves one that is open; a target does.
    const namesSectionOnly = hasValue(data.sectionIdx) && !start.target && !start.highlight;
    if (namesSectionOnly && !isChapterMatch && state.shown?.record.id === record.id) {
      start.target = { sectionIdx: start.section };
    }
    const options = { start, window, restore, isPlaced, isChapterMatch, reuseOpen: true };
    if (!(await handleBookClick(record, options))) return;
    if (start.highlight) {
      highlightTimer = setTimeout(() => changeStart({ highlight: '' }), HIGHLIGHT_MS);
    }
    const own = latest;
    const hits = await verseHits;
    if (hits && own === latest) changeStart({ hits });
  }

  async function followRetiredBook(data: LibraryRequest): Promise<void> {
    const isLatest = beginRequest();
    panelHolds.set(tabId, String(data.openBookId));
    const target = await retarget(data);
    if (!isLatest()) return;
    setState({ isLoading: false });
    // The new data comes back to this very tab as its next request.
    if (target) emit('qm-tab-nav-update', { tabId, data: { ...CLEARED, ...target } });
  }

  async function openChapterMatch(match: LibraryChapterMatch, search: string): Promise<void> {
    const record = resolveBook(match.bookId);
    if (!record) return;
    const { bookId, chapterIndex: section } = match;
    const start = { ...NO_START, section, highlight: highlightOfMatch(match, search) };
    const options: OpenOptions = { start, isPlaced: true, isChapterMatch: true };
    if (isCompact()) {
      const isLatest = beginRequest();
      const term = start.highlight.trim();
      const chapters = await searchLibraryChapters(search.trim(), { bookId, limit: 500 });
      if (!isLatest()) return;
      const hits = hitsFromChapterMatches(chapters, term);
      const hitIdx = Math.max(
        0,
        hits.findIndex((hit) => hit.sectionIdx === section),
      );
      clearHitsOff(record.id, Date.now());
      start.hits = buildHitPlan({ hits, hitIdx });
      options.window = { sectionIdx: section, term };
    }
    await openFromShelf(record, options);
  }

  function closeBook(): void {
    beginRequest();
    // The link that opened the book opens it again.
    handledKey = undefined;
    panelHolds.delete(tabId);
    setState({ shown: null, isLoading: false });
  }

  /** True when a book is being opened. */
  function reopenRecentBook(): boolean {
    const isBusy = state.shown || state.isLoading || panelHolds.has(tabId);
    const record = !isBusy && pickBookToReopen();
    if (record) openFromShelf(record, { restore: true });
    return Boolean(record);
  }

  return {
    state: () => state,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    handleRequest,
    openFromShelf,
    openChapterMatch,
    reopenRecentBook,
    closeBook,
  };
}

function hasSavedPosition(id: BookId): boolean {
  const progress = getBookProgress(id);
  return progress !== null && isPastStart(progress);
}
