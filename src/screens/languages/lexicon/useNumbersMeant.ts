import { hasGreekOrHebrew, resolveLemma } from '@core/search/lemmas';
import type { Language } from '@core/text/wordLanguage';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { loadStrongsIndex } from '@/shared/search/bible/lemmaSearch';
import { failedTo } from '@/utils/errorReports';
import { findNumbersBehind } from '../wordStudy/english/lookUpEnglish';

const NONE: readonly string[] = [];

/** The words, by Strong's number, that a search text may mean though their entries do not have it. */
export function useNumbersMeant(text: string, language: Language): readonly string[] {
  const found = useMemo(
    () => findNumbersMeant(text.trim(), language).catch(failedTo('find what was meant', NONE)),
    [text, language],
  );
  return useSettled(found) ?? NONE;
}

/** Of any form of a Greek or Hebrew word, and of an English one by which the KJV renders them. */
export async function findNumbersMeant(
  text: string,
  language: Language,
): Promise<readonly string[]> {
  if (!hasGreekOrHebrew(text)) return findNumbersBehind(text, language);
  if (resolveLemma(text, {})?.language !== language) return NONE;
  const index = await loadStrongsIndex(language);
  const { strongs, alternates = [] } = resolveLemma(text, { [language]: index }) ?? {};
  return strongs ? [strongs, ...alternates] : NONE;
}
