/*
 * Puts together the student's page from a study and a level. The study is first fitted to the age
 * by studyForAge, and everything on the page is read from that result, not from the whole study.
 * The level then picks the points and questions by its id and decides whether Greek and Hebrew
 * terms are shown.
 */
import { createDice } from '@core/dice';
import type { CharacterStudy } from '../characters/characterStudy';
import type { AgeLevel, DifficultyLevel } from '../characters/difficultyLevels';
import { studyForAge } from '../characters/youngest';
import { type MemoryVerseFillIn, makeFillIn } from './fillIn';

/** The student's page of one week. */
export interface CharacterHandout
  extends Pick<
    CharacterStudy,
    | 'title'
    | 'week'
    | 'category'
    | 'testament'
    | 'keyScriptures'
    | 'memoryVerse'
    | 'greekTerms'
    | 'hebrewTerms'
    | 'librarySearchTerms'
    | 'relatedCharacters'
    | 'keywords'
  > {
  introduction: string;
  keyPoints: string[];
  applicationPoints: string[];
  discussionQuestions: string[];
  memoryVerseFillIn: MemoryVerseFillIn;
  difficulty: string;
  ageGroup: AgeLevel;
}

/**
 * Used for every level in place of the level's own blanksPercent.
 */
const BLANKED_SHARE = 0.15;

export function buildCharacterHandout(
  wholeStudy: CharacterStudy,
  level: DifficultyLevel,
): CharacterHandout {
  const study = studyForAge(wholeStudy, level.id);
  const { name, title, outline, memoryVerse, greekTerms, hebrewTerms } = study;
  const readsOriginals = level.id === 'teen' || level.id === 'adult';
  // Ten words give 1.5, so 2 blanks. split returns at least one piece, so the count is 1 or more
  // and makeFillIn does not fall back to the level's share.
  const blankCount = Math.ceil(memoryVerse.text.split(' ').length * BLANKED_SHARE);
  return {
    title: `${name}: ${title}`,
    week: study.week,
    category: study.category,
    testament: study.testament,
    introduction: outline.introduction,
    keyPoints: outline.keyPoints,
    applicationPoints: outline.applicationPoints[level.id],
    discussionQuestions: outline.discussionQuestions[level.id],
    keyScriptures: study.keyScriptures,
    memoryVerse,
    // The same blanks each time, or the answers would not fit the printed sheet.
    memoryVerseFillIn: makeFillIn(memoryVerse.text, level, { blankCount, dice: createDice(1) }),
    greekTerms: readsOriginals ? greekTerms : [],
    hebrewTerms: readsOriginals ? hebrewTerms : [],
    librarySearchTerms: study.librarySearchTerms,
    relatedCharacters: study.relatedCharacters,
    keywords: study.keywords,
    difficulty: level.name,
    ageGroup: level.id,
  };
}
