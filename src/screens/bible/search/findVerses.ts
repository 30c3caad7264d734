import type { BibleSearchResult } from '@contract/bibleSearch';
import { hasGreekOrHebrew, isStrongsNumber, resolveLemma } from '@core/search/lemmas';
import { parseQueryReferences } from '@core/search/queryReferences';
import { bibleService } from '@/scripture/bibleService';
import { whyMissing } from '@/store/contentStatus';
import { failedTo } from '@/utils/errorReports';
import { readTypedQuery } from './typedQuery';

export interface FoundVerses {
  hits: BibleSearchResult[];
  /** No language model could be asked. */
  isUnassisted?: boolean;
  /** Why a Greek or Hebrew word could not be looked for. */
  missing?: string;
  hasFailed?: boolean;
}

/** By meaning where a language model can help, and else by words. Waits for the index. */
export async function findVerses(typed: string, version: string): Promise<FoundVerses> {
  const asked = readTypedQuery(typed);
  if (asked.kind !== 'words') return { hits: [] };
  const { query, testament } = asked;
  const translation = version.toLowerCase();
  const findWords = async () => {
    const hits = await bibleService.searchBibleAsync(query, translation, { testament });
    return hits.slice(0, 100);
  };
  try {
    // The search connects itself to the service.
    await import('@/shared/search/bibleSearchEngine');
    if (isExact(query)) {
      const hits = await findWords();
      return { hits, missing: hits.length === 0 ? missingIndex(query) : undefined };
    }
    const [hasModels, hits] = await Promise.all([
      bibleService.checkOllamaAvailable(),
      bibleService
        .aiSearchBibleAsync(query, translation, { testament })
        .catch(failedTo('search by meaning', [])),
    ]);
    // Topics that no model has chosen are a guess; the search by words weighs them against its own.
    const isChosen = hits.some(({ semanticMatch, aiSelected }) => semanticMatch || aiSelected);
    const best = isChosen ? hits.slice(0, 100) : await findWords();
    return { hits: best, isUnassisted: !hasModels && !isChosen };
  } catch (error) {
    console.error('[BibleSearch] search failed:', error);
    return { hits: [], hasFailed: true };
  }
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
