import ArrowBackIcon from '@mui/icons-material/ChevronLeft';
import ArrowForwardIcon from '@mui/icons-material/ChevronRight';
import { IconButton } from '@mui/material';
import { memo, useEffect, useState } from 'react';
import styles from './SearchResults.module.css';
import type { BookSearchResult } from './searchBook';
import type { BookSearch } from './useBookSearch';

/** Hundreds of rows in one go would hold up the typing. */
const ROWS_AT_A_TIME = 50;
const PAUSE_MS = 50;

interface Props {
  results: BookSearchResult[];
  onPick(result: BookSearchResult): void;
}

export const SearchResults = memo(function SearchResults({ results, onPick }: Props) {
  const [count, setCount] = useState(ROWS_AT_A_TIME);
  useEffect(() => {
    if (count >= results.length) return;
    const timer = setTimeout(() => setCount(count + ROWS_AT_A_TIME), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [count, results]);

  return results.slice(0, count).map((result) => (
    <button
      type="button"
      key={`${result.sectionIdx}-${result.occurrence}`}
      className={styles.result}
      onClick={() => onPick(result)}
    >
      <strong>{result.title}</strong>
      {result.snippet}
    </button>
  ));
});

export function MatchStepper({ search: { results, current, step } }: { search: BookSearch }) {
  if (results.length === 0) return null;
  const named = (name: string) => ({ title: name, 'aria-label': name });
  return (
    <span className={styles.stepper}>
      <IconButton {...named('Previous match')} onClick={() => step(-1)}>
        <ArrowBackIcon fontSize="small" />
      </IconButton>
      {`${current + 1} of ${results.length}`}
      <IconButton {...named('Next match')} onClick={() => step(1)}>
        <ArrowForwardIcon fontSize="small" />
      </IconButton>
    </span>
  );
}
