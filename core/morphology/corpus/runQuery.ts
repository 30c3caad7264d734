/*
 * Runs a search over a corpus: each token is prepared once, each possible starting word is tried,
 * and the matches are gathered by verse and counted by book. From a starting word the later tokens
 * are placed one after another, going back to try another word when a later token finds no place.
 * The words found so far live in arrays shared by the whole prepared query, so a match must be
 * read before the next is asked for. Grouping by verse relies on starting words that come in
 * order.
 */
import type { MorphField, MorphVerse } from '@contract/morphology';
import type { MorphCondition, MorphHit, MorphQuery, MorphResult } from '@contract/morphologySearch';
import { bothNumbers, hebrewToEnglishRef } from '@core/bible/versification';
import type { MorphCorpus } from './indexCorpus';
import { NO_MATCH, prepareToken, startingWords } from './matchWord';

const NO_VERSE: MorphVerse = [0, 0, 0, 0, 0];

interface PreparedQuery {
  /** The words at which a match can begin. */
  starts(): Int32Array;
  /** The words of the first match that begins there, in the same array each time; or null. */
  matchAt(word: number): Int32Array | null;
  unanswerable: MorphCondition[];
}

export function prepareQuery(corpus: MorphCorpus, query: MorphQuery): PreparedQuery {
  const matchers = query.tokens.map((token) => prepareToken(corpus, token));
  const unanswerable = [...new Set(matchers.flatMap((matcher) => matcher.unanswerable))];
  const [first] = matchers;
  // Null means that a token is not bound to certain words, an empty array that it can match
  // nowhere. One such token is enough to end the whole query.
  const cannotMatch = matchers.some(({ uses }) => uses?.length === 0);
  if (!first || cannotMatch) {
    return { starts: () => new Int32Array(), matchAt: () => null, unanswerable };
  }

  const { verses, verseOf, feats, isKetiv, syn } = corpus;
  // Stays undefined when the corpus has no sentence ends, and the search then keeps to the verse.
  const sentEnd = query.scope === 'sentence' ? corpus.sentEnd : undefined;
  const isSkipped = (word: number) => !query.includeKetiv && isKetiv[word] === 1;
  const agreements = (query.agree ?? []).filter(({ fields }) => fields.length > 0);
  const words = new Int32Array(matchers.length);
  const records = new Int32Array(matchers.length);

  function isAlike(a: number, b: number, field: MorphField): boolean {
    // A missing value is not equal to another missing one: two words without a case do not agree
    // in case.
    const value = feats[records[a] ?? -1]?.[field];
    return Boolean(value) && value === feats[records[b] ?? -1]?.[field];
  }

  /** Finds words for this token and those after it, and leaves them in `words`. */
  function matchFrom(token: number, end: number): boolean {
    const matcher = matchers[token];
    if (!matcher) {
      // Agreement is tested once all tokens have a word, since a pair may name any two. A failure
      // sends the search back to other words.
      return agreements.every(({ a, b, fields }) => fields.every((field) => isAlike(a, b, field)));
    }
    // Gap 0 lies between tokens 0 and 1, hence the index one lower.
    const { min = 0, max = 0, sameClause } = query.gaps?.[token - 1] ?? {};
    const previous = words[token - 1] ?? 0;
    const clause = syn?.clauseOf[previous] ?? NO_MATCH;
    if (sameClause && clause === NO_MATCH) return false;

    let between = 0;
    for (let word = previous + 1; word < end && between <= max; word++) {
      if (isSkipped(word)) continue;
      // With min 1 and max 2, the first word after the previous one is passed over, the next two
      // are tested, and then the count of 3 ends the loop. Skipped written forms do not count.
      if (between++ < min) continue;
      if (sameClause && syn?.clauseOf[word] !== clause) continue;
      const record = matcher.match(word);
      if (record === NO_MATCH) continue;
      // Must be set before going on, because the next token starts from this word. A failed try is
      // simply overwritten.
      words[token] = word;
      records[token] = record;
      if (matchFrom(token + 1, end)) return true;
    }
    return false;
  }

  return {
    starts: () => startingWords(corpus, matchers, !sentEnd),
    matchAt(word) {
      const record = first.match(word);
      if (record === NO_MATCH || isSkipped(word)) return null;
      // By index: taking the row apart would cost more than the search.
      const verse = verses[verseOf[word] ?? 0] ?? NO_VERSE;
      words[0] = word;
      records[0] = record;
      // The end is exclusive, and a sentence can only extend the reach: a verse of 8 words from 10
      // ends at 18; a sentence end of 25 gives 25, one of 14 still 18.
      return matchFrom(1, Math.max(verse[3] + verse[4], sentEnd?.[word] ?? 0)) ? words : null;
    },
    unanswerable,
  };
}

/** Each starting word counts once, with the first match that begins there. */
export function runMorphQuery(corpus: MorphCorpus, query: MorphQuery): MorphResult {
  const { starts, matchAt, unanswerable } = prepareQuery(corpus, query);
  const { verses, verseOf } = corpus;
  const hits: MorphHit[] = [];
  let hit: MorphHit | undefined;
  let total = 0;
  for (const word of starts()) {
    const words = matchAt(word);
    if (!words) continue;

    total += 1;
    const verse = verseOf[word] ?? 0;
    const row = verses[verse] ?? NO_VERSE;
    const firstWord = row[3];
    if (hit?.verse !== verse) {
      const [book, chapter, v] = [row[0], row[1], row[2]];
      hit = { verse, book, chapter, v, occurrences: 0, positions: [word - firstWord] };
      hits.push(hit);
    }
    hit.occurrences += 1;
    // A word in the next verse keeps a position past the end of this one, counted from the same
    // first word.
    for (const matched of words) insertInOrder(hit.positions, matched - firstWord);
  }
  const found = { total, verses: hits.length, byBook: countByBook(corpus, hits), hits };
  return unanswerable.length > 0 ? { ...found, unanswerable } : found;
}

/**
 * Searches from the back, where new positions mostly belong. Putting 4 into [2, 6] gives [2, 4,
 * 6]; a position already there, from an overlapping match, is not added again.
 */
function insertInOrder(positions: number[], position: number): void {
  let at = positions.length;
  while (at > 0 && (positions[at - 1] ?? 0) > position) at -= 1;
  if (positions[at - 1] === position) return;
  if (at === positions.length) positions.push(position);
  else positions.splice(at, 0, position);
}

function countByBook({ books }: MorphCorpus, hits: MorphHit[]): MorphResult['byBook'] {
  const rows = books.map(({ name }, book) => ({ book, name, occurrences: 0, verses: 0 }));
  // A match that runs into another verse counts for the book and verse in which it begins.
  for (const { book, occurrences } of hits) {
    const row = rows[book];
    if (!row) continue;
    row.occurrences += occurrences;
    row.verses += 1;
  }
  return rows.filter(({ verses }) => verses > 0);
}

/** A Hebrew verse also with its English numbers. */
export function hitReference({ books, hebrew }: MorphCorpus, { book, chapter, v }: MorphHit) {
  const { name = '' } = books[book] ?? {};
  return hebrew ? bothNumbers(hebrewToEnglishRef(name, chapter, v)) : `${name} ${chapter}:${v}`;
}
