import { getPreferredVersion } from '@/scripture/preferences';
import { bibleSearchEngine } from '@/shared/search/bibleSearchEngine';

const LIMIT = 4000;

/**
 * The verses of the user's own version that have the word itself, not a word like it, a place or a
 * topic of that name.
 */
export async function searchVerses(word: string) {
  const version = getPreferredVersion().toLowerCase();
  await bibleSearchEngine.initialize();
  const isThere = await bibleSearchEngine.ensureTranslation(version);
  if (!isThere) throw new Error(`The text of ${version} could not be loaded.`);
  const hits = bibleSearchEngine.search(word, { translation: version, limit: LIMIT });
  return hits.expansion?.kind === 'lexical' ? [] : hits;
}
