/*
 * Shows the illustration panel with three tabs: the built-in collection, the user's own, and a
 * search through the library. One filter narrows the first two lists, and its search text is also
 * the topic for the third. Typed text passes from the filter fields into the panel's state, and
 * from there through matching to the cards. Inserting goes the other way, from a card through the
 * panel to its parent, and the returned boolean tells the card whether to report success.
 */
import AddIcon from '@mui/icons-material/Add';
import LibraryIcon from '@mui/icons-material/Lightbulb';
import SearchIcon from '@mui/icons-material/Search';
import StarIcon from '@mui/icons-material/Star';
import StarBorderIcon from '@mui/icons-material/StarBorder';
import {
  Button,
  Chip,
  IconButton,
  InputAdornment,
  LinearProgress,
  Tab,
  Tabs,
  TextField,
  Tooltip,
} from '@mui/material';
import { type ComponentProps, startTransition, useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { LongList } from '@/kit/LongList';
import { takeKeyboard } from '@/kit/takeKeyboard';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { withUndo } from '@/kit/withUndo';
import { type Illustration, ownIllustrations } from '@/store/illustrations';
import { useStored } from '@/store/storedValue';
import { SidePanelHeader } from '../SidePanelHeader';
import { useBuiltInIllustrations } from './builtIn';
import { ILLUSTRATION_CATEGORIES } from './categories';
import { IllustrationCard } from './IllustrationCard';
import { IllustrationDialog } from './IllustrationDialog';
import styles from './IllustrationLibrary.module.css';
import {
  deleteIllustration,
  type IllustrationFilter,
  illustrationInsertText,
  matching,
  toggleFavorite,
} from './illustrations';
import { searchLibraryIllustrations } from './searchLibrary';

/**
 * An empty category means all of them; the “All” chip uses the same empty id.
 */
const NO_FILTER: IllustrationFilter = { search: '', category: '', favoritesOnly: false };

/**
 * Goes to LongList as the height of a row, so it has to be looked at again when the layout of a
 * card changes.
 */
const CARD_HEIGHT = 246;
/** Cards take long to draw. */
const CARDS_AT_ONCE = 12;

/**
 * For a user who has none stored. If some exist but the filter hides them, NONE_FOUND is shown
 * instead.
 */
const NO_OWN: CardsProps['none'] = [
  'No personal illustrations yet',
  'Click above to add your first illustration',
];
const NONE_FOUND: CardsProps['none'] = [
  'No illustrations found',
  'Try adjusting your search or filters',
];

/**
 * The same strings are the values of the Tab elements below.
 */
type TabName = 'browse' | 'own' | 'search';

interface Props {
  /** The title of one of the user's own, which is shown first. */
  find?: string;
  /** The text box that receives what is inserted. Without one it is copied. */
  targetName?: string | null;
  /** Gets the title, the text and the source. */
  onInsert(text: string): void;
  onClose?: () => void;
}

export function IllustrationLibrary({ find, targetName, onInsert, onClose }: Props) {
  const [status, showStatus] = useBriefStatus();
  // Read on the first render only. With a title to find, the panel opens on the user's own,
  // already filtered by that title.
  const [tab, setTab] = useState<TabName>(find ? 'own' : 'browse');
  const [filter, setFilter] = useState({ ...NO_FILTER, search: find ?? '' });
  // Undefined until a search has succeeded, which tells “not searched yet” from an empty result
  // and picks the text shown in place of cards. It is held here and not in the tab, so the results
  // outlast a change of tab.
  const [found, setFound] = useState<Illustration[]>();
  const [isSearching, setIsSearching] = useState(false);
  const allBuiltIn = useBuiltInIllustrations();
  // Filtered even while another tab is open, because the tab labels show the counts.
  const builtIn = matching(allBuiltIn, filter);
  const allOwn = useStored(ownIllustrations);
  const own = matching(allOwn, filter);
  // Spaces alone are no topic, and a second search has to wait for the first.
  const canSearch = filter.search.trim() !== '' && !isSearching;

  // Returns true only with a target. Without one the text was copied, and the card must not claim
  // that it was inserted.
  function insert(illustration: Illustration): boolean {
    onInsert(illustrationInsertText(illustration));
    if (targetName) showStatus(`Inserted in “${targetName}”.`);
    return Boolean(targetName);
  }

  // The buttons call this without a topic and use the filter's text. They wrap the call in an
  // arrow function, or the click event would arrive as the topic.
  async function searchLibrary(topic = filter.search) {
    if (!topic.trim() || isSearching) return;
    // Set before the wait, so the user sees the progress bar at once, also when the search began
    // on the Browse tab.
    setTab('search');
    setIsSearching(true);
    const illustrations = await searchLibraryIllustrations(topic);
    // Without a result the cards of the previous search stay. An empty array is truthy and does
    // replace them.
    if (illustrations) setFound(illustrations);
    setIsSearching(false);
  }

  /** The cards may be a key behind what is typed. */
  function onEnter(search: string) {
    // Counts afresh with the text from the field, since the filter in state is updated in a
    // transition and can lag. Category and favourites still apply.
    const hasNone = matching(allBuiltIn, { ...filter, search }).length === 0;
    // On Browse, Enter goes on to the library only when no built-in card fits; with one match it
    // does nothing. On the user's own tab it never searches.
    if (tab === 'search' || (tab === 'browse' && hasNone)) searchLibrary(search);
  }

  // The tabIndex of -1 lets script focus the section without making it a stop for the Tab key.
  // Only the open tab's content is mounted. Found illustrations are shown as they came, without
  // the category and favourites filter, and have no star.
  return (
    <section
      ref={takeKeyboard}
      tabIndex={-1}
      className={styles.panel}
      aria-label="Illustration Library"
    >
      <SidePanelHeader icon={<LibraryIcon />} title="Illustration Library" onClose={onClose} />
      {targetName && (
        <p role="status" className={styles.target}>
          {status || `Inserts at the cursor in “${targetName}”.`}
        </p>
      )}
      <FilterFields
        filter={filter}
        onChange={(change) => setFilter((before) => ({ ...before, ...change }))}
        onEnter={onEnter}
      />
      <Tabs variant="fullWidth" value={tab} onChange={(_, next) => setTab(next)}>
        <Tab value="browse" label={`Browse (${builtIn.length})`} />
        <Tab value="own" label={`My Library (${own.length})`} />
        <Tab value="search" label="Search Library" />
      </Tabs>
      <div className={styles.cards}>
        {tab === 'browse' && (
          <>
            <Cards
              illustrations={builtIn}
              onInsert={insert}
              onToggleFavorite={toggleFavorite}
              none={NONE_FOUND}
            />
            {builtIn.length === 0 && canSearch && (
              <Button fullWidth variant="outlined" onClick={() => searchLibrary()}>
                Search the library
              </Button>
            )}
          </>
        )}
        {tab === 'own' && (
          <OwnIllustrations
            illustrations={own}
            onInsert={insert}
            none={allOwn.length > 0 ? NONE_FOUND : NO_OWN}
          />
        )}
        {tab === 'search' && (
          <>
            <Button
              fullWidth
              variant="contained"
              disabled={!canSearch}
              onClick={() => searchLibrary()}
            >
              {isSearching ? 'Searching...' : 'Search the library'}
            </Button>
            {isSearching && <LinearProgress />}
            <Cards
              illustrations={found ?? []}
              onInsert={insert}
              none={
                found
                  ? NONE_FOUND
                  : ['Search your library for illustrations', 'Enter a topic and click search']
              }
            />
          </>
        )}
      </div>
    </section>
  );
}

interface FilterProps {
  filter: IllustrationFilter;
  /**
   * Takes only what changed; the panel merges it into the latest filter, so a late search text
   * cannot undo a category chosen meanwhile.
   */
  onChange(change: Partial<IllustrationFilter>): void;
  onEnter(search: string): void;
}

function FilterFields({ filter, onChange, onEnter }: FilterProps) {
  const { category, favoritesOnly } = filter;
  // A copy of its own, because a text field driven by a transition would lag behind the keys. The
  // filter supplies only the first value.
  const [search, setSearch] = useState(filter.search);

  /** What is typed shows at once, and the cards follow. */
  function type(typed: string) {
    setSearch(typed);
    // The transition has lower priority, so React can break off drawing the cards when the next
    // key comes.
    startTransition(() => onChange({ search: typed }));
  }

  // Choosing the active chip again leaves it chosen; “All” is the way back. The doubled && raises
  // the specificity of these colours above the chip's own styles. “All” passes no colour and takes
  // the theme variables.
  const chip = (id: string, label: string, color?: string) => (
    <Chip
      key={id}
      size="small"
      label={label}
      aria-pressed={id === category}
      variant={id === category ? 'filled' : 'outlined'}
      sx={
        id === category
          ? {
              '&&': {
                bgcolor: color ?? 'var(--qm-fill)',
                color: color ? '#fff' : 'var(--qm-on-fill)',
              },
            }
          : null
      }
      onClick={() => onChange({ category: id })}
    />
  );
  // The tag is the HTML search element, not the state variable of the same name.
  return (
    <search className={styles.filter}>
      <TextField
        fullWidth
        size="small"
        placeholder="Search illustrations..."
        value={search}
        onChange={({ target }) => type(target.value)}
        onKeyDown={(event) => {
          // During composition, as in typing Japanese, Enter confirms the characters and must not
          // start a search.
          if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
          event.preventDefault();
          // Passes the field's own text, which is never behind.
          onEnter(search);
        }}
        slotProps={{
          htmlInput: { 'aria-label': 'Search illustrations' },
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <SearchIcon fontSize="small" />
              </InputAdornment>
            ),
          },
        }}
      />
      <div>
        {chip('', 'All')}
        {ILLUSTRATION_CATEGORIES.map(({ id, shortLabel, color }) => chip(id, shortLabel, color))}
        <Tooltip title="Show favorites only">
          <IconButton
            size="small"
            aria-pressed={favoritesOnly}
            onClick={() => onChange({ favoritesOnly: !favoritesOnly })}
          >
            {favoritesOnly ? <StarIcon className={styles.gold} /> : <StarBorderIcon />}
          </IconButton>
        </Tooltip>
      </div>
    </search>
  );
}

