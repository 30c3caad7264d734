import { popupLabel } from '@/scripture/popup/popupState';
import { loadPopupVerseText } from '@/scripture/popup/verseText';
import { verseExists } from '@/scripture/verseCounts';
import type { VerseRef } from '@/scripture/verseRef';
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

async function lookUp(passage: VerseRef, version: string): Promise<PassageLookupResult> {
  const reference = popupLabel(passage);
  const { book, chapter, verse } = passage;
  if (!verseExists(book, chapter, verse)) return { reference, text: null, error: 'Not found' };
  const { text, reason } = await loadPopupVerseText(passage, version);
  return text ? { reference, text } : { reference, text: null, error: reason ?? 'Error loading' };
}
