import type { BibleSearchResult } from '@contract/bibleSearch';
import { OMITTED_VERSE } from '@core/bible/text';
import { verseToLearn } from '@core/bible/verseMarkup';
import { readPassages } from '@core/search/passages';
import { findMissingPassage } from '@/scripture/missingPassage';
import { countVerses } from '@/scripture/verseCounts';
import { bibleSearchEngine } from '@/shared/search/bibleSearchEngine';

const MOST_VERSES = 40;

interface FoundText {
  text: string;
  /** For the field of the reference. */
  reference: string;
  /** Where the words stand. The field says something else when what was typed names no place. */
  place: string;
}

/** Waits for the search's index, which a start makes in idle time. */
export async function lookUpVerses(typed: string, version: string): Promise<FoundText | undefined> {
  const query = typed.trim();
  if (!query) return undefined;
  await bibleSearchEngine.initialize();
  const options = { translation: version.toLowerCase(), limit: MOST_VERSES };
  return textOfHits(typed, bibleSearchEngine.smartSearch(query, options));
}

export function textOfHits(typed: string, hits: BibleSearchResult[]): FoundText | undefined {
  const named = hits.filter(({ matchType }) => matchType === 'reference');
  // No other verse takes the place of one that doesn't exist.
  const isPlace = readPassages(typed) !== null || findMissingPassage(typed) !== null;
  const taken = named.length > 0 || isPlace ? named : hits.slice(0, 1);
  const [first, last] = [taken[0], taken.at(-1)];
  if (!first || !last) return undefined;
  // In a passage, a note that this version lacks a verse is nothing to learn.
  const present = taken.filter(({ text }) => !text.startsWith(OMITTED_VERSE));
  const learned = present.length > 0 ? present : taken;
  const texts = learned.map(({ reference, text }) => verseToLearn(reference, text));
  const end = last.chapter === first.chapter ? last.verse : `${last.chapter}:${last.verse}`;
  const reference = isOnePassage(named) ? `${first.reference}-${end}` : typed;
  const place = taken.length > 1 ? reference : first.reference;
  return { text: texts.join(' ').trim(), reference, place };
}

/** Verses of several places, or with gaps between them, have no reference of this form. */
function isOnePassage(verses: BibleSearchResult[]): boolean {
  return verses.length > 1 && verses.slice(1).every((verse, at) => follows(verse, verses[at]));
}

function follows(verse: BibleSearchResult, before?: BibleSearchResult): boolean {
  if (before?.book !== verse.book) return false;
  const next = before.verse + 1;
  if (before.chapter === verse.chapter) return verse.verse === next;
  const isNextChapter = verse.chapter === before.chapter + 1 && verse.verse === 1;
  return isNextChapter && next > countVerses(before.book, before.chapter);
}
