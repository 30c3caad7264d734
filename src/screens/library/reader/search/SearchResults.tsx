import ArrowBackIcon from '@mui/icons-material/ChevronLeft';
import ArrowForwardIcon from '@mui/icons-material/ChevronRight';
import { IconButton } from '@mui/material';
import { memo } from 'react';
import styles from './SearchResults.module.css';
import type { BookSearchResult } from './searchBook';
import type { BookSearch } from './useBookSearch';

interface Props {
  results: BookSearchResult[];
  onPick(result: BookSearchResult): void;
}

export const SearchResults = memo(function SearchResults({ results, onPick }: Props) {
  return results.map((result) => (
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
