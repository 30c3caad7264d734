/*
 * Draws the question field with its button, the list of recent queries and a line of advice. It
 * keeps no state: text, busy flag and recent queries come from the search object, and the caller
 * decides whether the list is open. Typing goes back through setText, while Enter, the button and
 * a recent query all end in onSearch.
 */
import ResearchIcon from '@mui/icons-material/AutoAwesome';
import PassagesIcon from '@mui/icons-material/FormatQuote';
import { Button, InputAdornment, TextField } from '@mui/material';
import { ClearFieldButton } from '@/kit/ClearFieldButton';
import styles from '../LibrarySearchScreen.module.css';
import type { LibrarySearch } from './useLibrarySearch';

/** A written answer with its sources, or the passages alone. */
export type DisplayMode = 'ai' | 'passages';

/**
 * Keyed by DisplayMode, so a new mode needs an entry here before the lookup in SearchBox
 * type-checks.
 */
const MODES = {
  ai: {
    icon: <ResearchIcon />,
    placeholder: 'Ask a theological question... (e.g., "Why was Jesus crucified?")',
    button: 'Research',
    hint: 'Finds the passages of your library that answer a question',
  },
  passages: {
    icon: <PassagesIcon />,
    placeholder: 'Search for passages... (e.g., "baptism regeneration")',
    button: 'Search',
    hint: 'Direct passage search — browse matching excerpts across all documents',
  },
};

interface Props {
  search: LibrarySearch;
  mode: DisplayMode;
  showsRecent: boolean;
  onShowRecent(isShown: boolean): void;
  onSearch(query: string): void;
}

export function SearchBox({ search, mode, showsRecent, onShowRecent, onSearch }: Props) {
  const { text, setText, clear, isSearching, recent } = search;
  const { icon, placeholder, button, hint } = MODES[mode];
  return (
    <>
      <search className={styles.search}>
        <TextField
          fullWidth
          placeholder={placeholder}
          value={text}
          onChange={({ target }) => setText(target.value)}
          onFocus={() => onShowRecent(true)}
          onKeyDown={(event) => {
            // Escape closes the list and leaves the text alone; the next line then returns, as the
            // key is not Enter.
            if (event.key === 'Escape') onShowRecent(false);
            // While an input method is composing, Enter confirms the characters; without this
            // check it would send a half-written word.
            if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
            event.preventDefault();
            // Unlike the button, Enter also arrives here with blank text or during a running
            // search, so onSearch has to cope with both.
            onSearch(text);
          }}
          slotProps={{
            htmlInput: { 'aria-label': 'Question for the library', enterKeyHint: 'search' },
            input: {
              startAdornment: <InputAdornment position="start">{icon}</InputAdornment>,
              endAdornment: (
                <InputAdornment position="end">
                  {text && <ClearFieldButton onClear={clear} />}
                  <Button
                    variant="contained"
                    disabled={isSearching || !text.trim()}
                    onClick={() => onSearch(text)}
                  >
                    {isSearching ? 'Searching...' : button}
                  </Button>
                </InputAdornment>
              ),
            },
          }}
        />
        {showsRecent && recent.length > 0 && (
          <section className={styles.recent} aria-label="Recent Searches">
            <h3>Recent Searches</h3>
            {recent.map((query) => (
              <button key={query} type="button" onClick={() => onSearch(query)}>
                {query}
              </button>
            ))}
          </section>
        )}
      </search>
      <p className={styles.hint}>{hint}</p>
    </>
  );
}