/**
 * Derived from the card's props, so a new callback there reaches the cards without a change here.
 */
type CardActions = Omit<ComponentProps<typeof IllustrationCard>, 'illustration'>;

interface CardsProps extends CardActions {
  illustrations: Illustration[];
  /** What stands in place of the cards. */
  none: [text: string, advice: string];
}

/**
 * Hands the remaining props to each card untouched. A callback left out here is what hides its
 * button, as with edit and delete on Browse.
 */
function Cards({ illustrations, none, ...actions }: CardsProps) {
  if (illustrations.length > 0)
    return (
      <LongList items={illustrations} rowHeight={CARD_HEIGHT} blockSize={CARDS_AT_ONCE}>
        {(illustration) => (
          <IllustrationCard key={illustration.id} illustration={illustration} {...actions} />
        )}
      </LongList>
    );
  return (
    <p className={styles.none}>
      {none[0]}
      <small>{none[1]}</small>
    </p>
  );
}

/**
 * Adds adding, editing and deleting to the list. The dialog state has three cases: null is closed,
 * an empty object is a new illustration, and an object with an id edits that one.
 */
function OwnIllustrations(props: Pick<CardsProps, 'illustrations' | 'onInsert' | 'none'>) {
  /** What the dialog edits; without an id, a new one. */
  const [edited, setEdited] = useState<{ id?: string } | null>(null);

  async function remove({ id, title }: Illustration) {
    // Nothing happens unless the user agrees. The deletion is passed as a function, so that
    // withUndo can run it.
    if (await askToConfirm(title, 'Delete this illustration?'))
      withUndo('Illustration deleted', () => deleteIllustration(id));
  }

  // An empty object is truthy, so the add button does open the dialog. Only the id is handed on;
  // the dialog looks up the stored record itself.
  return (
    <>
      <Button
        fullWidth
        variant="outlined"
        startIcon={<AddIcon />}
        sx={{ mb: 2, borderStyle: 'dashed' }}
        onClick={() => setEdited({})}
      >
        Add New Illustration
      </Button>
      <Cards
        {...props}
        onToggleFavorite={toggleFavorite}
        onEdit={({ id }) => setEdited({ id })}
        onDelete={remove}
      />
      {edited && <IllustrationDialog id={edited.id} onClose={() => setEdited(null)} />}
    </>
  );
}
