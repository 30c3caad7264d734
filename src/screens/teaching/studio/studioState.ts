import { createObservable, type Observable } from '@/utils/observable';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import { type CourseLesson, emptyCourseLesson } from '../courses/courseLesson';
import {
  EMPTY_QUESTION,
  EMPTY_SOCRATIC_LESSON,
  EMPTY_STANDARD_LESSON,
  type SocraticLesson,
  type SocraticQuestions,
  type StandardLesson,
} from '../lessons/lesson';
import { type ClassTypeId, isClassTypeId } from './classTypes';

/** What the screen shows: a class type's own page, or one of these. */
export type StudioMode = ClassTypeId | 'selector' | 'builder' | 'savedCurricula';

export interface Course {
  curriculumName: string;
  description: string;
  /** An id of `AGE_GROUPS`. */
  ageGroup: string;
  topic: string;
  book: string;
  lessons: CourseLesson[];
  numWeeks: number;
}

/** All that the pages of one Curriculum Studio tab work on. It goes with the tab. */
export interface StudioState extends Course, SocraticQuestions {
  mode: StudioMode;
  /** Of the class being made; a saved course may have a type outside the catalogue. */
  classType: string | null;
  /** The lessons as they were last opened or saved: any others hold unsaved work. */
  savedLessons: CourseLesson[];
  selectedCharacter: CharacterStudy | null;
  selectedDifficulty: DifficultyLevel | null;
  /** Lessons that the search service is writing. */
  runningRequests: number;
  standardLesson: StandardLesson;
  socraticLesson: SocraticLesson;
}

export type Studio = Observable<StudioState>;

export function createStudio(): Studio {
  const twoQuestions = () => [EMPTY_QUESTION, EMPTY_QUESTION];
  const lessons: CourseLesson[] = [];
  return createObservable<StudioState>({
    mode: 'selector',
    classType: null,
    curriculumName: '',
    description: '',
    ageGroup: 'adult',
    topic: '',
    book: '',
    lessons,
    savedLessons: lessons,
    numWeeks: 13,
    runningRequests: 0,
    selectedCharacter: null,
    selectedDifficulty: null,
    standardLesson: EMPTY_STANDARD_LESSON,
    socraticLesson: EMPTY_SOCRATIC_LESSON,
    openingQuestions: twoQuestions(),
    probingQuestions: twoQuestions(),
    closingQuestions: twoQuestions(),
  });
}

export function startClassType(studio: Studio, classType: string): void {
  if (isClassTypeId(classType)) {
    studio.set({ classType, mode: classType, selectedCharacter: null });
    return;
  }
  studio.set({ classType, mode: 'builder' });
  const { lessons, savedLessons, numWeeks } = studio.get();
  if (lessons !== savedLessons) return;
  const weeks = Array.from({ length: numWeeks }, (_, at) => at + 1);
  // A new course that kept the name of a saved one would take its place.
  studio.set({ curriculumName: '', description: '', lessons: weeks.map(emptyCourseLesson) });
}

/** What was written stays, for when its page is opened again. */
export function backToSelector(studio: Studio): void {
  studio.set({ mode: 'selector', classType: null });
}
