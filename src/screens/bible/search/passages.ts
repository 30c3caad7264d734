import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { LAST_VERSE, type Passage } from '@core/search/passages';
import { loadPopupVerseText } from '@/scripture/popup/verseText';
import { verseExists } from '@/scripture/verseCounts';
import type { PassageLookupResult } from './history';
import { readTypedQuery } from './typedQuery';

/** The text of each passage that the query names. A passage that cannot be had says why. */
export async function lookUpPassages(
  query: string,
  version: string,
): Promise<PassageLookupResult[]> {
  const asked = readTypedQuery(query);
  if (asked.kind !== 'passages') return [];
  return Promise.all(asked.passages.map((passage) => lookUp(passage, version)));
}

async function lookUp(asked: Passage, version: string): Promise<PassageLookupResult> {
  const passage = withRealEnd(asked);
  const reference = formatScriptureRef(passage);
  const { book, chapter, verse } = passage;
  if (!verseExists(book, chapter, verse)) return { reference, text: null, error: 'Not found' };
  const { text, reason } = await loadPopupVerseText(passage, version);
  return text ? { reference, text } : { reference, text: null, error: reason ?? 'Error loading' };
}

/** A range up to the end of its chapter does not say where that is. */
function withRealEnd(passage: Passage): Passage {
  const { book, chapter, verse = 1, rangeEnd } = passage;
  if (rangeEnd !== LAST_VERSE) return passage;
  let last = rangeEnd;
  while (last > verse && !verseExists(book, chapter, last)) last -= 1;
  return { ...passage, rangeEnd: last };
}
