/*
 * Draws the contents of the open book, beside the text or over it: search, division chips,
 * progress, a filter, marks and the rows. The sections are turned into entries, which the chosen
 * division and the delayed filter narrow for ContentsRows. A pick goes back to the text through
 * showSection or the search's own show, and on a phone's width also closes the panel. The rows are
 * drawn only while it is open.
 */
import { Chip, InputBase } from '@mui/material';
import { useCallback, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react';
import { moveFocusInGrid } from '@/kit/gridKeys';
import { isPhoneWidth } from '@/kit/phoneWidth';
import { isTitlePageHeading } from '@/shared/library/titlePage/typesetting';
import { useReader } from '../context';
import { readingPercent } from '../model/openBook';
import { useBookmarks } from '../model/useBookmarks';
import { MatchStepper, SearchResults } from '../search/SearchResults';
import { type BookSearchResult, SHORTEST_SEARCH } from '../search/searchBook';
import type { BookSearch } from '../search/useBookSearch';
import { BookmarkList } from './BookmarkList';
import styles from './ContentsPanel.module.css';
import { ContentsRows } from './ContentsRows';
import {
  buildContentsEntries,
  type ContentsEntry,
  filterEntries,
  sectionToOpen,
} from './contentsEntries';
import { HashtagList } from './HashtagList';

const FILTER_DELAY_MS = 300;

interface Props {
  isOpen: boolean;
  /** It lies over the text, for want of room beside it. */
  isFloating: boolean;
  search: BookSearch;
  onClose(): void;
}

/** Stays mounted while it is closed, so that its filters are as they were left. */
export function ContentsPanel({ isOpen, isFloating, search, onClose }: Props) {
  const { book, sectionIdx, showSection, titlePage } = useReader();
  // Null stands for the "All" chip. A second click on the chosen division also returns to null.
  const [divisionName, setDivisionName] = useState<string | null>(null);
  const [typedFilter, setTypedFilter] = useState('');
  // The field shows typedFilter at once, while the rows follow this later copy. As long as the two
  // differ, the field is marked busy.
  const filter = useDelayed(typedFilter, FILTER_DELAY_MS);
  const scrollerRef = useRef<HTMLDivElement>(null);
  const panel = useRef<HTMLElement>(null);
  const bookmarks = useBookmarks(book);
  // Holds section indexes, so a row can look itself up directly, and several bookmarks in one
  // section give one star.
  const bookmarked = useMemo(() => new Set(bookmarks.map((it) => it.sectionIdx)), [bookmarks]);
  const percent = readingPercent(sectionIdx, book.sections.length);

  // The text comes first; the rows of a long book follow it.
  const sections = useDeferredValue(book.sections, null);
  // On the first render sections is null and the entries are empty. The rows are therefore also
  // held back until sections has arrived, or "No sections found" would show for a moment.
  const all = useMemo(() => buildContentsEntries(sections ?? []), [sections]);
  // The name is looked up in the open book. One that this book does not have gives undefined, and
  // the entries are then not limited to a division.
  const division = book.divisions.find(({ name }) => name === divisionName);
  const entries = useMemo(() => filterEntries(all, filter, division), [all, filter, division]);

  // The keys go into what lies over the text, and back to the button that has opened it.
  useEffect(() => {
    // Read before the focus moves. Only an element with aria-expanded counts as the opener,
    // whether it says "true" or "false", so a panel that is open from the start does not pull the
    // focus out of the text.
    const opener = document.activeElement;
    if (!isOpen || !isFloating || !opener?.ariaExpanded) return;
    panel.current?.focus();
    // Runs when the panel closes, stops floating or is unmounted, and gives the focus back to the
    // opener.
    return () => (opener as HTMLElement).focus();
  }, [isOpen, isFloating]);

  // The width is asked at the moment of the click, so a screen that has been turned or resized
  // since the last render is judged as it is now.
  const closeIfSmall = useCallback(() => isPhoneWidth() && onClose(), [onClose]);
  const openEntry = useCallback(
    (entry: ContentsEntry) => {
      // Looks through all entries, not the filtered ones, so a divider still leads to its next
      // real row when the filter hides that row. A divider with nothing after it gives undefined,
      // and the text stays where it is; the comparison lets section 0 through.
      const section = sectionToOpen(all, entry);
      if (section !== undefined) showSection(section);
      closeIfSmall();
    },
    [all, showSection, closeIfSmall],
  );
  const openResult = useCallback(
    (result: BookSearchResult) => {
      // The dependencies name search.show and not search, so new results alone do not make a new
      // callback.
      search.show(result);
      closeIfSmall();
    },
    [search.show, closeIfSmall],
  );

  return (
    <>
      {isOpen && isFloating && <div aria-hidden className={styles.veil} onClick={onClose} />}
      <aside
        ref={panel}
        tabIndex={-1}
        className={styles.panel}
        aria-label="Contents"
        hidden={!isOpen}
        data-floating={isFloating || undefined}
      >
        <div className={styles.tools}>
          <SearchBox
            search={search}
            isWhole={!book.meta.windowed && !book.meta.interim}
            onPick={openResult}
          />
          {book.divisions.length > 0 && (
            <div className={styles.chips}>
              {[null, ...book.divisions.map(({ name }) => name)].map((name) => (
                <Chip
                  key={name}
                  size="small"
                  label={name ?? 'All'}
                  color={name === divisionName ? 'primary' : 'default'}
                  onClick={() => setDivisionName(name === divisionName ? null : name)}
                />
              ))}
            </div>
          )}
          <div className={styles.progress}>
            <span>PROGRESS</span>
            <span>{percent}%</span>
            <progress aria-label="Progress" max={100} value={percent} />
          </div>
          <Field
            placeholder="Filter sections…"
            value={typedFilter}
            isBusy={filter !== typedFilter}
            onChange={setTypedFilter}
          />
        </div>
        <div className={styles.marks}>
          <HashtagList />
          <BookmarkList bookmarks={bookmarks} />
        </div>
        {/* biome-ignore lint/a11y/noStaticElementInteractions: its buttons have the keys. */}
        <div ref={scrollerRef} className={styles.rows} onKeyDown={moveFocusInGrid}>
          {isOpen && sections && (
            <ContentsRows
              entries={entries}
              sought={filter}
              bookmarked={bookmarked}
              startsWithTitlePage={
                titlePage !== null && isTitlePageHeading(book.sections[0]?.title)
              }
              scrollerRef={scrollerRef}
              onPick={openEntry}
              onPickedSubHeading={closeIfSmall}
            />
          )}
        </div>
      </aside>
    </>
  );
}

interface SearchBoxProps extends Pick<Props, 'search'> {
  /** The whole book is here to be looked through. */
  isWhole: boolean;
  onPick(result: BookSearchResult): void;
}

/**
 * That nothing was found is said only when the search has ended, the text is long enough and the
 * whole book is loaded; of a book in part it could be untrue. A term with a space inside, such as
 * "grace alone", is spoken of as words one after the other. The result box is keyed by term, so a
 * new term mounts a new box, scrolled to its top.
 */
function SearchBox({ search, isWhole, onPick }: SearchBoxProps) {
  const { text, setText, term, meant, results, isSearching } = search;
  return (
    <>
      <Field placeholder="Search this book…" value={text} isBusy={isSearching} onChange={setText} />
      {!isSearching && text.trim().length >= SHORTEST_SEARCH && (
        <p role="status" className={styles.searched}>
          {results.length === 0 &&
            isWhole &&
            `This book does not have ${/\s/.test(term.trim()) ? 'these words one after the other' : 'this word'}.`}
          {results.length > 0 && meant !== term && `Searched for “${meant}”.`}
        </p>
      )}
      {results.length > 0 && (
        <>
          <MatchStepper search={search} />
          <div key={term} className={styles.results} data-testid="book-search-results">
            <SearchResults results={results} onPick={onPick} />
          </div>
        </>
      )}
    </>
  );
}

interface FieldProps {
  placeholder: string;
  value: string;
  /** What is listed was found for an earlier text. */
  isBusy: boolean;
  onChange(value: string): void;
}

/**
 * The label for screen readers is the placeholder without its ellipsis: "Filter sections…" becomes
 * "Filter sections".
 */
function Field({ placeholder, value, isBusy, onChange }: FieldProps) {
  return (
    <InputBase
      type="search"
      className={styles.field}
      data-busy={isBusy || undefined}
      placeholder={placeholder}
      inputProps={{ 'aria-label': placeholder.replace('…', ''), spellCheck: false }}
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}

/**
 * Gives the first value at once, and a later one only after it has stood unchanged for the delay.
 * Each change clears the timer before it, so "f", "fa" and "fai" typed quickly give one update, to
 * "fai". Unmounting clears the timer as well.
 */
function useDelayed<T>(value: T, delay: number): T {
  const [delayed, setDelayed] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setDelayed(value), delay);
    return () => clearTimeout(timer);
  }, [value, delay]);
  return delayed;
}
