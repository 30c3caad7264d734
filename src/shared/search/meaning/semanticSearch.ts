/*
 * Finds verses by comparing the vector of a query with the stored vectors of the verses. A
 * question may also be reworded and embedded a second time, and each verse is then ranked by the
 * better of its two cosines. The ranked verses become hits until a limit or a least cosine stops
 * them, and the hits of a question are last sifted by a model. Where the server, the embeddings or
 * the query's own vector is lacking, the result is empty.
 */
import type { BibleSearchOptions, BibleSearchResult } from '@contract/bibleSearch';
import { parseVerseKey } from '@core/search/verseNumbers';
import { failedTo, messageOf } from '@/utils/errorReports';
import { initialize } from '../bible/bibleIndex';
import { verseHits } from '../bible/verseHits';
import { checkOllamaAvailable } from './models';
import { isQuestion, rewriteQuestion } from './questions';
import { verifyHits } from './verifyHits';
import { embedQuery, loadVerseEmbeddings, type VerseEmbeddings } from './verseEmbeddings';

interface SemanticSearchOptions extends BibleSearchOptions {
  /**
   * Verses with a lower cosine are left out; 0 when not given.
   */
  minCosine?: number;
  /** Whether a question is also searched for in the words of the Bible. */
  rewriteWithLLM?: boolean;
  /** How many of the best hits a model looks through. */
  verifyN?: number;
}

/** The verses nearest in meaning. None without a model server and the verses' embeddings. */
export async function semanticSearch(
  query: string,
  options: SemanticSearchOptions = {},
): Promise<BibleSearchResult[]> {
  const { limit, minCosine = 0, rewriteWithLLM = true, verifyN } = options;
  const asked = query.trim();
  if (!asked || !(await checkOllamaAvailable())) return [];
  await initialize();
  const verses = await loadVerseEmbeddings().catch(
    failedTo('load the meanings of the verses', null),
  );
  if (!verses) return [];

  const asksSomething = isQuestion(asked);
  // Neither of these needs the other, so they run side by side. The rewrite can be embedded only
  // once its text is there.
  const [original, rewrittenQuery] = await Promise.all([
    embed(asked, verses),
    asksSomething && rewriteWithLLM ? rewriteQuestion(asked) : null,
  ]);
  // A rewrite alone does not carry the search: without the vector of the query itself it ends
  // here.
  if (!original) return [];
  const isNew = rewrittenQuery && rewrittenQuery !== asked;
  const rewrite = isNew ? await embed(rewrittenQuery, verses) : null;

  const hits: BibleSearchResult[] = [];
  for (const { key, cosine, matchedVia } of rankVerses(verses, original, rewrite)) {
    // The verses come with falling cosines, so the first one below the minimum ends the loop. A
    // limit of 0 counts as none given and becomes 100.
    if (cosine < minCosine || hits.length >= (limit || 100)) break;
    const place = parseVerseKey(key);
    // A cosine of 0.8 gives a score of 760.
    const score = Math.round(950 * cosine);
    const how = { cosine, semanticMatch: true, matchedVia, rewrittenQuery } as const;
    const kind = { bookId: place.bookId, score, ...how, originalQuery: asked };
    hits.push(...verseHits(place, options, kind));
  }
  return asksSomething && hits.length >= 2 ? verifyHits(asked, hits, verifyN) : hits;
}

/**
 * A failure becomes null, so a rewrite that cannot be embedded costs only the second wording and
 * not the whole search.
 */
async function embed(text: string, { meta }: VerseEmbeddings): Promise<Float32Array | null> {
  try {
    return await embedQuery(text, meta);
  } catch (error) {
    console.warn('[BibleSearch][semantic] embed failed:', messageOf(error));
    return null;
  }
}

/** A verse counts by the wording that it is nearer to. */
function rankVerses(
  { embeddings, index, meta: { dimensions } }: VerseEmbeddings,
  original: Float32Array,
  rewrite: Float32Array | null,
) {
  const ranked = Object.entries(index).map(([key, row]) => {
    // The rows lie end to end: with 768 dimensions, row 2 starts at 1536.
    const start = row * dimensions;
    const own = dotProduct(embeddings, start, original);
    // No cosine is below -1, so without a rewrite the query's own wording wins. It also wins a
    // tie.
    const other = rewrite ? dotProduct(embeddings, start, rewrite) : -1;
    return other > own
      ? { key, cosine: other, matchedVia: 'rewrite' as const }
      : { key, cosine: own, matchedVia: 'original' as const };
  });
  return ranked.sort((a, b) => b.cosine - a.cosine);
}

/**
 * This equals the cosine only because the rows and the query vectors all have length 1.
 */
function dotProduct(rows: Float32Array, start: number, vector: Float32Array): number {
  let sum = 0;
  for (let at = 0; at < vector.length; at++) sum += (rows[start + at] ?? 0) * (vector[at] ?? 0);
  return sum;
}
