/** What the user has written, and its hashtags. */
import type { ScreenTarget } from '@contract/navigation';
import { fuzzyRanker } from '@core/text/fuzzy/fuzzyRanker';
import { plural } from '@core/text/plural';
import { corpusIndex } from '../corpusIndex/corpusIndex';
import { type Source, sourceDocuments } from '../tags/sources';
import { tagCounts } from '../tags/tagIndex';
import { openTarget } from './openTarget';
import type { SearchProvider, SearchResult } from './registry';

/**
 * Measured on the trimmed query, so blanks around a single letter do not make it long enough.
 */
const SHORTEST_QUERY = 2;
const MIN_COVERAGE = 0.6;
const MOST_DOCUMENTS = 40;
const MOST_TAGS = 20;
const SNIPPET_LENGTH = 160;

type WritingResult = SearchResult & { source: Source; _nav: ScreenTarget };

export const writingProvider: SearchProvider<WritingResult> = {
  id: 'yourwork',
  name: 'Your Work',
  icon: 'notes',
  color: '#1a5a8a',
  priority: 90,
  search: searchWriting,
  onOpen: openTarget,
};

/**
 * Scores every document, drops those without a match, sorts the best first and cuts the list
 * before any snippet is made, so only the documents that are kept have their text normalized here.
 */
async function searchWriting(query: string): Promise<WritingResult[]> {
  if (query.trim().length < SHORTEST_QUERY) return [];
  try {
    const documents = await sourceDocuments();
    const texts = documents.map(({ text }) => text);
    // The query is read once, against the corpus vocabulary together with the user's own texts, so
    // words that occur only in the user's writing are among the known ones too. The result then
    // serves for every document.
    const words = fuzzyRanker.readQuery(query, [await corpusIndex.vocabulary(), ...texts]);
    // The score is turned into a relevance from 60 upwards: a score of 0.5 gives 60 + 60 × 0.5 =
    // 90.
    return documents
      .map((document) => ({
        document,
        score: fuzzyRanker.scoreText(words, document.text, { minCoverage: MIN_COVERAGE }),
      }))
      .filter(({ score }) => score > 0)
      .sort((a, b) => b.score - a.score)
      .slice(0, MOST_DOCUMENTS)
      .map(({ document: { ref, text, source, nav }, score }) => ({
        _relevance: Math.round(60 + 60 * score),
        title: ref,
        snippet: fuzzyRanker.normalize(text).slice(0, SNIPPET_LENGTH),
        source,
        _nav: nav,
      }));
  } catch (error) {
    // A failure is logged and answered like a search without matches, so the caller gets a list
    // either way.
    console.error('[searchProviders] yourwork error:', error);
    return [];
  }
}

type TagResult = SearchResult & { tag: string };

export const hashtagProvider: SearchProvider<TagResult> = {
  id: 'hashtags',
  name: 'Hashtags',
  icon: 'tag',
  color: '#8a5a1a',
  priority: 70,
  search: searchTags,
};

async function searchTags(query: string): Promise<TagResult[]> {
  if (query.trim().length < SHORTEST_QUERY) return [];
  try {
    // Only the tag's text is ranked; the count is merely shown. As tagCounts gets no options,
    // typing on can reuse its kept answer.
    const ranked = fuzzyRanker.rankItems(await tagCounts(), query, [({ tag }) => tag], {
      minCoverage: MIN_COVERAGE,
      vocabulary: await corpusIndex.vocabulary(),
    });
    // All tags get the same relevance, so their order among themselves is the one that rankItems
    // gave.
    return ranked.slice(0, MOST_TAGS).map(({ tag, count }) => {
      return { _relevance: 70, title: `#${tag}`, snippet: plural(count, 'mention'), tag };
    });
  } catch (error) {
    console.error('[searchProviders] hashtags error:', error);
    return [];
  }
}
