/** Ranks the Greek and Hebrew words by how well their renderings fit an English text. */
import type { CrossReferenceIndex } from '@contract/searchIndexes';
import { findByCrossReferences } from './findByCrossReferences';
import { isFormOf, matcherFor, queryTokens, SHORTEST_STEM } from './matchEnglish';
import { nameOf, type OriginalWordMatch } from './matches';
import type { OriginalWord, WordTable } from './wordTable';

interface ScoredWord {
  word: OriginalWord;
  score: number;
  /** The words of the query that it renders. */
  matched: string[];
}

interface Result extends ScoredWord {
  related: OriginalWord[];
}

const LEAST_WEIGHT = 0.1;
const PHRASE_SCORE = 1000;
/** Where a Hebrew word goes that no Hebrew rendering has brought in. */
const CROSS_REFERENCED_PLACE = 3;

/**
 * Words are scored, grouped by sense and cut to the limit; the cross references are loaded only if
 * the key token found Greek but no Hebrew.
 */
export async function findWords(
  table: WordTable,
  text: string,
  limit: number,
  loadCrossReferences: () => Promise<CrossReferenceIndex | null>,
): Promise<OriginalWordMatch[]> {
  const tokens = queryTokens(text);
  const weights = new Map(tokens.map((token) => [token, weightOf(table, token)]));
  const scored = scoreWords(table, tokens, weights);
  // The key token is the heaviest, thus rarest, one that some scored word matched; the earlier
  // wins a tie. If none matched it is empty, and neither related words nor cross references are
  // sought.
  const keyToken = [...weights]
    .filter(([token]) => scored.some(({ matched }) => matched.includes(token)))
    .reduce<[string, number]>((best, next) => (next[1] > best[1] ? next : best), ['', 0])[0];

  const results = gatherRelated(table, scored, keyToken);
  const matches = results.slice(0, limit).map(toMatch);

  const isKey = ({ matched }: ScoredWord) => matched.includes(keyToken);
  // Searched in all results, so the Greek word may lie beyond the limit.
  const greek = results.find((result) => result.word.lang === 'greek' && isKey(result));
  // Looks at the scored words, because a Hebrew one may have been placed under another as related.
  const hasHebrew = scored.some((result) => result.word.lang === 'hebrew' && isKey(result));
  if (greek && !hasHebrew) {
    const references = await loadCrossReferences();
    const words = [greek.word, ...greek.related];
    // A null index adds nothing, and a word already listed is not repeated. In a list shorter than
    // the insertion place, the word goes to the end.
    for (const match of references ? findByCrossReferences(table, words, keyToken, references) : [])
      if (!matches.some(({ strongs }) => strongs === match.strongs))
        matches.splice(CROSS_REFERENCED_PLACE, 0, match);
  }
  // Insertions can exceed the limit, so the list is cut again: one added to a full list pushes out
  // the last.
  return matches.slice(0, limit);
}

function weightOf({ words, byToken }: WordTable, token: string): number {
  const frequency = byToken.get(token)?.length ?? 0;
  // Among 9999 words, a token found in 99 weighs log(10000 / 100), about 4.6. One found in all
  // gives log 1 = 0, which the fallback replaces so that it still counts.
  return Math.log((words.length + 1) / (frequency + 1)) || LEAST_WEIGHT;
}

/** The best first; among equals the most used. */
function scoreWords(table: WordTable, tokens: string[], weights: Map<string, number>) {
  const phrase = tokens.length > 1 ? tokens.join(' ') : null;
  const matchers = [...weights.keys()].map((token) => [token, matcherFor(token)] as const);
  const candidates = new Set([...weights.keys()].flatMap((token) => placesOf(table, token)));
  const scored: ScoredWord[] = [];
  for (const [place, word] of table.words.entries()) {
    const { renderings, isName } = word;
    const isIn = (text: string) => renderings.some(({ lines }) => lines.includes(text));
    // Names are left out of queries with several tokens; for a single token, a whole part of a
    // rendering must equal it.
    if (isName && (phrase || !isIn(`\n${tokens[0]}\n`))) continue;
    const hasPhrase = phrase !== null && isIn(phrase);
    if (!hasPhrase && !candidates.has(place)) continue;

    // The best rendering decides: an exact match with share 0.5 gives 0.5, but a mere form (0.6)
    // with share 0.9 gives 0.54 and wins. The leading 0 covers a word without renderings.
    const strengths = new Map(
      matchers.map(([token, match]) => [
        token,
        Math.max(0, ...renderings.map(({ lines, share }) => share * match(lines))),
      ]),
    );
    const sum = tokens.reduce((total, token) => {
      return total + (weights.get(token) ?? 0) * (strengths.get(token) ?? 0);
    }, 0);
    // A weight of 4.6 and a strength of 0.5 give 230. The phrase sets a floor of 1000 and is not
    // added to the sum.
    const score = Math.max(100 * sum, hasPhrase ? PHRASE_SCORE : 0);
    const matched = [...strengths].filter(([, strength]) => strength > 0).map(([token]) => token);
    if (score > 0) scored.push({ word, score, matched });
  }
  return scored.sort((a, b) => b.score - a.score || b.word.uses.length - a.word.uses.length);
}

/** The words that have the token in a rendering, or a form of it. */
function placesOf({ byToken, byStart }: WordTable, token: string): number[] {
  // For "prophet" the candidates are those filed under "proph". A token under five letters gets no
  // forms, since isFormOf refuses it.
  const alike = byStart.get(token.slice(0, SHORTEST_STEM)) ?? [];
  const forms = alike.filter((other) => isFormOf(token, other));
  return [token, ...forms].flatMap((form) => byToken.get(form) ?? []);
}

/** Other words of the sense that was asked for stand with the first, and not by themselves. */
function gatherRelated({ senses }: WordTable, scored: ScoredWord[], keyToken: string): Result[] {
  // Shared by heads and related words, so a word appears once; as the best come first, the better
  // head claims it.
  const used = new Set<OriginalWord>();
  const results: Result[] = [];
  for (const result of scored) {
    const { word, matched } = result;
    if (used.has(word)) continue;
    used.add(word);
    // A sense counts if one of its glosses renders every token that the head matched. The last
    // filter also claims the word: add returns the set, which is truthy.
    const related = (matched.includes(keyToken) ? word.senses : [])
      .flatMap((code) => senses.get(code) ?? [])
      .filter((sense) => sense.glosses.some((lines) => renders(lines, matched)))
      .flatMap((sense) => sense.words)
      .filter((other) => !other.isName && !used.has(other) && used.add(other));
    results.push({ ...result, related });
  }
  return results;
}

function renders(lines: string, tokens: string[]): boolean {
  return tokens.every((token) => matcherFor(token)(lines) > 0);
}

/**
 * Scores are rounded here, after the sorting, so rounding cannot create ties in the order.
 */
function toMatch({ word, score, related }: Result): OriginalWordMatch {
  return {
    ...nameOf(word),
    lang: word.lang,
    score: Math.round(score),
    related: related.map(nameOf).sort((a, b) => b.occurrences - a.occurrences),
  };
}
