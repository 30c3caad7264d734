/*
 * Finds Greek and Hebrew words by an English one, through the Strong’s numbers that the KJV has
 * behind it. The two corpora are asked in turn, the given one first, and tables are loaded just
 * for a corpus that has numbers.
 */
import type { MorphCorpusId } from '@contract/morphology';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import { findNumbersBehind } from '../english/lookUpEnglish';
import { createGroups, type Lookups, type SuggestionGroup } from './suggestWords';
import { loadWordTables } from './wordTables';

const MOST_WORDS = 6;

/** The words that the King James Version renders by an English one, those of this corpus first. */
export async function suggestKjvWords(
  typed: string,
  lang: MorphCorpusId,
  { load = loadWordTables }: Partial<Lookups> = {},
): Promise<SuggestionGroup[]> {
  const found = createGroups();
  const corpora: MorphCorpusId[] =
    lang === 'greek-nt' ? ['greek-nt', 'hebrew-ot'] : ['hebrew-ot', 'greek-nt'];
  for (const corpus of corpora) {
    const numbers = await findNumbersBehind(typed, corpus === 'greek-nt' ? 'greek' : 'hebrew');
    if (numbers.length === 0) continue;
    const { opts } = await load(corpus);
    // A number without a word in the options drops out here, before the cut to six.
    const words = numbers.flatMap((number) => findOptionByNumber(opts, number) ?? []);
    const title = `In the KJV “${typed}” stands for`;
    found.add(title, { lang: corpus }, words.slice(0, MOST_WORDS), () => `“${typed}” in the KJV`);
  }
  return found.groups;
}
