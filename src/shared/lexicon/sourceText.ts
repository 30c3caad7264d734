import type { GreekArticles } from '@contract/lexicons';
import { type Language, strongsKey, wordLanguage } from '@core/text/wordLanguage';
import { loadLexiconFile } from './files';

export interface LexiconQuery {
  strongs?: string | null;
  lemma?: string | null;
  lang?: Language | null;
}

/**
 * A Greek word's article in another lexicon than the built-in one. Null when that has no entry;
 * rejects when it cannot be read.
 */
export async function lexiconSourceText(
  sourceId: string,
  { strongs, lemma, lang }: LexiconQuery,
): Promise<string | null> {
  const isHebrew = (wordLanguage({ strongs, lemma }) ?? lang) === 'hebrew';
  if (isHebrew || sourceId !== 'abbott') return null;

  const articles = await loadLexiconFile<GreekArticles>('/data/lexicon-greek.json');
  const [, digits] = strongsKey(strongs).split('G');
  return (digits && articles[`G${digits.padStart(4, '0')}`]?.article) || null;
}
