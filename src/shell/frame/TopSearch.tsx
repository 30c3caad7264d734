import SearchIcon from '@mui/icons-material/Search';
import styles from './TopSearch.module.css';

/** Hands its text to the Search screen, and keeps it for the next search. */
export function TopSearch({ onLibrarySearch }: { onLibrarySearch: (text: string) => void }) {
  return (
    <search className={styles.search}>
      <label>
        <SearchIcon fontSize="small" />
        <input
          aria-label="Search, or a command"
          data-testid="top-search"
          placeholder="Search library, scripture, topics..."
          enterKeyHint="search"
          onKeyDown={({ key, nativeEvent, currentTarget }) => {
            if (key === 'Enter' && !nativeEvent.isComposing) onLibrarySearch(currentTarget.value);
          }}
        />
      </label>
    </search>
  );
}
