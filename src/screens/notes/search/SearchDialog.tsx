/*
 * Shows a dialog that searches the notes as one types and opens the one chosen. An effect builds
 * an index from the current notes, and the index and the deferred text together give the results,
 * in which arrow keys and mouse move one selected position. An Enter that comes before the first
 * index is kept and carried out by the effect that watches the index.
 */
import { plural } from '@core/text/plural';
import Dialog from '@mui/material/Dialog';
import TextField from '@mui/material/TextField';
import {
  type KeyboardEvent,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
} from 'react';
import { closeThen } from '@/kit/closeThen';
import { useSelected } from '@/utils/observable';
import { runGeneratorSliced } from '@/utils/slices';
import { useNotebook } from '../model/notebook';
import {
  buildSearchIndex,
  type FoundNotes,
  NONE_FOUND,
  type SearchIndex,
  type SearchResult,
  searchNotes,
} from './noteSearch';
import styles from './SearchDialog.module.css';

const AT_THE_TOP = { '& .MuiDialog-container': { alignItems: 'flex-start', pt: '8vh' } };

export default function SearchDialog({ onClose }: { onClose(): void }) {
  const { list, view, open } = useNotebook();
  const notes = useSelected(list.state, (it) => it.notes);
  const [index, setIndex] = useState<SearchIndex>();
  const [typed, setTyped] = useState('');
  const [selected, setSelected] = useState(0);
  /** What Enter was pressed for before the notes had been read. */
  const [asked, setAsked] = useState('');
  // Typing stays quick because the search may lag behind the field, so `results` can belong to an
  // earlier text than `typed`.
  const query = useDeferredValue(typed).trim();
  const found = useMemo(
    () => (index && query ? searchNotes(index, query) : NONE_FOUND),
    [index, query],
  );
  const { results } = found;

  useEffect(() => {
    let isOver = false;
    // Null notes build nothing. When the notes change or the dialog goes, the cleanup cancels the
    // run, so a late index of old notes cannot replace a newer one; until the new one is ready the
    // former index stays in use.
    const building =
      notes && runGeneratorSliced(buildSearchIndex(notes), { isCancelled: () => isOver });
    building?.then((built) => built && setIndex(built));
    return () => {
      isOver = true;
    };
  }, [notes]);

  function choose(result: SearchResult | undefined): void {
    // A selected position without a result, as when nothing matches, leaves the dialog open.
    if (!result) return;
    view.set({ tagFilter: [] });
    closeThen(onClose, () => open(result.note.fullPath, { joinsHistory: false }));
  }

  // Searches again with what the field holds now instead of taking `results`, which may lag.
  // Typing sets the position to 0, so Enter right after a key opens the best match of the full
  // text.
  const openSelected = () => choose(index && searchNotes(index, typed).results[selected]);
  // Reads the latest text although its effect runs only for a new index. If Enter was pressed at
  // "har" and the field now says "harvest", the two differ and nothing opens.
  const openAsked = useEffectEvent(() => {
    if (asked && asked === typed) openSelected();
  });
  useEffect(() => {
    if (index) openAsked();
  }, [index]);

  function onKeyDown(event: KeyboardEvent): void {
    // At least 1, since a remainder by 0 would make the position NaN. With 3 results, ArrowUp at 0
    // gives (0 + 3 - 1) % 3 = 2, the last one.
    const count = results.length || 1;
    if (event.key === 'ArrowDown') setSelected((selected + 1) % count);
    else if (event.key === 'ArrowUp') setSelected((selected + count - 1) % count);
    // The list on view may be a key behind.
    else if (event.key === 'Enter') index ? openSelected() : setAsked(typed);
    else return;
    // Reached only by the three keys handled above; the others have returned and go on to the
    // field.
    event.preventDefault();
  }

  return (
    <Dialog
      open
      fullWidth
      maxWidth="md"
      sx={AT_THE_TOP}
      slotProps={{ paper: { 'aria-label': 'Search notes' } }}
      onClose={onClose}
    >
      <search className={styles.search} data-no-autolink>
        <TextField
          autoFocus
          fullWidth
          placeholder="Search notes..."
          slotProps={{ htmlInput: { 'aria-label': 'Search notes' } }}
          value={typed}
          onKeyDown={onKeyDown}
          onChange={({ target }) => {
            setTyped(target.value);
            setSelected(0);
          }}
        />
        <p role="status">
          {!index && 'Reading the notes…'}
          {index && query && describe(found)}
          {index &&
            !query &&
            `${plural(notes?.length ?? 0, 'note')} indexed · fuzzy match · ↑↓ navigate · Enter open · Esc close`}
        </p>
        {index && query && results.length === 0 && (
          <p className="qm-notice">
            <b>No notes match "{query}"</b> Try a shorter or different query.
          </p>
        )}
        <div className={styles.results}>
          {results.map((result, at) => (
            <button
              key={result.note.fullPath}
              ref={
                at === selected
                  ? (row) => void row?.scrollIntoView?.({ block: 'nearest' })
                  : undefined
              }
              type="button"
              tabIndex={-1}
              aria-current={at === selected}
              onMouseMove={() => setSelected(at)}
              onClick={() => choose(result)}
            >
              <strong>{result.note.title}</strong>
              {result.snippet && `Line ${result.line}: ${result.snippet}`}
            </button>
          ))}
        </div>
      </search>
    </Dialog>
  );
}

/**
 * With 30 listed of 70 it says "The best 30 of 70"; when all are listed, or none, it gives the
 * plain count.
 */
function describe({ results, total }: FoundNotes): string {
  const count = results.length;
  return total > count && count > 0
    ? `The best ${count} of ${total.toLocaleString('en')}`
    : plural(count, 'result');
}
