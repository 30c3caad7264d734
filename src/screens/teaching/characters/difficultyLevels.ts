/**
 * Holds the settings that fit the course to five age groups, from puzzle sizes to the kind of
 * questions. The picker lists the levels in the order of the record, stores only an id, and uses
 * isAgeLevel to turn a stored string back into a key. The union and the record go together: a new
 * age needs an entry in both, and texts of its own in every study.
 */
export type AgeLevel = 'preschool' | 'elementary' | 'preteen' | 'teen' | 'adult';

/** How hard the worksheets of an age group are. */
export interface DifficultyLevel {
  /**
   * Repeats the key of its entry. The picker stores this id and later looks the level up by it, so
   * the two must agree.
   */
  id: AgeLevel;
  name: string;
  ages: string;
  /** The sides of the square puzzles, in letters. */
  wordSearchSize: number;
  crosswordSize: number;
  /**
   * In no level is this more than the side of either puzzle, so the longest word still fits: 4
   * letters in squares of 5 and 6 for preschool, 15 in squares of 15 and 18 for adults.
   */
  maxWordLength: number;
  /** The share of words that a fill-in leaves blank when it is given no number. */
  blanksPercent: number;
  questionTypes: string[];
  vocabLevel: string;
  description: string;
}

/** Youngest first. */
export const DIFFICULTY_LEVELS: Record<AgeLevel, DifficultyLevel> = {
  preschool: {
    id: 'preschool',
    name: 'Preschool',
    ages: '2-4',
    wordSearchSize: 6,
    crosswordSize: 5,
    maxWordLength: 4,
    blanksPercent: 0.08,
    questionTypes: ['simple-recall'],
    vocabLevel: 'basic',
    description: 'Simple words, large letters, basic concepts',
  },
  elementary: {
    id: 'elementary',
    name: 'Elementary',
    ages: '5-10',
    wordSearchSize: 10,
    crosswordSize: 8,
    maxWordLength: 7,
    blanksPercent: 0.12,
    questionTypes: ['recall', 'matching'],
    vocabLevel: 'simple',
    description: 'Short sentences, key vocabulary, story-focused',
  },
  preteen: {
    id: 'preteen',
    name: 'Pre-Teen',
    ages: '11-12',
    wordSearchSize: 12,
    crosswordSize: 10,
    maxWordLength: 9,
    blanksPercent: 0.18,
    questionTypes: ['recall', 'matching', 'fill-blank'],
    vocabLevel: 'intermediate',
    description: 'Deeper questions, some application, more vocabulary',
  },
  teen: {
    id: 'teen',
    name: 'High School',
    ages: '13-18',
    wordSearchSize: 15,
    crosswordSize: 12,
    maxWordLength: 12,
    blanksPercent: 0.22,
    questionTypes: ['recall', 'matching', 'fill-blank', 'short-answer', 'application'],
    vocabLevel: 'advanced',
    description: 'Critical thinking, Greek/Hebrew terms, theological depth',
  },
  adult: {
    id: 'adult',
    name: 'Adult',
    ages: '18+',
    wordSearchSize: 18,
    crosswordSize: 15,
    maxWordLength: 15,
    blanksPercent: 0.28,
    questionTypes: ['recall', 'fill-blank', 'short-answer', 'application', 'essay', 'greek-study'],
    vocabLevel: 'scholarly',
    description: 'Full theological analysis, original languages, scholarly depth',
  },
};

export function isAgeLevel(id: string): id is AgeLevel {
  // Only the record's own keys count. With the in operator, inherited names such as "toString"
  // would pass as levels.
  return Object.hasOwn(DIFFICULTY_LEVELS, id);
}
