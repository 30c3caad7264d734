/*
 * Calls suggest once a text has stood unchanged for 200 ms, and tells the caller whether an answer
 * is still to come. Each answer is stored with its text; isBusy comes from comparing that with the
 * current text, so groups found for another text are not returned.
 */
import type { MorphCorpusId } from '@contract/morphology';
import { useEffect, useState } from 'react';
import { failedTo } from '@/utils/errorReports';
import type { SuggestionGroup, suggestWords } from './suggestWords';

const PAUSE_MS = 200;

interface Suggestions {
  groups: SuggestionGroup[];
  isBusy: boolean;
}

const NONE: Suggestions = { groups: [], isBusy: false };
const BUSY: Suggestions = { groups: [], isBusy: true };

/** Looks for what was meant once the typing pauses. Without a text there is nothing to look for. */
export function useSuggestions(
  text: string | null,
  lang: MorphCorpusId | undefined,
  suggest: typeof suggestWords,
): Suggestions {
  const [found, setFound] = useState<{ text: string; groups: SuggestionGroup[] }>();

  useEffect(() => {
    if (!text || !lang) return;
    let isCurrent = true;
    const keep = (groups: SuggestionGroup[]) => isCurrent && setFound({ text, groups });
    const timer = setTimeout(
      () => suggest(text, lang).catch(failedTo('suggest words', [])).then(keep),
      PAUSE_MS,
    );
    return () => {
      // Clearing the timer cannot stop a lookup that has begun; this makes keep drop its late
      // answer.
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, lang, suggest]);

  if (!text || !lang) return NONE;
  return found?.text === text ? { groups: found.groups, isBusy: false } : BUSY;
}
