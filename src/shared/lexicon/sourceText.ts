import type { GreekArticles } from '@contract/lexicons';
import { type Language, strongsKey, withFourDigits, wordLanguage } from '@core/text/wordLanguage';
import { loadLexiconFile } from './files';
import { fullEntryText, loadLexiconBookIndex } from './lexiconBooks';
import { findLexiconSource } from './sources';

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
  const source = findLexiconSource(sourceId, 'greek');
  const isHebrew = (wordLanguage({ strongs, lemma }) ?? lang) === 'hebrew';
  if (!source?.book || isHebrew) return null;

  if (await loadLexiconBookIndex(source.book, lemma)) {
    // Liddell and Scott have no Strong's numbers.
    return fullEntryText(source.book, { num: source.id === 'lsj' ? null : strongs, lemma });
  }
  if (source.id === 'abbott') return readAbbottSmith(strongs);
  throw new Error(`no index of ${source.label}`);
}

/** Without the library's lexicons, from the file that the Greek lexicon brings along. */
async function readAbbottSmith(strongs: string | null | undefined): Promise<string | null> {
  const articles = await loadLexiconFile<GreekArticles>('/data/lexicon-greek.json');
  return articles[withFourDigits(strongsKey(strongs))]?.article || null;
}
