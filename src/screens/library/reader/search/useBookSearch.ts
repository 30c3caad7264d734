import type { ReaderSection, ReaderSectionIndex } from '@core/books/types';
import { startTransition, useCallback, useEffect, useState } from 'react';
import { bibleNames } from '@/shared/search/bibleNames';
import { runGeneratorSliced } from '@/utils/slices';
import { stepHitIndex } from '../hits/hitPlan';
import { searchAsMeant } from './searchAsMeant';
import type { BookSearchResult } from './searchBook';

/** Marking the text anew for every letter would hold up the typing. */
const TYPING_PAUSE_MS = 120;

interface Found {
  /** What was searched for. */
  term: string;
  /** The same in the spelling of the book. */
  meant: string;
  results: BookSearchResult[];
  current: number;
  /** The result to scroll to; a new object for each time that it is asked for. */
  shown: { result?: BookSearchResult };
}

const NOTHING: Found = { term: '', meant: '', results: [], current: 0, shown: {} };

export type BookSearch = ReturnType<typeof useBookSearch>;

export function useBookSearch(
  sections: readonly ReaderSection[],
  showSection: (section: ReaderSectionIndex) => void,
) {
  const [text, setText] = useState('');
  const [found, setFound] = useState(NOTHING);

  useEffect(() => {
    if (!text.trim()) return setFound(NOTHING);
    let isOutdated = false;
    const timer = setTimeout(async () => {
      const names = await bibleNames.find();
      const found = await runGeneratorSliced(searchAsMeant(sections, text, names), {
        isCancelled: () => isOutdated,
      });
      if (!found || isOutdated) return;
      const shown = { result: found.results[0] };
      startTransition(() => setFound({ term: text, ...found, current: 0, shown }));
    }, TYPING_PAUSE_MS);
    return () => {
      isOutdated = true;
      clearTimeout(timer);
    };
  }, [sections, text]);

  /** Goes to a result, and leaves the counter where it is. */
  const show = useCallback(
    (result: BookSearchResult) => {
      setFound((now) => ({ ...now, shown: { result } }));
      showSection(result.sectionIdx);
    },
    [showSection],
  );

  function choose(current: number) {
    const result = found.results[current];
    if (!result) return;
    setFound((now) => ({ ...now, current }));
    show(result);
  }

  const step = (direction: number) =>
    choose(stepHitIndex(found.current, found.results.length, direction));

  return { ...found, text, setText, isSearching: found.term !== text, show, choose, step };
}
