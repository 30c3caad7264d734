/*
 * Lets the user search the verse references of the corpus and pick one. The search text belongs to
 * the parent, which gets each keystroke and passes the new text back in. An empty search lists the
 * references in the order of the Bible, and any other lists them as ranked.
 */
import { marks } from '@contract/marks';
import { apocryphaNote } from '@core/debates/tagPlaces';
import { findTyped } from '@core/search/findTyped';
import { fuzzyRanker } from '@core/text/fuzzy/fuzzyRanker';
import { plural } from '@core/text/plural';
import SearchIcon from '@mui/icons-material/Search';
import { InputAdornment, TextField } from '@mui/material';
import { useMemo } from 'react';
import { debateTags } from '@/shared/debates/verifier';
import { tagsOnVerse } from '../../corpus';
import { canonicalVerseOrder } from '../verse';
import styles from './Sidebar.module.css';

/**
 * Limits the buttons drawn, not the search: of 350 references found, 200 are shown and the last
 * line speaks of 150 more.
 */
const MOST_SHOWN = 200;

interface Props {
  search: string;
  onSearch(search: string): void;
  onPick(ref: string): void;
}

export function VerseBrowser({ search, onSearch, onPick }: Props) {
  const tags = debateTags();
  const { meta } = tags;
  const found = useMemo(() => findVerses(canonicalVerseOrder(tags), search), [tags, search]);
  // Negative when fewer are found than the limit, hence the test for more than 0 below.
  const left = found.length - MOST_SHOWN;
  return (
    <>
      <TextField
        type="search"
        size="small"
        fullWidth
        value={search}
        onChange={({ target }) => onSearch(target.value)}
        placeholder="Search verses (e.g. Acts 2:38)..."
        slotProps={{
          htmlInput: { 'aria-label': 'Search verses' },
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <SearchIcon fontSize="small" />
              </InputAdornment>
            ),
          },
        }}
      />
      <div className={styles.scroller} {...{ [marks.matches]: '' }}>
        {found.slice(0, MOST_SHOWN).map((ref) => {
          const note = apocryphaNote(ref, meta);
          return (
            <button key={ref} type="button" className={styles.verse} onClick={() => onPick(ref)}>
              <b>{ref}</b>
              <small>
                {plural(tagsOnVerse(tags, ref).length, 'tag')}
                {note && ` · ${note}`}
              </small>
            </button>
          );
        })}
        {left > 0 && (
          <p>
            <i>...and {left} more. Refine search.</i>
          </p>
        )}
        {found.length === 0 && <p>No verses match.</p>}
      </div>
    </>
  );
}

function findVerses(refs: readonly string[], search: string): readonly string[] {
  if (!search) return refs;
  // Found from the trimmed text and used twice: to lift these references in the ranking, where
  // they get a boost of 1 and the others 0, and as the fallback at the end.
  const typed = new Set(findTyped(refs, search.trim(), (ref) => ref));
  const ranked = fuzzyRanker.rankItems(refs, search, [(ref) => ref], {
    minCoverage: 0.6,
    // Single figures don't count as words, and "john 3" would begin with John 1.
    boost: (ref) => Number(typed.has(ref)),
  });
  // When the ranking finds nothing, the references found as typed are still offered, in the order
  // of findTyped. If there are none of those either, the result is empty and the browser says that
  // no verses match.
  return ranked.length > 0 ? ranked : [...typed];
}
