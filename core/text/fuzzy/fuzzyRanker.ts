import { wordFamily } from '../../search/wordFamily';
import { type FuzzyToken, normalize, stem, tokenize } from './tokens';

/** A text, or its tokens where they are made once for many queries. */
type Target = string | readonly FuzzyToken[] | null | undefined;

export interface RankingOptions<Item> {
  /** By field; 1 where none is given. */
  weights?: (number | null)[];
  /** Decides between items that match about equally well. */
  boost?: (item: Item) => number;
  /** The least share of the query's words that must match. */
  minCoverage?: number | null;
  /** Words that are spelled right, beside those of the items. A short list has too few. */
  vocabulary?: readonly FuzzyToken[];
}

/** Finds the best items of a short list, forgiving word forms and small typing errors. */
export const fuzzyRanker = {
  normalize,
  stem,
  tokenize,
  readQuery,
  editDistance,
  scoreText,
  rankItems,
};

/** The words of a query. A word that a target has is not taken for a slip of another. */
function readQuery(query: string, targets: readonly Target[]): FuzzyToken[] {
  return tokenize(query).map((token) => {
    const written = { ...token, isSpelledRight: true };
    return targets.some((target) => scoreText([written], target) > 0) ? written : token;
  });
}

/** The items that match in any of their fields, best first. */
function rankItems<Item>(
  items: readonly Item[] | null | undefined,
  query: string,
  fieldGetters: ((item: Item) => Target)[],
  options: RankingOptions<Item> = {},
): Item[] {
  const fieldsOf = (items ?? []).map((item) => fieldGetters.map((field) => field(item)));
  const queryTokens = readQuery(query, [options.vocabulary, ...fieldsOf.flat()]);
  const scoreOf = (fields: Target[]) => {
    const scores = fields.map(
      (field, at) => scoreText(queryTokens, field, options) * (options.weights?.[at] ?? 1),
    );
    return Math.max(0, ...scores);
  };
  return (items ?? [])
    .map((item, at) => ({ item, score: scoreOf(fieldsOf[at] ?? []) }))
    .filter(({ score }) => score > 0)
    .map(({ item, score }) => ({ item, rank: score + 0.0001 * (options.boost?.(item) ?? 0) }))
    .sort((a, b) => b.rank - a.rank)
    .map(({ item }) => item);
}

/** 1 when every word is there, and up to 1.35 when they stand together at the start. */
function scoreText(
  queryTokens: readonly FuzzyToken[],
  target: Target,
  { minCoverage }: Pick<RankingOptions<never>, 'minCoverage'> = {},
): number {
  if (!target || queryTokens.length === 0) return 0;
  const targetTokens = typeof target === 'string' ? tokenize(target) : target;
  if (targetTokens.length === 0) return 0;

  const matches = queryTokens.map((token) => bestMatch(token, targetTokens)).filter(Boolean);
  const coverage = matches.length / queryTokens.length;
  if (coverage < (minCoverage ?? 0.75)) return 0;
  const mean = matches.reduce((sum, match) => sum + match, 0) / queryTokens.length;
  const score = mean * (0.6 + 0.4 * coverage);
  return typeof target === 'string' ? score + phraseBonus(queryTokens, target) : score;
}

function phraseBonus(queryTokens: readonly FuzzyToken[], target: string): number {
  const place = normalize(target).indexOf(queryTokens.map(({ raw }) => raw).join(' '));
  if (place < 0) return 0;
  return place === 0 ? 0.35 : 0.25;
}

function bestMatch(query: FuzzyToken, targets: readonly FuzzyToken[]): number {
  let best = 0;
  for (const target of targets) {
    best = Math.max(best, tokenMatchScore(query, target));
    if (best === 1) break;
  }
  return best;
}

function tokenMatchScore(query: FuzzyToken, target: FuzzyToken): number {
  if (query.stem === target.stem || query.raw === target.raw) return 1;
  if (query.raw[0] === target.raw[0] && familyOf(query.raw) === familyOf(target.raw)) return 1;
  if (query.raw.length >= 3 && target.raw.startsWith(query.raw)) return 0.9;
  if (query.stem.length >= 3 && target.stem.startsWith(query.stem)) return 0.85;
  if (query.raw.length < 4) return 0;
  if (target.raw.includes(query.raw)) return 0.65;
  if (query.isSpelledRight) return 0;
  if (!isSlipOf(query.stem, target.stem) && !isSlipOf(query.raw, target.raw)) return 0;
  return query.raw.length >= 7 ? 0.5 : 0.6;
}

const families = new Map<string, string>();

/** "Savior" and "Saviour", "wept" and "weep" */
function familyOf(word: string): string {
  const family = families.get(word) ?? wordFamily(word);
  families.set(word, family);
  return family;
}

/** Short words that differ in a letter or two are other words. */
function isSlipOf(typed: string, word: string): boolean {
  const length = Math.min(typed.length, word.length);
  if (length < 5) return false;
  const slips = length < 7 ? 1 : 2;
  return editDistance(typed, word, slips) <= slips;
}

/** The Levenshtein distance, or `max + 1` as soon as it is sure to be more than `max`. */
export function editDistance(a: string, b: string, max: number): number {
  if (Math.abs(a.length - b.length) > max) return max + 1;
  let row = Array.from({ length: b.length + 1 }, (_, column) => column);
  for (let line = 0; line < a.length; line += 1) {
    let diagonal = line;
    let left = line + 1;
    row = row.map((above, column) => {
      if (column === 0) return left;
      left = Math.min(above + 1, left + 1, diagonal + (a[line] === b[column - 1] ? 0 : 1));
      diagonal = above;
      return left;
    });
    if (row.every((cell) => cell > max)) return max + 1;
  }
  return row.at(-1) ?? 0;
}
