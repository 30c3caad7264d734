/*
 * Draws the results of a search in the book, as a long list to pick from and as a stepper through
 * the matches. Neither part keeps state: the list hands the picked result to `onPick`, and the
 * stepper asks the search it was given to move by -1 or 1.
 */
import { marks } from '@contract/marks';
import ArrowBackIcon from '@mui/icons-material/ChevronLeft';
import ArrowForwardIcon from '@mui/icons-material/ChevronRight';
import { IconButton } from '@mui/material';
import { memo } from 'react';
import { LongList } from '@/kit/LongList';
import styles from './SearchResults.module.css';
import type { BookSearchResult } from './searchBook';
import type { BookSearch } from './useBookSearch';

/** In pixels, with its title and three lines. */
const ROW_HEIGHT = 80;

interface Props {
  results: BookSearchResult[];
  onPick(result: BookSearchResult): void;
}

/**
 * The memo helps only while `results` and `onPick` stay the same objects, so a caller should not
 * make a new `onPick` for each render.
 */
export const SearchResults = memo(function SearchResults({ results, onPick }: Props) {
  return (
    <LongList items={results} rowHeight={ROW_HEIGHT}>
      {(result) => (
        <button
          type="button"
          key={`${result.sectionIdx}-${result.occurrence}`}
          className={styles.result}
          onClick={() => onPick(result)}
        >
          <strong>{result.title}</strong>
          {result.snippet}
        </button>
      )}
    </LongList>
  );
});

/**
 * `current` counts from 0, so 3 with four results reads "4 of 4". Leaving early without results
 * avoids "1 of 0".
 */
export function MatchStepper({ search: { results, current, step } }: { search: BookSearch }) {
  if (results.length === 0) return null;
  // The buttons hold only an icon, so their name must come from these attributes.
  const named = (name: string) => ({ title: name, 'aria-label': name });
  return (
    <span className={styles.stepper} {...{ [marks.passageSteps]: '' }}>
      <IconButton {...named('Previous match')} onClick={() => step(-1)}>
        <ArrowBackIcon fontSize="small" />
      </IconButton>
      {`${(current + 1).toLocaleString()} of ${results.length.toLocaleString()}`}
      <IconButton {...named('Next match')} onClick={() => step(1)}>
        <ArrowForwardIcon fontSize="small" />
      </IconButton>
    </span>
  );
}
