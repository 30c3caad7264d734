import ResearchIcon from '@mui/icons-material/AutoAwesome';
import ClearIcon from '@mui/icons-material/Close';
import PassagesIcon from '@mui/icons-material/FormatQuote';
import { Button, Chip, IconButton, InputAdornment, TextField } from '@mui/material';
import styles from '../LibrarySearchScreen.module.css';
import type { LibrarySearch } from './useLibrarySearch';

/** A written answer with its sources, or the passages alone. */
export type DisplayMode = 'ai' | 'passages';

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

/** A narrow window does not hold it in one line. */
const wrapping = { height: 'auto', '& .MuiChip-label': { py: 0.25, whiteSpace: 'normal' } };

interface Props {
  search: LibrarySearch;
  mode: DisplayMode;
  showsRecent: boolean;
  onFocus(): void;
  onSearch(query: string): void;
}

export function SearchBox({ search, mode, showsRecent, onFocus, onSearch }: Props) {
  const { text, setText, clear, isSearching, recent } = search;
  const { icon, placeholder, button, hint } = MODES[mode];
  return (
    <search className={styles.search}>
      <TextField
        fullWidth
        placeholder={placeholder}
        value={text}
        onChange={({ target }) => setText(target.value)}
        onFocus={onFocus}
        onKeyDown={({ key, nativeEvent }) => {
          if (key === 'Enter' && !nativeEvent.isComposing) onSearch(text);
        }}
        slotProps={{
          htmlInput: { 'aria-label': 'Question for the library', enterKeyHint: 'search' },
          input: {
            startAdornment: <InputAdornment position="start">{icon}</InputAdornment>,
            endAdornment: (
              <InputAdornment position="end">
                {text && (
                  <IconButton size="small" aria-label="Clear" onClick={clear}>
                    <ClearIcon />
                  </IconButton>
                )}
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
      <Chip size="small" variant="outlined" label={hint} sx={wrapping} />
    </search>
  );
}
