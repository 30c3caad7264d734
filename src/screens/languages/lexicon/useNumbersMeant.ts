import { hasGreekOrHebrew, resolveLemma } from '@core/search/lemmas';
import type { Language } from '@core/text/wordLanguage';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { findNumbersOfForm } from '@/shared/search/bible/lemmaSearch';
import { findNumbersBySound } from '@/shared/words/wordSounds';
import { failedTo } from '@/utils/errorReports';
import { findNumbersBehind, hasEnglishWord } from '../wordStudy/english/lookUpEnglish';

const NONE: readonly string[] = [];

/** The words, by Strong's number, that a search text may mean though their entries do not have it. */
export function useNumbersMeant(text: string, language: Language): readonly string[] {
  const found = useMemo(
    () => findNumbersMeant(text.trim(), language).catch(failedTo('find what was meant', NONE)),
    [text, language],
  );
  return useSettled(found) ?? NONE;
}

/**
 * Of any form of a Greek or Hebrew word, in its own letters or as it sounds, and of English ones by
 * which the KJV renders them.
 */
export async function findNumbersMeant(
  text: string,
  language: Language,
): Promise<readonly string[]> {
  if (!hasGreekOrHebrew(text)) {
    const behind = await findNumbersBehind(text, language);
    const alike = (await hasEnglishWord(text)) ? [] : await findNumbersBySound(text, language);
    return [...new Set([...behind, ...alike])];
  }
  return resolveLemma(text, {})?.language === language ? findNumbersOfForm(text) : NONE;
}
