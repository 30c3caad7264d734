/** What the screens tell of much-disputed verses. */
import type { Printed } from './printed';

/** By verse: "Acts 2:38". */
export const VERSE_TOPICS_FILE = '/data/verse-topics.json';
export const VERSE_DEBATES_FILE = '/data/verse-debates.json';

export interface VerseTopic {
  topic: string;
  topicSlug: string;
  verseText: Printed;
  summary: {
    plain: string;
    /** In simpler words. */
    thirdGrade: string;
    fullSummary: string;
    supportingVerses: VerseNote[];
  };
  wordStudy: {
    primaryWords: PrimaryWord[];
    /** Ids of the library's catalogue. */
    libraryBookHints: number[];
  };
  lineage: {
    summary: string;
    primaryAdvocates: Advocate[];
  };
}

export interface VerseNote {
  ref: string;
  note: string;
}

export interface PrimaryWord {
  greek: string;
  transliteration: string;
  /** "G0907", as in the lemma table. */
  strongs: string;
  partOfSpeech: string;
  /** How each lexicon's entry begins. */
  lexiconDefs?: { lexicon: string; def: string }[];
  concordanceUses?: string;
  interpretiveSplit: string;
}

export interface Advocate {
  author: string;
  year: string;
  /** The id of the view that he holds. */
  position: string;
  keyWork: string;
  words: Printed;
}

export interface VerseDebate {
  topic: string;
  summary: string;
  stakes: string;
  views: DebateView[];
}

export interface DebateView {
  /** "view-a", "view-b" and so on. */
  id: string;
  label: string;
  tag: string;
  shortSummary: string;
  claims: DebateClaim[];
}

export interface DebateClaim {
  id: string;
  headline: string;
  confidence: ClaimConfidence;
  explanation: string;
  greek?: DebatedWord;
  evidence: VerseNote[];
  voices: DebateVoice[];
}

export type ClaimConfidence =
  'very high' | 'high' | 'strong' | 'medium' | 'moderate' | 'low' | 'weak' | 'debated';

export interface DebatedWord {
  word: string;
  transliteration: string;
  strongs: string;
  gloss: string;
  parsing?: string;
  note: string;
}

export interface DebateVoice {
  author: string;
  /** "1755", or "1755, on Acts 22:16" for what he says of another verse. */
  year: string;
  work: string;
  snippet: Printed;
}
