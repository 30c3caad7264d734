import { waysToWrite, withApostrophes } from '@core/search/typedPhrase';

const NEAR_DISTANCE = 25;

const OPERATOR = /\b(?:AND|OR|NOT|NEAR)\b/;

const IN_QUOTATION_MARKS = /^["“„«]([^"“”„«»]+)["“”»]$/;

/** The word as it was typed, and how else the books spell it. */
export type SpellingsOf = (word: string) => string[];

/** Null when there is nothing to search for. The result is bound as a value, never put into SQL. */
export function buildFtsQuery(
  query: string,
  mode: string,
  spellingsOf: SpellingsOf = (word) => [word],
): string | null {
  const text = query.trim();
  const quoted = IN_QUOTATION_MARKS.exec(text)?.[1];
  if (quoted) return buildFtsQuery(quoted, 'phrase', spellingsOf);
  if (isExpression(text)) return text;
  const tokens = wordsOf(text).filter((word) => word.length > 1);
  if (tokens.length === 0) return null;

  if (mode === 'phrase') {
    return anyOf(respell(wordsOf(text), spellingsOf).map((phrase) => phrase.join(' ')));
  }
  if (mode === 'near') {
    const groups = respell(tokens, spellingsOf).flatMap((words) => [
      nearGroup(words),
      nearGroup(words.map((word) => aeVariants(word)[1] ?? word)),
    ]);
    return [...new Set(groups)].join(' OR ');
  }
  const terms = tokens.map((token) => {
    const spellings = anyOf(spellingsOf(token));
    return spellings.includes(' OR ') ? `(${spellings})` : spellings;
  });
  return terms.join(mode === 'all' ? ' AND ' : ' OR ');
}

/** So many of a query's words, the rarest ones, tell a passage from others. */
const MOST_TELLING = 4;

/**
 * For the chapters in which the rarest words of a query stand together, from the closest on: first all
 * of them, within as many words as were typed, and last any two of them.
 */
export function expressionsByNearness(
  query: string,
  spellingsOf: SpellingsOf,
  countOf: (word: string) => number,
): string[] {
  const text = query.trim();
  const words = wordsOf(text.toLowerCase()).filter((word) => word.length > 1);
  const telling = [...new Set(words)]
    .sort((a, b) => countOf(a) - countOf(b))
    .slice(0, MOST_TELLING);
  if (isExpression(text) || telling.length < 2) return [];
  const near = (size: number, distance = NEAR_DISTANCE) =>
    subsetsOf(telling, size)
      .flatMap((some) => respell(some, spellingsOf))
      .map((group) => nearGroup(group, distance))
      .join(' OR ');
  const sizes = telling.map((_, i) => telling.length - i).filter((size) => size > 1);
  return [near(telling.length, words.length), ...sizes.map((size) => near(size))];
}

function subsetsOf<T>(items: readonly T[], size: number): T[][] {
  if (size === 0) return [[]];
  return items.flatMap((item, at) =>
    subsetsOf(items.slice(at + 1), size - 1).map((others) => [item, ...others]),
  );
}

/**
 * Quotation marks and operators show that the user wrote an FTS5 expression of their own, but not the
 * "NOT" of what is typed all in capitals.
 */
const isExpression = (text: string) =>
  text.includes('"') || (OPERATOR.test(text) && text !== text.toUpperCase());

/** The words in each spelling of each. */
const respell = (words: readonly string[], spellingsOf: SpellingsOf): string[][] =>
  waysToWrite(withApostrophes(words).map((forms) => forms.flatMap(spellingsOf)));

export function wordsOf(text: string): string[] {
  return text.match(/[\p{L}\p{M}\p{N}'’-]+/gu) ?? [];
}

/** Old books print "Cæsar", and the index takes that for another word than "Caesar". */
function aeVariants(text: string): string[] {
  const joined = text.replaceAll('ae', 'æ').replace(/A[eE]/g, 'Æ');
  const parted = text.replaceAll('æ', 'ae').replaceAll('Æ', 'Ae');
  return [...new Set([text, joined, parted])];
}

const quote = (text: string) => `"${text.replaceAll('"', '')}"`;
const anyOf = (texts: string[]) => texts.flatMap(aeVariants).map(quote).join(' OR ');
const nearGroup = (tokens: string[], distance = NEAR_DISTANCE) =>
  `NEAR(${tokens.map(quote).join(' ')}, ${distance})`;
