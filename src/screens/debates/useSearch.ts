import { useEffect, useState } from 'react';

const TYPING_PAUSE_MS = 250;

interface Found<Result> {
  text: string;
  results: readonly Result[];
}

const NOTHING: readonly never[] = [];

/**
 * Searches for the text whenever the typing pauses, and at once when asked. An answer counts only
 * while its text is still the newest. `search` must be the same function from one drawing to the next.
 */
export function useSearch<Result>(
  text: string,
  search: (text: string, signal: AbortSignal) => Promise<readonly Result[]>,
) {
  const [found, setFound] = useState<Found<Result>>();
  const [asked, setAsked] = useState<{ text: string }>();

  useEffect(() => {
    if (!text.trim()) return;
    const request = new AbortController();
    const timer = setTimeout(
      async () => {
        const results = await search(text, request.signal);
        if (!request.signal.aborted) setFound({ text, results });
      },
      asked?.text === text ? 0 : TYPING_PAUSE_MS,
    );
    return () => {
      clearTimeout(timer);
      request.abort();
    };
  }, [text, search, asked]);

  const isBlank = !text.trim();
  return {
    /** Those of an earlier text stay until the new ones are there. */
    results: isBlank ? NOTHING : (found?.results ?? NOTHING),
    /** The text that the results belong to. */
    foundFor: found?.text ?? '',
    foundNothing: !isBlank && found?.text === text && found.results.length === 0,
    searchNow: () => setAsked({ text }),
  };
}
