/*
 * Shows saved items as one list that can be searched, sorted and filtered by kind. What
 * useSavedItems delivers is sorted first, then narrowed by the chosen kinds and the search, and
 * the result goes to a paged list whose rows call back into the panel. The caller owns the search
 * text, while the chosen kinds, the order and the number of rows shown are state in here. A chosen
 * row goes to the caller's onOpen, unless it was found through an earlier version: then the panel
 * opens the dialog for that record itself.
 */
import { marks } from '@contract/marks';
import type { SavedItem } from '@contract/savedItem';
import { plural } from '@core/text/plural';
import { Button, Checkbox, Menu, MenuItem, TextField } from '@mui/material';
import { memo, useCallback, useDeferredValue, useMemo, useRef, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { canOpenScreen } from '@/kit/openable';
import { usePaneWidth } from '@/kit/paneWidth';
import { EarlierVersionsDialog } from '@/shared/documents/EarlierVersions';
import { ON_ITS_WAY, useAwaitsAccount } from '@/store/sync/awaitsAccount';
import { shortDate } from '@/utils/dates';
import { ToneChip } from '../ToneChip';
import type { collectSavedItems } from './collectSavedItems';
import styles from './EverythingPanel.module.css';
import { countKinds, type FoundItem, findItems, SORTS, type Sort, sortItems } from './findItems';
import { isKind, KIND_KEYS, SAVED_ITEM_KINDS, type SavedItemKind } from './kinds';
import { useSavedItems } from './useSavedItems';

const PAGE = 200;
const ROW_HEIGHT = 103;
const [MEDIUM_FROM, WIDE_FROM] = [480, 720];
const SEARCH_LABEL = 'Search everything you saved';
/**
 * These are test ids for the one fieldset of chips, which stays in the page in every layout; the
 * look follows from data-layout and the style sheet.
 */
const CHIP_BOXES = { wide: 'mys-ev-rail', medium: 'mys-ev-chips', narrow: 'mys-ev-chiprow' };

interface Props {
  search: string;
  onSearch(search: string): void;
  onOpen(item: SavedItem): void;
  loader?: typeof collectSavedItems;
}

/** Every thing that the user has saved in any screen. */
export function EverythingPanel({ search, onSearch, onOpen, loader }: Props) {
  const root = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(root);
  // The width is that of the pane, not of the window. Until it is known the layout counts as wide;
  // after that 479 is narrow, 480 is medium and 720 is wide.
  const layout = !width || width >= WIDE_FROM ? 'wide' : width >= MEDIUM_FROM ? 'medium' : 'narrow';
  const { items, isLoading } = useSavedItems(loader);
  const awaitsAccount = useAwaitsAccount();
  const [kinds, setKinds] = useState<readonly SavedItemKind[]>([]);
  const [sort, setSort] = useState<Sort>('newest');
  /** The record whose earlier version was found and chosen. */
  const [earlierOf, setEarlierOf] = useState<string>();

  // What is typed shows at once, and the list follows.
  const sought = useDeferredValue(search);
  // Counted over all items, so the numbers on the chips stay the same while a filter or a search
  // narrows the list.
  const counts = useMemo(() => countKinds(items), [items]);
  // Sorting is kept apart from finding, so that a new letter or another chip runs only findItems
  // again and not the sort.
  const sorted = useMemo(() => sortItems(items, sort), [items, sort]);
  const found = useMemo(() => findItems(sorted, kinds, sought), [sorted, kinds, sought]);

  // Takes the kind out, and adds it only if nothing was taken out. With notes chosen, toggling
  // notes leaves an empty list, which means all kinds, and toggling sheets gives notes and sheets.
  // The state gets a new array each time, as React would skip a render for the same one.
  function toggle(kind: SavedItemKind): void {
    const others = kinds.filter((other) => other !== kind);
    setKinds(others.length < kinds.length ? others : [...kinds, kind]);
  }
  // Keeps its identity from render to render, as ItemList and ItemRow are memoized and would
  // otherwise draw all their rows again at each letter. This holds only as long as the caller
  // passes a stable onOpen.
  const open = useCallback(
    (item: FoundItem) => (item.earlierOf ? setEarlierOf(item.earlierOf) : onOpen(item)),
    [onOpen],
  );
  // One object for both the chips and the menu, so that the two show the same choice when a narrow
  // pane has both.
  const filter = { kinds, counts, total: items.length, toggle, clear: () => setKinds([]) };

  return (
    <div
      ref={root}
      className={styles.panel}
      data-testid="mys-everything-panel"
      data-layout={layout}
    >
      <div className={styles.filter}>
        <fieldset
          className={styles.chips}
          aria-label="Filter by module"
          data-testid={CHIP_BOXES[layout]}
          {...{ [marks.sidewaysScroll]: '' }}
        >
          <KindChips {...filter} />
        </fieldset>
        {layout === 'narrow' && <FilterMenu {...filter} />}
      </div>
      <div className={styles.main} data-testid="mys-ev-list">
        <div className={styles.tools}>
          <TextField
            size="small"
            type="search"
            className={styles.search}
            data-testid="mys-ev-search"
            placeholder={`${SEARCH_LABEL}...`}
            value={search}
            onChange={({ target }) => onSearch(target.value)}
            slotProps={{
              htmlInput: { 'aria-label': SEARCH_LABEL, 'data-testid': 'mys-ev-search-input' },
            }}
          />
          <TextField
            select
            size="small"
            data-testid="mys-ev-sort"
            value={sort}
            onChange={({ target }) => setSort(target.value as Sort)}
            slotProps={{ select: { SelectDisplayProps: { 'aria-label': 'Order' } } }}
          >
            {Object.entries(SORTS).map(([key, label]) => (
              <MenuItem key={key} value={key}>
                {label}
              </MenuItem>
            ))}
          </TextField>
        </div>
        <p role="status" className={styles.total} data-testid="mys-ev-total">
          {plural(found.length, 'item')}
          {isLoading && ' — still reading your notes…'}
        </p>
        {!isLoading && found.length === 0 && (
          <p className="qm-notice">
            {items.length > 0
              ? 'Nothing saved matches this.'
              : awaitsAccount
                ? ON_ITS_WAY
                : 'Nothing saved yet. Notes, highlights, bookmarks, saved searches, ZA Riv answers and word studies all appear here.'}
          </p>
        )}
        <ItemList items={found} view={[sort, sought, ...kinds].join()} onOpen={open} />
        {earlierOf && (
          <EarlierVersionsDialog
            of={earlierOf}
            sought={sought}
            onClose={() => setEarlierOf(undefined)}
          />
        )}
      </div>
    </div>
  );
}

/**
 * An empty list of kinds stands for no restriction, and is what marks the entry for all as chosen.
 */
interface FilterProps {
  kinds: readonly SavedItemKind[];
  counts: Record<SavedItemKind, number>;
  total: number;
  toggle(kind: SavedItemKind): void;
  clear(): void;
}

/**
 * A kind without items is marked as faded but keeps its click handler, so it can still be chosen
 * and then gives an empty list.
 */
function KindChips({ kinds, counts, total, toggle, clear }: FilterProps) {
  return (
    <>
      <small>Saved in all screens</small>
      <ToneChip isOn={kinds.length === 0} data-testid="mys-ev-chip-all" onClick={clear}>
        {`All (${total})`}
      </ToneChip>
      {KIND_KEYS.map((key) => (
        <ToneChip
          key={key}
          isOn={kinds.includes(key)}
          isFaded={counts[key] === 0}
          tone={SAVED_ITEM_KINDS[key].color}
          data-testid={`mys-ev-chip-${key}`}
          onClick={() => toggle(key)}
        >
          {`${SAVED_ITEM_KINDS[key].label} (${counts[key]})`}
        </ToneChip>
      ))}
    </>
  );
}

/**
 * The button that was clicked serves both as the place of the menu and as the sign that it is
 * open; null closes it. Choosing an entry leaves the anchor alone, so several kinds can be ticked
 * in one go.
 */
function FilterMenu({ kinds, counts, total, toggle, clear }: FilterProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // Only a picture of the state: the menu item around it has the role, the click and the focus, so
  // the box is kept out of the tab order.
  const box = (isOn: boolean) => (
    <Checkbox size="small" checked={isOn} tabIndex={-1} disableRipple sx={{ p: 0, mr: 1 }} />
  );
  return (
    <>
      <Button
        size="small"
        className={styles.filterButton}
        data-testid="mys-ev-filter"
        aria-haspopup="menu"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        {`Filter${kinds.length > 0 ? ` (${kinds.length})` : ''} ▾`}
      </Button>
      <Menu
        open={!!anchor}
        anchorEl={anchor}
        data-testid="mys-ev-filter-menu"
        onClose={() => setAnchor(null)}
      >
        <MenuItem
          role="menuitemcheckbox"
          aria-checked={kinds.length === 0}
          data-testid="mys-ev-filter-all"
          onClick={clear}
        >
          {box(kinds.length === 0)}
          {`All (${total})`}
        </MenuItem>
        {KIND_KEYS.map((key) => (
          <MenuItem
            key={key}
            role="menuitemcheckbox"
            aria-checked={kinds.includes(key)}
            data-testid={`mys-ev-filter-${key}`}
            onClick={() => toggle(key)}
          >
            {box(kinds.includes(key))}
            {`${SAVED_ITEM_KINDS[key].label} (${counts[key]})`}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}

interface ListProps extends Pick<Props, 'onOpen'> {
  items: readonly SavedItem[];
  /** Names the order and the search: another one begins at its first page. */
  view: string;
}

/**
 * Shows the items a page at a time. Of 450 items the first 200 are drawn and the button offers 250
 * more; one press makes it 400, with 50 left.
 */
const ItemList = memo(({ items, view, onOpen }: ListProps) => {
  const [more, setMore] = useState({ view, shown: PAGE });
  // The number of rows counts only for the view it was set in. Comparing the names while rendering
  // starts another order, search or filter at 200 at once, without an effect that would first draw
  // the longer list.
  const shown = more.view === view ? more.shown : PAGE;
  const rest = items.length - shown;
  return (
    <>
      <LongList items={items.slice(0, shown)} rowHeight={ROW_HEIGHT} className={styles.items}>
        {(item) => <ItemRow key={item.id} item={item} onOpen={onOpen} />}
      </LongList>
      {rest > 0 && (
        <Button data-testid="mys-ev-more" onClick={() => setMore({ view, shown: shown + PAGE })}>
          {`Show more (${rest})`}
        </Button>
      )}
    </>
  );
});

/**
 * The colour is left undefined for a module that is not among the known kinds, and the date is
 * left out where updatedAt is 0, which stands for an undated item. The row is disabled when the
 * screen it would open is not available.
 */
const ItemRow = memo(({ item, onOpen }: Pick<Props, 'onOpen'> & { item: SavedItem }) => {
  const { id, module, kind, title, snippet, updatedAt, open } = item;
  const color = isKind(module) ? SAVED_ITEM_KINDS[module].color : undefined;
  return (
    <button
      type="button"
      className={`qm-card ${styles.item}`}
      data-testid="mys-ev-item"
      data-module={module}
      data-id={id}
      style={{ borderLeftColor: color }}
      disabled={!canOpenScreen(open.module)}
      onClick={() => onOpen(item)}
    >
      <small style={{ color }}>{kind}</small>
      {updatedAt > 0 && <time>{shortDate(updatedAt)}</time>}
      <strong>{title}</strong>
      {snippet && <span>{snippet}</span>}
    </button>
  );
});
