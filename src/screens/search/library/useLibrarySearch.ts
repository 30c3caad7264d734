import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { AISearch } from '@/shared/search/backend/aiSearch';
import type {
  LibrarySearchOptions,
  OfflineResult,
  OnlineResult,
} from '@/shared/search/backend/results';

/** The service looks through as many for fewer. */
const MOST_SOURCES = 60;
const MOST_RECENT = 20;
const HEADER_DELAY_MS = 300;

export type Filters = Required<Pick<LibrarySearchOptions, 'category' | 'author'>>;

/**
 * The question in the box and what the latest search found. A new request is searched for at once, and
 * the question from before a restart when the user sees its tab again.
 */
export function useLibrarySearch(
  filters: Filters,
  request: ScreenProps<'SEARCH'>['navigationData'],
  before: string,
) {
  const asked = String(request?.query ?? '');
  const [text, setText] = useState(asked || before);
  /** What the results answer. */
  const [searched, setSearched] = useState(asked || before);
  const [result, setResult] = useState<OnlineResult | OfflineResult | null>(null);
  /** Written while the passages were read already. */
  const [lateAnswer, setLateAnswer] = useState<OnlineResult | null>(null);
  const [isWriting, setIsWriting] = useState(false);
  const [error, setError] = useState('');
  const [isSearching, setIsSearching] = useState(false);
  /** The newest first. */
  const [recent, setRecent] = useState<string[]>([]);
  const latest = useRef<AbortController>(undefined);

  async function search(query: string): Promise<void> {
    if (!query.trim()) return;
    latest.current?.abort();
    latest.current = new AbortController();
    const { signal } = latest.current;
    setText(query);
    setSearched(query);
    setIsSearching(true);
    setIsWriting(false);
    setError('');
    let hasPassages = false;
    function show(found: OnlineResult | OfflineResult): void {
      setIsSearching(false);
      // A new object also for a question asked before: it is shown anew.
      setResult({ ...found });
      setLateAnswer(null);
      setRecent((all) => [query, ...all.filter((one) => one !== query)].slice(0, MOST_RECENT));
    }
    function onPassages(found: OnlineResult): void {
      if (signal.aborted) return;
      hasPassages = true;
      setIsWriting(true);
      show(found);
    }
    const options = { maxSources: MOST_SOURCES, ...filters, signal, onPassages };
    const found = await AISearch.search(query, options);
    if (signal.aborted) return;
    setIsWriting(false);
    if (hasPassages) {
      if (found.error === undefined && !found.offline) setLateAnswer(found);
      return;
    }
    setIsSearching(false);
    if (found.error !== undefined) {
      console.error('[AISearch]', found.error);
      setError(found.error || 'Search failed.');
      return;
    }
    show(found);
  }

  useEffect(() => () => latest.current?.abort(), []);

  const searchAsked = useEffectEvent(() => void search(asked));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same words may be asked for again.
  useEffect(() => {
    if (!asked.trim()) return;
    setText(asked);
    const timer = setTimeout(searchAsked, HEADER_DELAY_MS);
    return () => clearTimeout(timer);
  }, [request]);

  const isVisible = useTabVisible();
  const searchAgain = useEffectEvent(() => {
    if (!asked && searched && !latest.current) search(searched);
  });
  useEffect(() => {
    if (isVisible) searchAgain();
  }, [isVisible]);

  return {
    text,
    setText,
    searched,
    result,
    lateAnswer,
    error,
    isSearching,
    isWriting,
    recent,
    search,
    dismissError: () => setError(''),
    clear() {
      setText('');
      setSearched('');
      setResult(null);
      setIsWriting(false);
    },
  };
}

export type LibrarySearch = ReturnType<typeof useLibrarySearch>;
