import type { VerseNote } from '@contract/verseStudy';

/** A verse as it is written here. The build adds the words of the Bible, lexicon and books. */
export interface DisputedVerse {
  verse: string;
  topic: string;
  plain: string;
  simple: string;
  full: string;
  supporting: VerseNote[];
  words: { strongs: string; split: string }[];
  stakes: string;
  question: string;
  lineage: string;
  /** Two, or more where Christians are divided in more ways. */
  views: View[];
}

/** A side as its own holders would put it. */
export interface View {
  label: string;
  tag: string;
  summary: string;
  claim: {
    headline: string;
    explanation: string;
    word?: { strongs: string; note: string };
    evidence: VerseNote[];
    quotations: Quotation[];
  };
}

/** A passage of a debate or commentary, told by its first words. */
export interface Quotation {
  /** A debate's id, or the slug of a commentary. */
  work: string;
  opening: string;
  /** Where the commentary says it, if not on the verse itself. */
  on?: string;
}
