import { createContext, useContext } from 'react';
import type { SectionContext } from '../sections/registry';

export const WordStudyContext = createContext<SectionContext | null>(null);

/** The studied word, for all that is drawn once it is known. */
export function useStudy(): SectionContext {
  const study = useContext(WordStudyContext);
  if (!study) throw new Error('No word is being studied here');
  return study;
}
