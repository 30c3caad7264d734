/*
 * Hits are counted by their "has" tag, and the counts become one English sentence. Verses with the
 * phrase lead, then those with its words or other forms, then the merely related ones.
 */
import type { BibleSearchResult, BibleSearchResults } from '@contract/bibleSearch';
import { plural } from '@core/text/plural';

/** What was found, and no more than the verses show: one with all the words need not have the phrase. */
export function headlineOf(hits: BibleSearchResults, words: string): string {
  const countOf = (has: BibleSearchResult['has']) => hits.filter((hit) => hit.has === has).length;
  const [phrase, apart, forms] = [countOf('phrase'), countOf('words'), countOf('forms')];
  const related = countOf(undefined);
  // A phrase needs two letters with a space between them, so "24 elders" is none.
  const isPhrase = /[a-z]\s+[a-z]/i.test(words) && hits[0]?.matchType !== 'reference';
  if (related === hits.length && !hits.lacksPhrase && (hits.areOnSubject || !isPhrase))
    return `Found ${plural(related, 'result')} for "${words}"`;

  const others: [number, string][] = [
    [apart, phrase > 0 ? 'with its words apart' : 'with its words'],
    [forms, 'with other forms'],
    [related, 'related'],
  ];
  // Empty groups are dropped, so no "0 related" appears.
  const more = others
    .filter(([count]) => count > 0)
    .map(([count, kind]) => `${count.toLocaleString()} ${kind}`);
  if (phrase === 0) {
    const none = `Found no verse with "${words}"`;
    return more.length > 0 ? `${none}, but ${more.join(' and ')}` : none;
  }
  const found = `Found ${plural(phrase, 'verse')} with "${words}"`;
  // With 1, 2 and 87 this gives: 1 verse with "Jesus wept", 2 with its words apart, and 87
  // related.
  return more.length > 0
    ? `${[found, ...more.slice(0, -1)].join(', ')}, and ${more.at(-1)}`
    : found;
}
