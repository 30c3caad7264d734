import type {
  BibleSearchOptions,
  BibleSearchResult,
  BibleSearchResults,
  SearchExpansion,
} from '@contract/bibleSearch';
import { findBook, type Testament } from '@core/bible/books';
import { searchFuzzily } from '@core/search/fuzzyWords';
import { hasGreekOrHebrew, isStrongsNumber } from '@core/search/lemmas';
import { parseQueryReferences, type QueryReference } from '@core/search/queryReferences';
import { searchWords } from '@core/search/searchWords';
import {
  ensureTranslation,
  hasTranslation,
  initialize,
  isReady,
  verseNumbers,
  versesOf,
  wordIndexOf,
} from './bibleIndex';
import { lemmaSearch } from './lemmaSearch';
import { topicSearch, topicSearchSync } from './topicSearch';
import { verseHits } from './verseHits';

const SHORTEST_QUERY = 2;
const LIMIT = 100;
/** With fewer hits than this, words that are nearly right count too. */
const ENOUGH_HITS = 5;
const FUZZY_LIMIT = 20;

export interface SmartSearchOptions extends BibleSearchOptions {
  enableFuzzy?: boolean;
}

export function resolveReferenceToVerses(
  { bookName, chapter, verses }: Pick<QueryReference, 'bookName' | 'chapter' | 'verses'>,
  translation?: string,
  testament?: Testament,
): BibleSearchResult[] {
  const bookId = findBook(bookName)?.id ?? 0;
  const { first, end } = verseNumbers().chapterRange(bookId, chapter);
  const all = Array.from({ length: end - first }, (_, at) => at + 1);
  const kind = { score: 1000, matchType: 'reference' } as const;
  return (verses.length > 0 ? verses : all)
    .filter((verse) => verse <= all.length)
    .flatMap((verse) => verseHits({ bookId, chapter, verse }, { translation, testament }, kind));
}

/** The verses that have the query's words, or other forms of them. */
export function search(
  query: string,
  options: BibleSearchOptions & { useStemming?: boolean } = {},
): BibleSearchResults {
  const { limit, useStemming, testament } = options;
  if (!isReady()) console.warn('[BibleSearch] search() called before initialize()');
  if (!hasTranslation(options.translation)) void ensureTranslation(options.translation);
  const searched = wordIndexOf(options.translation);
  if (!searched || query.length < SHORTEST_QUERY) return [];

  const { translation, index } = searched;
  const { found, expansion } = searchWords(index, query, {
    limit: limit || LIMIT,
    useStemming,
    isWanted: versesOf(testament),
  });
  const hits = found.flatMap(({ verse, score }) => {
    const kind = { score, matchType: 'concordance' } as const;
    return verseHits(verseNumbers().placeOf(verse), { translation }, kind);
  });
  return withExpansion(hits, expansion);
}

/** The verses that have words much like the query's. */
export function fuzzyMatch(query: string, options: BibleSearchOptions = {}): BibleSearchResult[] {
  const searched = wordIndexOf(options.translation);
  if (!searched) return [];
  const { translation, index } = searched;
  const found = searchFuzzily(index, query, {
    limit: options.limit || FUZZY_LIMIT,
    isWanted: versesOf(options.testament),
  });
  return found.flatMap(({ verse, distance }) => {
    const score = 100 + Math.round(50 * (1 - distance));
    const kind = { score, matchType: 'fuzzy', fuzzyScore: distance } as const;
    return verseHits(verseNumbers().placeOf(verse), { translation }, kind);
  });
}

/**
 * Verses for whatever was typed: the places that it names; or else its words, or words like them, or
 * the topic of that name.
 */
export function smartSearch(query: string, options: SmartSearchOptions = {}): BibleSearchResults {
  const { enableFuzzy = true } = options;
  const limit = options.limit || LIMIT;
  if (!isReady() || query.length < SHORTEST_QUERY) return [];

  const named = parseQueryReferences(query).flatMap((ref) =>
    resolveReferenceToVerses(ref, options.translation, options.testament),
  );
  if (named.length > 0) return withoutRepeats(named).slice(0, limit);

  const words = search(query, { ...options, limit });
  const similar =
    enableFuzzy && words.length < ENOUGH_HITS
      ? fuzzyMatch(query, { ...options, limit: FUZZY_LIMIT })
      : [];
  const hits = withoutRepeats([...words, ...similar]);
  if (hits.length > 0) return withExpansion(byScore(hits).slice(0, limit), words.expansion);

  const ofTopic = topicSearchSync(query, { ...options, limit });
  const topic = ofTopic[0]?.topic;
  const source = "Nave's Topical Bible";
  return withExpansion(
    ofTopic,
    topic ? { kind: 'topical', term: query, source, topic } : words.expansion,
  );
}

/** As `smartSearch`, with Greek and Hebrew words and the verses of topics. */
export async function smartSearchAsync(
  query: string,
  options: SmartSearchOptions = {},
): Promise<BibleSearchResults> {
  const asked = query.trim();
  if (!asked) return [];
  const limit = options.limit || LIMIT;
  await initialize();
  await ensureTranslation(options.translation);

  if (isStrongsNumber(asked)) return lemmaSearch(asked, { ...options, limit });
  const ofLemma = hasGreekOrHebrew(asked) ? await lemmaSearch(asked, { ...options, limit }) : [];
  if (ofLemma.length > 0) return ofLemma;

  const hits = smartSearch(query, options);
  if (hits.expansion?.kind === 'lexical') return hits;
  const ofTopics = await topicSearch(asked, { ...options, limit });
  if (ofTopics.length === 0) return hits;
  const best = new Map(hits.map((hit) => [hit.reference, hit]));
  for (const hit of ofTopics)
    if (hit.score > (best.get(hit.reference)?.score ?? 0)) best.set(hit.reference, hit);
  return byScore([...best.values()]).slice(0, limit);
}

function withoutRepeats(hits: BibleSearchResult[]): BibleSearchResult[] {
  const first = new Map<string, BibleSearchResult>();
  for (const hit of hits) if (!first.has(hit.reference)) first.set(hit.reference, hit);
  return [...first.values()];
}

function byScore(hits: BibleSearchResult[]): BibleSearchResult[] {
  return hits.sort((a, b) => b.score - a.score);
}

function withExpansion(
  hits: BibleSearchResult[],
  expansion: SearchExpansion | undefined,
): BibleSearchResults {
  return expansion ? Object.assign(hits, { expansion }) : hits;
}
