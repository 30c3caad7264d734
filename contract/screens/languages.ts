import type { InterlinearWord } from '../interlinear';
import type { GuidedSearch } from '../morphologySearch';
import type { VerseNavData } from './bible';

export interface LexiconWord {
  strongs?: string | null;
  lemma?: string | null;
  lang?: 'greek' | 'hebrew' | null;
}

export interface WordStudyRequest {
  view?: 'word' | 'search' | 'english';
  /** The word whose originals the view 'english' lists. */
  english?: string;
  from?: 'reader';
  strong?: string;
  lemma?: string | null;
  lang?: 'greek' | 'hebrew';
  /** The parsing code of the form in question. */
  parse?: string;
  /** A word of a verse, shown in a tab of its own. */
  word?: InterlinearWord;
  currentRef?: string | null;
  /** The morphology search to run, and the state of one to restore. */
  search?: { strong?: string; guided?: GuidedSearch } | null;
  morph?: object;
  /** What a tab keeps of itself: its side panes, its history, and the word beside a search. */
  panes?: object;
  hist?: object | null;
  wordBack?: object | null;
}

export interface LanguageScreens {
  /**
   * `view` names one of its views, and `highlight` marks a word of the verse. The passage as it is
   * written stands in `reference`; `lemma` is looked up in the lexicon.
   */
  'ORIGINAL LANGUAGES': Partial<VerseNavData> & { reference?: string; lemma?: string };
  'HEBREW OT': Partial<VerseNavData>;
  'LATIN NT': Partial<VerseNavData>;
  'GERMAN NT': Partial<VerseNavData>;
  'SIDE BY SIDE': Partial<VerseNavData> & { version?: string };
  LEXICON: LexiconWord;
  'HEBREW LEXICON': { strongs?: string };
  'WORD STUDY': WordStudyRequest;
}
