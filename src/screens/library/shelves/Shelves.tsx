/*
 * Puts the library's home screen together: a header with search, sort and collection controls, and
 * under it the books in one of three views. A single filter object decides which books are shown:
 * the controls write to it through one function, and the list is derived from it, the catalog and
 * the assignments. The chosen view is stored and counts only in compact mode. When a search finds
 * nothing, the notice has buttons that change the same filter.
 */
import { marks } from '@contract/marks';
import { ALL_BOOKS } from '@core/books/collections';
import FolderIcon from '@mui/icons-material/FolderOpen';
import SearchIcon from '@mui/icons-material/Search';
import { Button } from '@mui/material';
import { memo, useDeferredValue, useMemo, useRef, useState } from 'react';
import { MissingSources } from '@/kit/MissingSources';
import { ModuleShell } from '@/kit/ModuleShell';
import { usePaneWidth } from '@/kit/paneWidth';
import { ScreenHead } from '@/kit/ScreenHead';
import { ToolRow } from '@/kit/ToolRow';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { storedValue, useStored } from '@/store/storedValue';
import { useCompact } from '../compactMode';
import type { BookOpener } from '../opening/bookOpener';
import type { LibraryRequest } from '../opening/requests';
import { BookList, CollectionGroups } from './BookLists';
import { ChapterMatches } from './ChapterMatches';
import { CollectionControls } from './CollectionControls';
import { CoverGrid } from './CoverGrid';
import { ChoiceChips, SearchBox } from './HeaderControls';
import styles from './Shelves.module.css';
import { countLabel, type ShelfFilter, SORTS, shownBooks } from './shownBooks';
import { useCollections } from './useCollections';
import { useScrollMemory } from './useScrollMemory';

/**
 * At 559 the grid has 2 columns, at 560 it has 3.
 */
const NARROW_BELOW = 560;
const VIEWS = {
  grid: { label: 'Covers' },
  cats: { label: 'Categories' },
  books: { label: 'Books' },
};

const storedView = storedValue('qm_library_view_v2', { fallback: 'grid' });

interface Props {
  opener: BookOpener;
  /** Each new one puts its `search` into the search box. */
  requestedSearch?: LibraryRequest | null;
}

