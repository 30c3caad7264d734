/*
 * Finds the Greek and Hebrew words that a query is about, and gathers for each its verses and
 * domains. Strong's numbers and words typed in Greek or Hebrew are looked up directly, while other
 * text is matched by meaning. Both ways end in the same detail lookup, so callers get one shape
 * and tell the two apart by the score. Passages get an empty list, but tables that fail to load
 * are an error.
 */
import { isOnlyWriter } from '@core/search/correctWords';
import { hasGreekOrHebrew } from '@core/search/lemmas';
import { strongsKey } from '@core/text/wordLanguage';
import { findNumbersOfForm } from '@/shared/search/bible/lemmaSearch';
import { bibleNames } from '@/shared/search/bibleNames';
import {
  findWordsMeant,
  type OriginalWordDetail,
  type OriginalWordMatch,
  originalWordDetails,
  originalWordsReady,
} from '@/shared/words/originals/originalWords';
import { isPhoneApp } from '@/store/platform';
import { classifyQuery } from './query';

export interface WordHit
  extends OriginalWordMatch,
    Pick<OriginalWordDetail, 'verses' | 'domains'> {}

const MOST_WORDS = 12;

/** The Greek and Hebrew words behind a query, with the verses and domains of their whole sense. */
export async function findOriginalWords(query: string): Promise<WordHit[]> {
  const asked = classifyQuery(query);
  if (asked.kind === 'passages' || isPhoneApp()) return [];
  if (isOnlyWriter(query, bibleNames.loaded())) return [];
  if (!(await originalWordsReady()))
    throw new Error('the Greek and Hebrew word tables could not be loaded');

  if (asked.kind === 'strongs' || hasGreekOrHebrew(query)) {
    // Each piece between spaces is looked up by itself and may give several numbers; the limit
    // applies to all of them together.
    const numbers = await Promise.all(query.trim().split(/\s+/).map(findNumbersOfForm));
    const details = await originalWordDetails(numbers.flat().slice(0, MOST_WORDS).map(strongsKey));
    // A score of 0 marks words that were not matched by meaning. When all the words have it,
    // `rankScripture` drops results that rest on a corrected spelling.
    return [...details].map(([strongs, detail]) => ({ strongs, score: 0, related: [], ...detail }));
  }

  const matches = await findWordsMeant(query, { limit: MOST_WORDS });
  // The word itself comes before its relatives, so its own verses lead the merged list.
  const numbersOf = ({ strongs, related }: OriginalWordMatch) => [
    strongs,
    ...related.map((word) => word.strongs),
  ];
  const details = await originalWordDetails(matches.flatMap(numbersOf));
  return matches.map((match) => {
    // Numbers without details are passed over, so a match can end with no verses and still be
    // returned.
    const found = numbersOf(match).flatMap((number) => details.get(number) ?? []);
    const domains = found.flatMap((detail) => detail.domains);
    return {
      ...match,
      verses: [...new Set(found.flatMap(({ verses }) => verses))],
      domains: [...new Map(domains.map((domain) => [domain.code, domain])).values()],
    };
  });
}
