import type { PresentationPassage } from '@contract/passage';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { LAST_VERSE, type Passage } from '@core/search/passages';
import { loadPopupVerseText } from '@/scripture/popup/verseText';
import { verseExists } from '@/scripture/verseCounts';
import { refHeading } from '@/scripture/verseRef';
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

/** All that the query names and the Bible has, for the presentation window. */
export async function passagesToPresent(
  query: string,
  translation: string,
): Promise<PresentationPassage | undefined> {
  const asked = readTypedQuery(query);
  if (asked.kind !== 'passages') return undefined;
  const passages = asked.passages
    .filter(({ book, chapter, verse }) => verseExists(book, chapter, verse))
    .map(withRealEnd);
  const found = await Promise.all(passages.map((it) => loadPopupVerseText(it, translation)));
  const verses = found.flatMap((it) => it.verses.map(({ verse, text }) => ({ num: verse, text })));
  const reference = passages
    .filter((_, at) => found[at]?.text)
    .map((it) => refHeading(formatScriptureRef(it)))
    .join('; ');
  return verses.length > 0 ? { reference, translation, verses } : undefined;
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
