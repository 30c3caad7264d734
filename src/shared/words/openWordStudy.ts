import { emit } from '@contract/events';
import type { Language } from '@core/text/wordLanguage';
import { createContext, useContext } from 'react';

export interface WordToStudy {
  strong?: string | null;
  lemma?: string | null;
  lang?: Language | null;
}

/** Always in a new tab, so that words can be compared. */
export function openWordStudy({ strong, lemma, lang }: WordToStudy): void {
  emit('qm-open-in-quadrant', {
    module: 'WORD STUDY',
    data: {
      ...(strong && { strong }),
      ...(lemma && { lemma }),
      lang: lang ?? (strong?.startsWith('H') ? 'hebrew' : 'greek'),
      _alwaysNew: true,
      _ts: Date.now(),
    },
  });
}

/** Word Study gives one that studies the word in the tab in which it was clicked. */
export const WordStudyOpenerContext = createContext(openWordStudy);

export function useWordStudyOpener(): typeof openWordStudy {
  return useContext(WordStudyOpenerContext);
}
