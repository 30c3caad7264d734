import type { BibleSearchOptions, BibleSearchResult } from '@contract/bibleSearch';
import type { StrongsIndex } from '@contract/searchIndexes';
import { type LemmaResolution, resolveLemma as resolveIn } from '@core/search/lemmas';
import { parseVerseKey } from '@core/search/verseNumbers';
import { contentFile } from '@/store/contentLoader';
import { failedTo } from '@/utils/errorReports';
import { ensureTranslation, initialize } from './bibleIndex';
import { verseHits } from './verseHits';

const files = {
  greek: contentFile<StrongsIndex>('/data/greek-strongs-index.json'),
  hebrew: contentFile<StrongsIndex>('/data/hebrew-strongs-index.json'),
};

export async function loadStrongsIndex(language: 'greek' | 'hebrew'): Promise<StrongsIndex> {
  if (!Object.hasOwn(files, language))
    throw new Error('loadStrongsIndex: language must be greek or hebrew');
  return files[language].load();
}

/** By the indexes that have been loaded so far. */
export function resolveLemma(text: string): LemmaResolution | null {
  return resolveIn(text, { greek: files.greek.loaded(), hebrew: files.hebrew.loaded() });
}

/** The words, by Strong's number, that a Greek or Hebrew form may be of: the likeliest first. */
export async function findNumbersOfForm(form: string): Promise<string[]> {
  const language = resolveLemma(form)?.language;
  if (!language) return [];
  await loadStrongsIndex(language);
  const { strongs, alternates = [] } = resolveLemma(form) ?? {};
  return strongs ? [strongs, ...alternates] : [];
}

/** The verses where a Greek or Hebrew word stands, which is given in any form or by its number. */
export async function lemmaSearch(
  strongsOrWord: string,
  options: BibleSearchOptions = {},
): Promise<BibleSearchResult[]> {
  const language = resolveLemma(strongsOrWord)?.language;
  if (!language) return [];
  await initialize();
  const [index] = await Promise.all([
    loadStrongsIndex(language).catch(failedTo('load the index of words', null)),
    ensureTranslation(options.translation),
  ]);
  const { strongs, lemma = null } = resolveLemma(strongsOrWord) ?? {};
  if (!index || !strongs) return [];

  const gloss = index.glosses[strongs] ?? '';
  const formCount = index.forms[strongs] ?? 0;
  const kind = { score: 800, matchType: 'lemma', strongs, lemma, gloss, formCount } as const;
  return (index.verses[strongs] ?? [])
    .flatMap((key) => verseHits(parseVerseKey(key), options, kind))
    .slice(0, options.limit || 200);
}
