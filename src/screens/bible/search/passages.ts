import type { PresentationPassage } from '@contract/passage';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { isVersionId } from '@core/bible/versions';
import { splitVersion } from '@core/search/namedVersion';
import { LAST_VERSE, type Passage } from '@core/search/passages';
import { loadPopupVerseText, type PopupVerse } from '@/scripture/popup/verseText';
import { verseExists } from '@/scripture/verseCounts';
import { refHeading } from '@/scripture/verseRef';
import type { Reference } from '../model/reference';
import type { PassageLookupResult } from './history';
import { readTypedQuery } from './typedQuery';

export interface FoundPassage extends PassageLookupResult {
  verses?: PopupVerse[];
}

/** The text of each passage that the query names. A passage that cannot be had says why. */
export async function lookUpPassages(query: string, version: string): Promise<FoundPassage[]> {
  const asked = readTypedQuery(query);
  if (asked.kind !== 'passages') return [];
  return Promise.all(asked.passages.map((passage) => lookUp(passage, version)));
}

/** The first place that the query names and the Bible has. */
export function firstPassage(query = ''): Reference | undefined {
  const asked = readTypedQuery(query);
  const passages = asked.kind === 'passages' ? asked.passages : [];
  const first = passages.find(({ book, chapter, verse }) => verseExists(book, chapter, verse));
  return first && { book: first.book, chapter: first.chapter, verse: first.verse ?? null };
}

/** The version that is named with the passages, or else the one shown. */
export function versionAsked(query: string, shown: string): string {
  const [, named] = splitVersion(query);
  return isVersionId(named) ? named : shown;
}

export interface PassageText {
  reference: string;
  verses: PresentationPassage['verses'];
}

/** All that the query names and the Bible has, verse by verse. */
export async function readPassageTexts(query: string, version: string): Promise<PassageText[]> {
  const found = await lookUpPassages(query, version);
  return found.flatMap(({ reference, verses = [] }) =>
    verses.length > 0
      ? {
          reference: refHeading(reference),
          verses: verses.map(({ verse, text }) => ({ num: verse, text })),
        }
      : [],
  );
}

export async function passagesToPresent(
  query: string,
  shown: string,
): Promise<PresentationPassage | undefined> {
  const translation = versionAsked(query, shown);
  const passages = await readPassageTexts(query, translation);
  if (passages.length === 0) return undefined;
  const reference = passages.map((passage) => passage.reference).join('; ');
  return { reference, translation, verses: passages.flatMap(({ verses }) => verses) };
}

async function lookUp(asked: Passage, version: string): Promise<FoundPassage> {
  const passage = withRealEnd(asked);
  const reference = formatScriptureRef(passage);
  const { book, chapter, verse } = passage;
  if (!verseExists(book, chapter, verse)) return { reference, text: null, error: 'Not found' };
  const { text, verses, reason } = await loadPopupVerseText(passage, version);
  return text
    ? { reference, text, verses }
    : { reference, text: null, error: reason ?? 'Error loading' };
}

/** A range up to the end of its chapter does not say where that is. It may be one verse. */
function withRealEnd(passage: Passage): Passage {
  const { book, chapter, verse = 1, rangeEnd } = passage;
  let last = rangeEnd;
  if (last === LAST_VERSE) while (last > verse && !verseExists(book, chapter, last)) last -= 1;
  return { ...passage, rangeEnd: last === verse ? undefined : last };
}
