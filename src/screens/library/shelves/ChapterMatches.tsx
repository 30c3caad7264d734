/*
 * Searches the text of the library while the user types and lists the chapters found, each with
 * its snippets. A changed search waits for a pause, goes through find, and is stored together with
 * the words that it was made for. Until the answer comes, the earlier matches stay on screen.
 * Without the desktop application or any search text nothing is shown, and missing content or a
 * failed search gives a notice instead of the list.
 */
import type { LibraryChapterMatch, MatchMode } from '@contract/librarySearch';
import { marks } from '@contract/marks';
import { Chip } from '@mui/material';
import { memo, useEffect, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { LIBRARY_SEARCH_CONTENT, searchLibraryWithSnippets } from '@/shared/library/librarySearch';
import { isDesktopApp } from '@/store/platform';
import styles from './ChapterMatches.module.css';

/**
 * Each change of the search clears the timer and starts it again, so quick typing leads to one
 * search.
 */
const PAUSE_MS = 250;
/**
 * A full answer may have been cut off, so 50 matches are shown as "50+" and 49 as "49".
 */
const LIMIT = 50;

/** Chapters that have the words apart do not have the phrase. */
const HEADINGS: Record<MatchMode, string> = {
  phrase: 'CHAPTERS MATCHING',
  near: 'CHAPTERS WITH ALL THE WORDS OF',
  all: 'CHAPTERS WITH ALL THE WORDS OF',
  any: 'CHAPTERS WITH SOME WORDS OF',
};

interface Found {
  /**
   * The words that gave these matches, which may lag behind the search box while a newer search
   * runs.
   */
  search: string;
  matches: LibraryChapterMatch[];
  hasFailed?: boolean;
}

interface Props {
  search: string;
  onOpen(match: LibraryChapterMatch, search: string): void;
}

/** The chapters whose text has the words of the shelves' search. */
export function ChapterMatches({ search, onOpen }: Props) {
  const missing = useContentStatus()(LIBRARY_SEARCH_CONTENT);
  const isWanted = isDesktopApp() && search.trim() !== '';
  const [found, setFound] = useState<Found>();
  // Clears old matches during the render, so that they do not flash up when the next search
  // begins. The test of found keeps this from repeating without end.
  if (!isWanted && found) setFound(undefined);

  useEffect(() => {
    if (!isWanted || missing) return;
    // Clearing the timer cannot recall a search that has already gone out, so a late answer is
    // dropped by this flag and cannot replace a newer one.
    let isLatest = true;
    const timer = setTimeout(() => find(search).then((it) => isLatest && setFound(it)), PAUSE_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [search, isWanted, missing]);

  if (!isWanted) return null;
  if (missing || found?.hasFailed) {
    return (
      <p role="status" className={styles.notice}>
        {missing ?? 'The text of the books could not be searched.'}
      </p>
    );
  }
  return found?.matches.length ? <MatchList found={found} onOpen={onOpen} /> : null;
}

async function find(search: string): Promise<Found> {
  // Set by the error callback of either search and read after both are done, so a failure reaches
  // the component as a value.
  let hasFailed = false;
  const look = (mode: MatchMode | 'auto') =>
    searchLibraryWithSnippets(
      search,
      { mode, limit: LIMIT, snippetsPerChapter: 3 },
      ({ message }) => {
        console.warn('[LibraryModule] FTS search failed:', message);
        hasFailed = true;
      },
    );
  // The first match tells which mode "auto" settled on. If that is "near", a second search with
  // "all" replaces the answer; no match at all needs no second search.
  const strictest = await look('auto');
  // Where the words stand near each other are only the first of the chapters that have all of them.
  const matches = strictest[0]?.matchMode === 'near' ? await look('all') : strictest;
  return { search, matches, hasFailed };
}

/**
 * Typing renders the parent at every key, but this list only when found or onOpen changes, so
 * onOpen has to stay the same function for the memo to help.
 */
const MatchList = memo(({ found, onOpen }: { found: Found } & Pick<Props, 'onOpen'>) => {
  const { matches } = found;
  // Where the first match says what was meant, that is shown and passed on in place of the typed
  // words. The heading strips quotation marks because it adds its own.
  const search = matches[0]?.meant ?? found.search;
  return (
    <section className={styles.matches} {...{ [marks.matches]: '' }}>
      <h2>
        <span>
          {HEADINGS[matches[0]?.matchMode ?? 'phrase']} "{search.replace(/["“”]/g, '')}"
        </span>
        <Chip size="small" label={`${matches.length}${matches.length >= LIMIT ? '+' : ''}`} />
      </h2>
      {matches.map((match) => (
        <MatchRow key={match.chapterId} match={match} onClick={() => onOpen(match, search)} />
      ))}
    </section>
  );
});

/**
 * A chapter without a title is named by its place, counted from one: index 0 gives "Chapter 1".
 * Inside the snippets, "match" is the marked text and no longer the chapter.
 */
function MatchRow({ match, onClick }: { match: LibraryChapterMatch; onClick(): void }) {
  const { chapterTitle, chapterIndex, chapterAuthor, chapterYear, bookTitle, snippets } = match;
  return (
    <button
      type="button"
      className={`qm-card ${styles.row}`}
      aria-label={`Open ${chapterTitle || 'chapter'} in ${bookTitle}`}
      onClick={onClick}
    >
      <strong>{chapterTitle || `Chapter ${chapterIndex + 1}`}</strong>
      <small>
        {bookTitle}
        {chapterAuthor && ` — ${chapterAuthor}`}
        {chapterYear ? ` (${chapterYear})` : ''}
      </small>
      {snippets.map(({ beforeContext, match, afterContext }, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two snippets may read alike, and none moves.
        <span key={i}>
          {beforeContext}
          <mark>{match}</mark>
          {afterContext}
        </span>
      ))}
    </button>
  );
}
