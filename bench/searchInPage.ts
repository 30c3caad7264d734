import { initialize } from '@/shared/search/bible/bibleIndex';
import { search, smartSearchAsync } from '@/shared/search/bible/smartSearch';
import { bibleQuestions } from './bibleQuestions';

export { initialize };

/** With all that a search needs still to be read and indexed. */
export async function timeToFirstResults(): Promise<number> {
  const startedAt = performance.now();
  await smartSearchAsync('armor of god');
  return performance.now() - startedAt;
}

/** Of the questions that the search was not tuned to. */
export async function askQuestions() {
  const places: number[] = [];
  const times: number[] = [];
  for (const { asked, isAnsweredBy } of bibleQuestions.filter(({ isKnown }) => !isKnown)) {
    const startedAt = performance.now();
    const hits = await smartSearchAsync(asked, { limit: 10 });
    times.push(performance.now() - startedAt);
    places.push(hits.findIndex(isAnsweredBy));
  }
  const missedAmong = (first: number) =>
    places.filter((place) => place < 0 || place >= first).length / places.length;
  return { missedAmongThree: missedAmong(3), missedAmongTen: missedAmong(10), times };
}

/** A page's clock has steps of a tenth of a millisecond, which is longer than a search. */
const SEARCHES_AT_ONCE = 20;

/** How long a search for the best 100 verses takes, with their texts. */
export function timesToSearch(query: string, rounds: number): number[] {
  return Array.from({ length: rounds }, () => {
    const startedAt = performance.now();
    for (let count = 0; count < SEARCHES_AT_ONCE; count += 1)
      if (search(query, { limit: 100 }).length < 100) throw new Error(`too few verses: ${query}`);
    return (performance.now() - startedAt) / SEARCHES_AT_ONCE;
  });
}
