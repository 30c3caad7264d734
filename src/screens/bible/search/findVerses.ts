import type { BibleSearchResult, BibleSearchResults } from '@contract/bibleSearch';
import type { Testament } from '@core/bible/books';
import { hasGreekOrHebrew, isStrongsNumber, resolveLemma } from '@core/search/lemmas';
import { quotedPhrases } from '@core/search/phrases';
import { parseQueryReferences } from '@core/search/queryReferences';
import { bibleService } from '@/scripture/bibleService';
import { BIBLE_SEARCH } from '@/shared/search/bible/searchContent';
import { whyMissing } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';
import { readBookAfterWords, readTypedQuery } from './typedQuery';

export interface FoundVerses {
  hits: BibleSearchResults;
  /** What the verses have been searched for. */
  words: string;
  /** What a language model adds, which may take long. */
  related?: Promise<RelatedVerses>;
  /** Why it could not be looked for. */
  missing?: string;
  hasFailed?: boolean;
}

interface RelatedVerses {
  hits: BibleSearchResult[];
  hasModels: boolean;
}

const EVERY_VERSE = 40_000;
const MOST_RELATED = 100;
/** A model may not displace the best verses with the words. */
const BEST_VERSES = 10;

/** The verses that the words may mean. Waits for the index. */
export async function findVerses(typed: string, version: string): Promise<FoundVerses> {
  const asked = readTypedQuery(typed);
  if (asked.kind !== 'words') return { hits: [], words: typed };
  const translation = version.toLowerCase();
  try {
    // The search connects itself to the service.
    await import('@/shared/search/bibleSearchEngine');
    const searchIn = (
      testament: Testament | undefined,
      words: string,
    ): Promise<BibleSearchResults> =>
      bibleService.searchBibleAsync(words, translation, { testament, limit: EVERY_VERSE });
    // "The blood of the new testament" is no search within a testament.
    const isPhrase = asked.testament && isInVerse(await searchIn(undefined, typed));
    const { query, testament } = isPhrase ? { query: typed.trim() } : asked;
    const search = (words: string) => searchIn(testament, words);
    const hits = await search(query);
    const words = wordsShown(query, hits);
    if (isExact(query))
      return { hits, words, missing: hits.length === 0 ? missingIndex(query) : undefined };
    const within = await findWithinBook(query, hits, search);
    if (within.length > 0) return { hits: within, words: within.searched ?? query };
    return { hits, words, related: findRelated(query, translation, testament) };
  } catch (error) {
    console.error('[BibleSearch] search failed:', error);
    return { hits: [], words: asked.query, missing: whyMissing(BIBLE_SEARCH), hasFailed: true };
  }
}

/** "Love NT" stands in no verse, though "love not" does, to which it is corrected. */
function isInVerse(found: BibleSearchResults): boolean {
  const isCorrected = found.corrections?.some(({ typed }) => /^[no]t$/i.test(typed));
  return !isCorrected && found.some(hasPhrase);
}

const hasPhrase = ({ has }: BibleSearchResult) => has === 'phrase';

/** "Love in Romans" and "faith Hebrews" name a book, but "the baptism of John" stands in a verse. */
async function findWithinBook(
  query: string,
  found: BibleSearchResults,
  search: (words: string) => Promise<BibleSearchResults>,
): Promise<BibleSearchResults> {
  const asked = readBookAfterWords(query);
  const stands = found.some((hit) => hasPhrase(hit) || (hit.has && !asked?.isSurelyBook));
  if (!asked || stands) return [];
  const hits = await search(asked.words);
  const ofBook = hits.filter(({ book }) => book === asked.book);
  return Object.assign(ofBook, { searched: asked.words, corrections: hits.corrections });
}

/** As they were typed, unless others were searched for. */
function wordsShown(query: string, hits: BibleSearchResults): string {
  const { searched = query, corrections, expansion } = hits;
  const phrases = quotedPhrases(query);
  if (phrases.length > 1 && !hits.lacksPhrase) return phrases.join('" and "');
  const start = query.toLowerCase().indexOf(searched.toLowerCase());
  const isOther = start < 0 && (corrections || expansion);
  const words = start < 0 ? query : query.slice(start, start + searched.length);
  return (isOther ? searched : words).replace(/["“”]/g, '');
}

async function findRelated(
  query: string,
  translation: string,
  testament?: string,
): Promise<RelatedVerses> {
  if (!(await bibleService.checkOllamaAvailable())) return { hits: [], hasModels: false };
  const hits = await bibleService
    .aiSearchBibleAsync(query, translation, { testament })
    .catch(failedTo('search by meaning', []));
  // Topics that no model has chosen are a guess.
  const isChosen = hits.some(({ semanticMatch, aiSelected }) => semanticMatch || aiSelected);
  return { hits: isChosen ? hits.slice(0, MOST_RELATED) : [], hasModels: true };
}

/** What a model has found stands after the best verses, and before those that are less near. */
export function withRelated(
  hits: readonly BibleSearchResult[],
  related: readonly BibleSearchResult[],
): BibleSearchResult[] {
  const best = hits.slice(0, BEST_VERSES);
  const shown = new Set(best.map(({ reference }) => reference));
  const rest = [...related, ...hits.slice(BEST_VERSES)].filter(({ reference }) => {
    const isNew = !shown.has(reference);
    shown.add(reference);
    return isNew;
  });
  return [...best, ...rest];
}

function missingIndex(query: string): string | undefined {
  const language = resolveLemma(query, {})?.language;
  if (!language) return undefined;
  const name = language === 'greek' ? 'The index of Greek words' : 'The index of Hebrew words';
  return whyMissing({ path: `/data/${language}-strongs-index.json`, name });
}

/** It names its verses or its word, so that nothing is left for a model to guess. */
function isExact(query: string): boolean {
  return (
    isStrongsNumber(query) || hasGreekOrHebrew(query) || parseQueryReferences(query).length > 0
  );
}
