import { groupBy } from '@core/groupBy';
import { verseKey } from '../../formats/verseKey';
import type { Corpus } from '../corpus';
import type { KjvPhrase } from '../kjvPhrases';
import type { Matches } from './matchWords';
import type { EnglishVerse } from './versions';

/**
 * How often the statistical matches of the King James Version say what its tags say, and how many of
 * the tagged words they find.
 */
export function checkAgainstTags(
  matches: Matches,
  verses: EnglishVerse[],
  phrases: KjvPhrase[],
  corpus: Corpus,
): { precision: number; recall: number } {
  const tags = groupBy(phrases, ({ at }) => verseKey(at));
  let [made, right, tagged] = [0, 0, 0];
  for (const { at, originals } of verses) {
    const ofVerse = tags.get(verseKey(at)) ?? [];
    for (const word of originals) {
      const number = corpus.numberOf(word);
      const own = ofVerse.filter(({ strongs }) => strongs.includes(number));
      const english = matches.get(word);
      if (own.length > 0) tagged++;
      if (english === undefined) continue;
      made++;
      if (own.some((phrase) => phrase.english.includes(english))) right++;
    }
  }
  return { precision: right / made, recall: right / tagged };
}
