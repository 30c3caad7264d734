import type { Language } from '@core/text/wordLanguage';
import { createContext, useContext } from 'react';
import { openScreen } from '@/kit/openScreen';

interface WordToStudy {
  strong?: string | null;
  lemma?: string | null;
  lang?: Language | null;
}

/** Always in a new tab, so that words can be compared. */
export function openWordStudy({ strong, lemma, lang }: WordToStudy): void {
  const data = {
    ...(strong && { strong }),
    ...(lemma && { lemma }),
    lang: lang ?? (strong?.startsWith('H') ? 'hebrew' : 'greek'),
  } as const;
  openScreen('WORD STUDY', data, 'newTab');
}

/** Word Study gives one that studies the word in the tab in which it was clicked. */
export const WordStudyOpenerContext = createContext(openWordStudy);

export function useWordStudyOpener(): typeof openWordStudy {
  return useContext(WordStudyOpenerContext);
}
