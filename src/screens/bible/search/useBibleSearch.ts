import type { ChapterRef } from '@core/bible/chapters';
import { useState } from 'react';
import { type PassageLookupResult, recordLookup, type VerseSearchHistoryEntry } from './history';
import { lookUpPassages, versionAsked } from './passages';
import { readTypedQuery } from './typedQuery';

/** What was searched for. Each search is a new object, also for the same text. */
export interface SearchPanel {
  kind: 'passages' | 'words';
  /** As it was typed. */
  query: string;
  /** What an earlier search for it has found. */
  saved?: PassageLookupResult[];
}

export interface BibleSearch {
  /** Stands in place of the chapter. */
  panel?: SearchPanel;
  /** What the user has left for one of its verses, and may come back to. */
  left?: SearchPanel;
  /** True when the text led to a place in the Bible and can be forgotten. */
  submit(typed: string): boolean;
  reopen(entry: VerseSearchHistoryEntry): void;
  /** Shows the chapter, and keeps what was found. */
  leave(): void;
  back(): void;
  close(): void;
}

interface Screen {
  version: string;
  /** What the screen was last asked to show: it then shows that, and no longer what was found. */
  request: unknown;
  /** Has the chapter come back as it is left. */
  keepTopVerse(): void;
  returnToTopVerse(): void;
  showPassage(passage: ChapterRef, verse: number | null): void;
}

export function useBibleSearch(screen: Screen): BibleSearch {
  const { version, request, keepTopVerse, returnToTopVerse, showPassage } = screen;
  const [results, setResults] = useState<SearchPanel>();
  const [isLeft, setLeft] = useState(false);
  const [lastRequest, setLastRequest] = useState(request);
  if (request !== lastRequest) {
    setLastRequest(request);
    setResults(undefined);
  }

  function open(next: SearchPanel | undefined): void {
    if (!results || isLeft) keepTopVerse();
    setResults(next);
    setLeft(false);
  }

  return {
    panel: isLeft ? undefined : results,
    left: isLeft ? results : undefined,
    submit(typed) {
      const query = typed.trim();
      const asked = readTypedQuery(query);
      if (asked.kind === 'chapter') {
        setResults(undefined);
        showPassage(asked.passage, asked.verse);
        return true;
      }
      open({ kind: asked.kind, query });
      if (asked.kind === 'passages')
        lookUpPassages(query, versionAsked(query, version)).then((results) =>
          recordLookup(query, results),
        );
      return false;
    },
    reopen: ({ query, results }) => open({ kind: 'passages', query, saved: results }),
    leave: () => setLeft(true),
    back: () => open(results),
    close() {
      setResults(undefined);
      if (results && !isLeft) returnToTopVerse();
    },
  };
}
