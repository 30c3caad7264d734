import { createContext, useContext } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import type { PeopleVocab } from '@/shared/search/tags/peopleNames';
import type { StudyActions } from './actions';
import type { Verse } from './verseTab';

export interface Study {
  verse: Verse;
  /** "John 3:16" */
  reference: string;
  actions: StudyActions;
  screen: ScreenProps<'VERSE STUDY'>;
  /** Whether a text has the words that narrow the panels. */
  matches(text: string | null | undefined): boolean;
  isNarrowed: boolean;
  /** Undefined until the library's authors are known. */
  people?: PeopleVocab;
}

export const StudyContext = createContext<Study | null>(null);

export function useStudy(): Study {
  const study = useContext(StudyContext);
  if (!study) throw new Error('outside Verse Study');
  return study;
}
