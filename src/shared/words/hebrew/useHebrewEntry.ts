import type { HebrewLexiconEntry } from '@contract/lexicons';
import { useEffect, useState } from 'react';
import { logFailure } from '@/utils/errorReports';
import { loadHebrewEntry } from '../../lexicon/hebrewLexicon';

const RETRY_MS = 3000;

/** Undefined while it loads, and null for a word that has none. A failed load is tried again. */
export function useHebrewEntry(strongs: string): HebrewLexiconEntry | null | undefined {
  const [entry, setEntry] = useState<HebrewLexiconEntry | null>();

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isCurrent = true;
    function load() {
      loadHebrewEntry(strongs).then(
        (found) => isCurrent && setEntry(found),
        (error) => {
          logFailure('load the Hebrew word', error);
          if (isCurrent) timer = setTimeout(load, RETRY_MS);
        },
      );
    }
    load();
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [strongs]);

  return entry;
}
