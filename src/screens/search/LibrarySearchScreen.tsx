/*
 * Draws the search of the library: the question, its filters and history, and below them progress,
 * errors, the results or a welcome. Searching and its outcome belong to useLibrarySearch, while
 * the screen holds the filters, the display mode and which panels are open. What was saved for the
 * tab is read once at the start, and the searched question goes back to the tab with the filters.
 * Questions from the box, the results and the welcome all pass through one function that closes
 * the recent searches first.
 */
import { marks } from '@contract/marks';
import { isPlainObject } from '@core/isPlainObject';
import { Alert, Button, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { useEffect, useRef, useState } from 'react';
import { useWhenBuilt } from '@/kit/ContentGate';
import { ModuleShell, PAGE_GROUND } from '@/kit/ModuleShell';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabPlace } from '@/kit/useTabPlace';
import { LIBRARY_PASSAGES } from '@/shared/library/librarySearch';
import { whyAwaited } from '@/store/contentStatus';
import styles from './LibrarySearchScreen.module.css';
import { FilterPanel } from './library/FilterPanel';
import { Progress } from './library/Progress';
import { Results } from './library/Results';
import { type DisplayMode, SearchBox } from './library/SearchBox';
import { type Figures, useFigures } from './library/useFigures';
import { type Filters, useLibrarySearch } from './library/useLibrarySearch';
import { Welcome } from './library/Welcome';

const SCROLL_DELAY_MS = 200;

/**
 * Null stands for no restriction; clearing the panel sets this, and a tab without a saved search
 * starts with the same values.
 */
const NO_FILTERS: Filters = { category: null, author: null };

/** One question at a time to the whole library. */
export default function LibrarySearchScreen(props: ScreenProps<'SEARCH'>) {
  // Read in the initializer, so later renders neither read the saved place again nor overwrite
  // what has been chosen since.
  const [before] = useState(() => savedSearch(props.savedPlace?.()));
  // Pressing the active toggle again reports null, which the handler below ignores, so one of the
  // two modes is always set.
  const [mode, setMode] = useState<DisplayMode>('ai');
  const [filters, setFilters] = useState(before.filters);
  const [showsFilters, setShowsFilters] = useState(false);
  // Opening the filters closes this list, but opening this list leaves the filters as they are.
  const [showsRecent, setShowsRecent] = useState(false);
  const search = useLibrarySearch(filters, props.navigationData, before.query);
  const figures = useFigures(Boolean(search.result?.offline));
  // Nothing is handed over until a question was searched. The filters lie flat beside the query,
  // the shape that savedSearch takes apart again.
  useTabPlace(props, search.searched ? { query: search.searched, ...filters } : undefined);
  const awaited = whyAwaited(LIBRARY_PASSAGES);
  // Repeats the question last searched, not one still being typed, because an earlier result may
  // lack the passages that were awaited.
  useWhenBuilt(LIBRARY_PASSAGES.path, () => void search.search(search.searched));
  const { result, error, isSearching, recent } = search;
  const screen = useRef<HTMLDivElement>(null);
  // Null while the results are not drawn, as during a search or when awaited passages leave
  // nothing to show; hence the optional call in the effect.
  const results = useRef<HTMLDivElement>(null);

  /** What the head opens stands at the top, which a search has scrolled away. */
  function open(show: (isShown: boolean) => void, isShown: boolean): void {
    show(isShown);
    if (isShown) screen.current?.scrollIntoView({ behavior: 'smooth', block: 'start' });
  }

  useEffect(() => {
    if (!result) return;
    // They would lie over the answer.
    setShowsRecent(false);
    // The scrolling waits until the results have had time to be drawn and the list above them to
    // close.
    const timer = setTimeout(
      () => results.current?.scrollIntoView({ behavior: 'smooth', block: 'start' }),
      SCROLL_DELAY_MS,
    );
    // A newer result, or leaving the screen within the delay, drops the pending scroll.
    return () => clearTimeout(timer);
  }, [result]);

  // Closes the list at once; the effect above does so only when a result arrives.
  function run(query: string): void {
    setShowsRecent(false);
    search.search(query);
  }

  return (
    <ModuleShell
      contentSx={PAGE_GROUND}
      head={
        <ScreenHead title="Research Library" note={searchedNow(figures)}>
          <Button
            size="small"
            aria-expanded={showsFilters}
            onClick={() => {
              // They would lie under the recent searches.
              setShowsRecent(false);
              open(setShowsFilters, !showsFilters);
            }}
          >
            Filters {showsFilters ? '▲' : '▼'}
          </Button>
          <Button
            size="small"
            aria-expanded={showsRecent}
            onClick={() => open(setShowsRecent, !showsRecent)}
          >
            History ({recent.length})
          </Button>
          <ToggleButtonGroup
            exclusive
            size="small"
            value={mode}
            onChange={(_, chosen: DisplayMode | null) => chosen && setMode(chosen)}
          >
            <ToggleButton value="ai">Research</ToggleButton>
            <ToggleButton value="passages">Passages Only</ToggleButton>
          </ToggleButtonGroup>
        </ScreenHead>
      }
    >
      <div ref={screen} className={styles.screen}>
        <SearchBox
          search={search}
          mode={mode}
          showsRecent={showsRecent}
          onShowRecent={(isShown) => setShowsRecent(isShown && recent.length > 0)}
          onSearch={run}
        />
        <FilterPanel
          open={showsFilters}
          filters={filters}
          figures={figures}
          onChange={setFilters}
          onClear={() => setFilters(NO_FILTERS)}
        />
        {awaited && (
          <Alert severity="info">
            {awaited} {figures.passages && 'Until then only the debates are searched.'}
          </Alert>
        )}
        {isSearching && <Progress />}
        {error && (
          <Alert severity="error" onClose={search.dismissError}>
            {error}
          </Alert>
        )}
        {result && !isSearching && !(awaited && result.passages.length === 0) && (
          // The recent searches would lie over what the keys have reached.
          <section
            ref={results}
            aria-label="Results"
            className={styles.results}
            onFocus={() => setShowsRecent(false)}
            {...{ [marks.matches]: '' }}
          >
            {search.isWriting && mode === 'ai' && (
              <p role="status">An answer is being written from these passages…</p>
            )}
            <Results
              result={search.lateAnswer ?? result}
              isLate={search.lateAnswer !== null}
              mode={mode}
              text={search.text}
              onSearch={run}
            />
          </section>
        )}
        {!result && !isSearching && <Welcome figures={figures} onSearch={run} />}
      </div>
    </ModuleShell>
  );
}

/**
 * A count of documents that is missing or 0 is replaced by a word, whereas passages are replaced
 * only when missing: 0 passages would be shown as "0". Without the service the line promises only
 * books and debates.
 */
function searchedNow({ isServiceAway, documents, passages }: Figures): string {
  if (isServiceAway) return `Finds books, and passages of ${documents || 'the'} debates`;
  return `Search ${documents || 'all'} documents, ${passages?.toLocaleString() ?? 'thousands of'} passages`;
}

/**
 * The saved place may be anything, so each field is checked by itself: { query: 'grace', category:
 * 5 } keeps the query and gives null for the category. What is no plain object gives an empty
 * query without filters.
 */
function savedSearch(place: unknown): { query: string; filters: Filters } {
  const { query, category, author } = isPlainObject(place) ? place : {};
  const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);
  return {
    query: textOrNull(query) ?? '',
    filters: { category: textOrNull(category), author: textOrNull(author) },
  };
}
