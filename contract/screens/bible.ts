/** The word to mark in a verse. */
export interface WordHighlight {
  strong: string;
  lemma?: string | null;
  lang?: 'greek' | 'hebrew';
}

/** Opens a reader at a verse, in English numbering. */
export type VerseNavData = {
  book: string;
  chapter: number;
  verse?: number | null;
  action?: string;
  view?: string;
  highlight?: WordHighlight;
  /** A version for the Bible screen to change to. */
  translation?: string;
  _ts?: number;
};

export interface BibleScreens {
  /** What is left out stays as it is shown. */
  'BIBLE TEXTS': Partial<VerseNavData> & {
    openMarginNote?: string;
    reference?: string;
    fromNotes?: boolean;
    /** The title of the debate that leads there. */
    fromDebate?: string;
    /** Shows what the early manuscripts have at the verse. */
    manuscripts?: boolean;
    /** Without a second text beside it, for that leaves a verse no menu. */
    isAlone?: boolean;
  };
}
