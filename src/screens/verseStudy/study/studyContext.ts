import { createContext, useContext } from 'react';
import type { PeopleVocab } from '@/shared/search/tags/peopleNames';
import type { StudyActions } from './actions';
import type { Verse } from './verseTab';

/** What the user has chosen in the panels. A panel that is not drawn for a while finds it again. */
interface PanelChoices {
  /** Of the library's books. */
  shelf: string;
  showsAllBooks: boolean;
  /** The row's place, so that the next verse has the same one open; -1 for none. */
  openCommentary: number;
  showsNotesOnBook: boolean;
  hashtag: string;
  person: string;
}

export const FIRST_CHOICES: PanelChoices = {
  shelf: 'all',
  showsAllBooks: false,
  openCommentary: 0,
  showsNotesOnBook: false,
  hashtag: '',
  person: '',
};

export interface Study {
  verse: Verse;
  /** "John 3:16" */
  reference: string;
  actions: StudyActions;
  /** Whether a text has the words that narrow the panels. */
  matches(text: string | null | undefined): boolean;
  isNarrowed: boolean;
  /** Undefined until the library's authors are known. */
  people?: PeopleVocab;
  choices: PanelChoices;
  choose(changes: Partial<PanelChoices>): void;
}

export const StudyContext = createContext<Study | null>(null);

export function useStudy(): Study {
  const study = useContext(StudyContext);
  if (!study) throw new Error('outside Verse Study');
  return study;
}
