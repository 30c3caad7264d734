import type { ChapterRef } from '@core/bible/chapters';
import { useState } from 'react';
import { type PassageLookupResult, recordLookup, type VerseSearchHistoryEntry } from './history';
import { lookUpPassages } from './passages';
import { readTypedQuery } from './typedQuery';

/** What stands in place of the chapter. Each search is a new object, also for the same text. */
export interface SearchPanel {
  kind: 'passages' | 'words';
  /** As it was typed. */
  query: string;
  /** What an earlier search for it has found. */
  saved?: PassageLookupResult[];
}

export interface BibleSearch {
  panel?: SearchPanel;
  /** True when the text led to a place in the Bible and can be forgotten. */
  submit(typed: string): boolean;
  reopen(entry: VerseSearchHistoryEntry): void;
  close(): void;
}

interface Screen {
  version: string;
  /** What the screen was last asked to show: it then shows that, and no longer what was found. */
  request: unknown;
  /** Has the chapter come back as it is left. */
  keepTopVerse(): void;
  showPassage(passage: ChapterRef, verse: number | null): void;
}

export function useBibleSearch(screen: Screen): BibleSearch {
  const { version, request, keepTopVerse, showPassage } = screen;
  const [panel, setPanel] = useState<SearchPanel>();
  const [lastRequest, setLastRequest] = useState(request);
  if (request !== lastRequest) {
    setLastRequest(request);
    setPanel(undefined);
  }

  function open(next: SearchPanel): void {
    if (!panel) keepTopVerse();
    setPanel(next);
  }

  return {
    panel,
    submit(typed) {
      const query = typed.trim();
      const asked = readTypedQuery(query);
      if (asked.kind === 'chapter') {
        setPanel(undefined);
        showPassage(asked.passage, asked.verse);
        return true;
      }
      open({ kind: asked.kind, query });
      if (asked.kind === 'passages')
        lookUpPassages(query, version).then((results) => recordLookup(query, results));
      return false;
    },
    reopen: ({ query, results }) => open({ kind: 'passages', query, saved: results }),
    close: () => setPanel(undefined),
  };
}
