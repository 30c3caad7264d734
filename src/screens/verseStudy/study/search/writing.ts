/** The user's writing, by the words in it: made once, and anew after a change. */

import { groupBy } from '@core/groupBy';
import { fuzzyRanker } from '@core/text/fuzzy/fuzzyRanker';
import type { FuzzyToken } from '@core/text/fuzzy/tokens';
import { corpusIndex } from '@/shared/search/corpusIndex/corpusIndex';
import {
  loadNoteFiles,
  type Source,
  type SourceDocument,
  sourceDocuments,
  subscribeWriting,
} from '@/shared/search/tags/sources';
import { runGeneratorSliced, type Steps } from '@/utils/slices';

interface WritingIndex {
  documents: readonly SourceDocument[];
  /** Each different word, with the places of its documents. */
  words: Map<string, { token: FuzzyToken; places: number[] }>;
}

const BEST_OF_SOURCE = 5;
/** So many are read again as a whole, for the order of their words. */
const CANDIDATES_OF_SOURCE = 25;
/**
 * The share of the query's words that a document must have: two of three pass (0.67), one of two
 * does not (0.5).
 */
const MIN_COVERAGE = 0.6;
const WORDS_PER_STEP = 500;

type NoteFiles = Awaited<ReturnType<typeof loadNoteFiles>>;

/**
 * The promise is kept, not its result, so searches that start while the index is being made share
 * the one work.
 */
let indexed: { noteFiles: NoteFiles; index: Promise<WritingIndex> } | undefined;

// The next search makes the index again; one already running keeps the index it was given.
subscribeWriting(() => {
  indexed = undefined;
});

async function loadIndex(): Promise<WritingIndex> {
  // Other programs write notes, too, and tell nobody.
  const noteFiles = await loadNoteFiles();
  const old = indexed?.noteFiles;
  // Notes are compared as objects, place by place: a new object, a moved one or another length
  // makes a new index. An unchanged note must therefore come back as the same object, or each
  // search would start over.
  if (!indexed || old?.length !== noteFiles.length || noteFiles.some((it, at) => it !== old[at])) {
    const documents = sourceDocuments({ noteFiles });
    const index = documents.then((found) => runGeneratorSliced(indexSteps(found)));
    indexed = { noteFiles, index };
  }
  return indexed.index;
}

function* indexSteps(documents: readonly SourceDocument[]): Steps<WritingIndex> {
  const words: WritingIndex['words'] = new Map();
  for (const [place, { text }] of documents.entries()) {
    for (const token of fuzzyRanker.tokenize(text)) {
      const word = words.get(token.raw) ?? { token, places: [] };
      words.set(token.raw, word);
      // Documents come in order, so a look at the last place is enough: a word that stands three
      // times in document 4 gets the 4 once.
      if (word.places.at(-1) !== place) word.places.push(place);
    }
    yield;
  }
  return { documents, words };
}

/** The best documents of each source; the source with the best of all comes first. */
export async function searchWriting(query: string): Promise<Map<Source, SourceDocument[]>> {
  const [index, vocabulary] = await Promise.all([loadIndex(), corpusIndex.vocabulary()]);
  const words = [...index.words.values()].map(({ token }) => token);
  const tokens = fuzzyRanker.readQuery(query, [vocabulary, words]);
  return tokens.length > 0 ? runGeneratorSliced(searchSteps(tokens, index)) : new Map();
}

/**
 * The first round scores each different word once per token, however many documents have it. Only
 * the best documents of that round are then scored on their full text, which costs more.
 */
function* searchSteps(
  tokens: FuzzyToken[],
  { documents, words }: WritingIndex,
): Steps<Map<Source, SourceDocument[]>> {
  const sums = new Float32Array(documents.length);
  const found = new Uint8Array(documents.length);
  for (const token of tokens) {
    // A document counts its best word for a token, not the sum: matches of 0.9 and 0.7 add 0.9, so
    // length and repetition gain nothing.
    const best = new Float32Array(documents.length);
    let seen = 0;
    for (const { token: word, places } of words.values()) {
      seen += 1;
      if (seen % WORDS_PER_STEP === 0) yield;
      const score = fuzzyRanker.scoreText([token], [word]);
      if (score > 0) for (const place of places) best[place] = Math.max(best[place] ?? 0, score);
    }
    for (const [place, score] of best.entries()) {
      if (score === 0) continue;
      sums[place] = (sums[place] ?? 0) + score;
      found[place] = (found[place] ?? 0) + 1;
    }
  }

  const likely = documents
    .map((document, place) => ({ document, place, sum: sums[place] ?? 0 }))
    .filter(({ place }) => (found[place] ?? 0) / tokens.length >= MIN_COVERAGE)
    .sort((a, b) => b.sum - a.sum);
  const scored: { document: SourceDocument; score: number }[] = [];
  // Cut for each source apart, so that a source with many documents cannot push the others out.
  for (const group of groupBy(likely, ({ document }) => document.source).values())
    for (const { document } of group.slice(0, CANDIDATES_OF_SOURCE)) {
      const score = fuzzyRanker.scoreText(tokens, document.text, { minCoverage: MIN_COVERAGE });
      if (score > 0) scored.push({ document, score });
      yield;
    }
  const ranked = scored.sort((a, b) => b.score - a.score).map(({ document }) => document);
  const bySource = [...groupBy(ranked, ({ source }) => source)];
  return new Map(bySource.map(([source, best]) => [source, best.slice(0, BEST_OF_SOURCE)]));
}