export const Shelves = memo(({ opener, requestedSearch }: Props) => {
  const home = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(home);
  // A width of 0 doesn't count as narrow, so the wide layout is drawn until a real width is known.
  const isNarrow = width > 0 && width < NARROW_BELOW;
  const isCompact = useCompact();
  const compactView = useStored(storedView);
  // Outside compact mode the stored view is ignored but not overwritten, so it is back when
  // compact mode is.
  const view = isCompact ? compactView : 'grid';

  const catalog = useLibraryCatalog();
  const collections = useCollections(catalog);
  const [filter, setFilter] = useShelfFilter(requestedSearch);
  const scroller = useScrollMemory(filter);
  // Kept here because the groups are unmounted by a search or another view; the open one is still
  // open when they return.
  const [openGroupId, setOpenGroupId] = useState<string>();
  const { search, sort } = filter;
  // It may have been deleted, here or elsewhere.
  if (filter.collectionId !== ALL_BOOKS && !collections.has(filter.collectionId)) {
    // Setting state while drawing makes React draw again at once with the new filter. The
    // condition is false for ALL_BOOKS, so this can't loop.
    setFilter({ ...filter, collectionId: ALL_BOOKS });
  }

  // The collections object is new on each draw, but its assignments stay the same object until
  // stored data changes. The memo below depends on them alone, or it would be worked out every
  // time.
  const { assignments } = collections;
  const books = useMemo(
    () => shownBooks(catalog, assignments, filter),
    [catalog, assignments, filter],
  );
  // Lets the covers lag behind while someone types: React first draws the search box and the
  // count, then the grid in a render it can interrupt. The other two views take the books without
  // delay.
  const covers = useDeferredValue(books);
  const onOpen = opener.openFromShelf;
  // Merges into the filter of this draw, so a new sort keeps the search and the collection.
  // Picking a collection passes an empty search as well, so all of its books show.
  const change = (fields: Partial<ShelfFilter>) => setFilter({ ...filter, ...fields });
  // The same search without the limit of a collection, to find out whether the collection is why
  // nothing was found.
  const inAllBooks = { ...filter, collectionId: ALL_BOOKS };

  return (
    <ModuleShell moduleName="LIBRARY" moduleLabel="Library" contentSx={{ p: 0, height: '100%' }}>
      <div
        ref={home}
        className={styles.home}
        data-testid="library-home"
        {...{ [marks.noAutolink]: '' }}
      >
        <div className={styles.header} data-testid="library-home-header">
          <ScreenHead title="Library" tour="LIBRARY">
            <SearchBox text={search} onChange={(text) => change({ search: text })} />
          </ScreenHead>
          <ToolRow className={styles.tools}>
            <ChoiceChips
              label="Sort"
              testId="library-sort"
              choices={SORTS}
              chosen={sort}
              onChoose={(key) => change({ sort: key })}
            />
            <CollectionControls
              collections={collections}
              isNarrow={isNarrow}
              selectedId={filter.collectionId}
              onSelect={(collectionId) => change({ collectionId, search: '' })}
            />
            <output data-testid="library-count">{countLabel(books.length, search)}</output>
            {isCompact && (
              <ChoiceChips label="View" choices={VIEWS} chosen={view} onChoose={storedView.set} />
            )}
          </ToolRow>
          <MissingSources what="Some books" steps="library/" />
        </div>
        <div className={styles.scroller} {...scroller} {...{ [marks.keepsPlace]: '' }}>
          {view === 'grid' ? (
            <CoverGrid
              books={covers}
              columns={isNarrow ? 2 : 3}
              collections={collections}
              onOpen={onOpen}
            />
          ) : view === 'books' || search ? (
            <BookList books={books} onOpen={onOpen} withAuthors />
          ) : (
            <CollectionGroups
              books={books}
              collections={collections}
              onOpen={onOpen}
              openId={openGroupId}
              onToggle={setOpenGroupId}
            />
          )}
          {books.length === 0 && (
            <NoBooks
              search={search}
              collection={collections.list.find(({ id }) => id === filter.collectionId)}
              hasOthers={shownBooks(catalog, assignments, inAllBooks).length > 0}
              onChange={change}
            />
          )}
          <ChapterMatches search={search} onOpen={opener.openChapterMatch} />
        </div>
      </div>
    </ModuleShell>
  );
});

/**
 * Holds the filter and lets a request from outside replace its search.
 */
function useShelfFilter(request: Props['requestedSearch']) {
  const [filter, setFilter] = useState<ShelfFilter>({
    collectionId: ALL_BOOKS,
    search: '',
    sort: 'alpha-az',
  });
  // The last request acted on, compared by identity. A new object with the same search is taken
  // again, while later draws with the same object leave alone what the user has typed since.
  const [taken, setTaken] = useState<LibraryRequest>();
  // Done while drawing, so the old filter isn't shown first. Recording the request makes the
  // condition false on the next pass; without that it would loop.
  if (request && request !== taken) {
    setTaken(request);
    // The search goes over all books, whichever collection was open; the sort stays.
    setFilter({ ...filter, collectionId: ALL_BOOKS, search: String(request.search) });
  }
  return [filter, setFilter] as const;
}

interface NoBooksProps {
  search: string;
  collection?: { name: string };
  /** Books outside the collection have the words. */
  hasOthers: boolean;
  onChange(fields: Partial<ShelfFilter>): void;
}

/**
 * The two notices differ in cause. If "grace" is in no title of the open collection but another
 * book has it, both buttons are shown; if no book has it, only the one that clears the search.
 * Without a search there is nothing to loosen, so there is no button.
 */
function NoBooks({ search, collection, hasOthers, onChange }: NoBooksProps) {
  return search ? (
    <div className={`qm-notice ${styles.noBooks}`}>
      <SearchIcon fontSize="large" />
      <h2>No books found for "{search}"</h2>
      {hasOthers && (
        <>
          <p>Only the titles in the collection “{collection?.name}” were searched.</p>
          <Button
            size="small"
            variant="contained"
            onClick={() => onChange({ collectionId: ALL_BOOKS })}
          >
            Search all books
          </Button>
        </>
      )}
      <Button size="small" onClick={() => onChange({ search: '' })}>
        Clear search
      </Button>
    </div>
  ) : (
    <div className="qm-notice">
      <FolderIcon fontSize="large" />
      <h2>No books in this collection yet.</h2>
      <p>Drag books onto this collection in the header to organize.</p>
    </div>
  );
}
