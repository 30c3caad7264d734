import type { AgeLevel } from './difficultyLevels';

/** One week of the course. */
export interface CharacterStudy {
  week: number;
  name: string;
  title: string;
  testament: 'Old' | 'New';
  category: string;
  /** The passages of the story, the main one first. */
  keyScriptures: string[];
  memoryVerse: MemoryVerse;
  outline: StudyOutline;
  keywords: string[];
  relatedCharacters: string[];
  /** Under which the library treats the character. */
  librarySearchTerms: string[];
  greekTerms: GreekTerm[];
  hebrewTerms: HebrewTerm[];
}

/** As it is written down: the words of the memory verse come from the KJV. */
export interface StudyRecord extends Omit<CharacterStudy, 'memoryVerse'> {
  memoryVerse: string;
}

export interface MemoryVerse {
  ref: string;
  text: string;
}

interface StudyOutline {
  introduction: string;
  keyPoints: string[];
  applicationPoints: Record<AgeLevel, string[]>;
  discussionQuestions: Record<AgeLevel, string[]>;
}

/** Without what tells two of one name apart, as in "Mary (Mother of Jesus)". */
export const nameAlone = (name: string) => name.replace(/ \(.*\)/, '');

interface Term {
  transliteration: string;
  meaning: string;
  /** "H120"; a phrase joins the numbers of its words, as in "H1368+H2428". */
  strongs: string;
}

interface GreekTerm extends Term {
  greek: string;
}

interface HebrewTerm extends Term {
  hebrew: string;
}
