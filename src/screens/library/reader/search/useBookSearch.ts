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
  shown?: BookSearchResult;
  /** How often a result was asked for, and scrolled to. More of the book may come without that. */
  asked: number;
}

const NOTHING: Found = { term: '', meant: '', results: [], current: 0, asked: 0 };

/** The match that is shown stays so when the same words are sought in more of the book. */
function foundNext(last: Found, next: Pick<Found, 'term' | 'meant' | 'results'>): Found {
  const { results } = next;
  const placeOf = (match?: BookSearchResult) =>
    next.term === last.term ? results.findIndex((it) => match && isSameMatch(it, match)) : -1;
  const shown = results[placeOf(last.shown)];
  if (!shown) return { ...next, current: 0, shown: results[0], asked: last.asked + 1 };
  const current = Math.max(0, placeOf(last.results[last.current]));
  return { ...next, current, shown, asked: last.asked };
}

/** In the whole book it may stand in a section of another number. */
const isSameMatch = (one: BookSearchResult, other: BookSearchResult) =>
  one.snippet === other.snippet &&
  one.title === other.title &&
  one.occurrenceInParagraph === other.occurrenceInParagraph;

export type BookSearch = ReturnType<typeof useBookSearch>;

export function useBookSearch(
  sections: readonly ReaderSection[],
  showSection: (section: ReaderSectionIndex) => void,
) {
  const [text, setText] = useState('');
  const [found, setFound] = useState(NOTHING);

  useEffect(() => {
    if (!text.trim()) return setFound(({ asked }) => ({ ...NOTHING, asked }));
    let isOutdated = false;
    const timer = setTimeout(async () => {
      const names = await bibleNames.find();
      const next = await runGeneratorSliced(searchAsMeant(sections, text, names), {
        isCancelled: () => isOutdated,
      });
      if (!next || isOutdated) return;
      startTransition(() => setFound((last) => foundNext(last, { term: text, ...next })));
    }, TYPING_PAUSE_MS);
    return () => {
      isOutdated = true;
      clearTimeout(timer);
    };
  }, [sections, text]);

  /** Goes to a result, and leaves the counter where it is. */
  const show = useCallback(
    (result: BookSearchResult) => {
      setFound((now) => ({ ...now, shown: result, asked: now.asked + 1 }));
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
