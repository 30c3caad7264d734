import { offerUndo } from '@/kit/offerUndo';
import { createObservable, type Observable } from '@/utils/observable';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import { type CourseLesson, emptyCourseLesson, type LessonId } from '../courses/courseLesson';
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

/** The saved class that work was opened from, or saved as. Only that work ever takes its place. */
export interface Origin {
  id: string;
  /** What the page had as its title, and the class as its body. */
  title: string;
  body: string;
  /** Of the copy in which the sync leaves it, should another device's text take its place. */
  copyId?: string;
}

/** What the teacher writes: a course, a standard lesson and a Socratic one. */
export interface StudioWork extends Course, SocraticQuestions {
  courseOrigin?: Origin;
  standardLesson: StandardLesson;
  standardOrigin?: Origin;
  socraticLesson: SocraticLesson;
  socraticOrigin?: Origin;
  /** What stood in the course before it was generated, the latest first. */
  replacedLessons: CourseLesson[][];
}

/** All that the pages of one Curriculum Studio tab work on. */
export interface StudioState extends StudioWork {
  mode: StudioMode;
  /** Of the class being made; a saved course may have a type outside the catalogue. */
  classType: string | null;
  /** The work as it was last opened or saved. */
  saved: StudioWork;
  selectedCharacter: CharacterStudy | null;
  selectedDifficulty: DifficultyLevel | null;
  /** Whose fields are shown. */
  openLessons: LessonId[];
  /** Those that another window or device has deleted since: saving the course brings them back. */
  deletedLessons: LessonId[];
  /** Lessons that the search service is writing. */
  runningRequests: number;
}

export type Studio = Observable<StudioState>;

const TWO_QUESTIONS = [EMPTY_QUESTION, EMPTY_QUESTION];

const NO_WORK: StudioWork = {
  curriculumName: '',
  description: '',
  ageGroup: 'adult',
  topic: '',
  book: '',
  lessons: [],
  numWeeks: 13,
  standardLesson: EMPTY_STANDARD_LESSON,
  socraticLesson: EMPTY_SOCRATIC_LESSON,
  openingQuestions: TWO_QUESTIONS,
  probingQuestions: TWO_QUESTIONS,
  closingQuestions: TWO_QUESTIONS,
  replacedLessons: [],
};

/** The fields that are saved together. */
const SAVED_TOGETHER: (keyof StudioWork)[][] = [
  [
    ...(['curriculumName', 'description', 'ageGroup', 'topic', 'book', 'lessons'] as const),
    ...(['numWeeks', 'courseOrigin'] as const),
  ],
  ['standardLesson', 'standardOrigin'],
  [
    ...(['socraticLesson', 'openingQuestions', 'probingQuestions', 'closingQuestions'] as const),
    'socraticOrigin',
  ],
  // They can be brought back also after the course was saved without them.
  ['replacedLessons'],
];

/** Where each page remembers the saved class on it. */
export const ORIGINS: Partial<
  Record<StudioMode, 'courseOrigin' | 'standardOrigin' | 'socraticOrigin'>
> = {
  builder: 'courseOrigin',
  standardBibleClass: 'standardOrigin',
  socraticBibleClass: 'socraticOrigin',
};

/** Each with no saved class behind it. */
const NEW_LESSONS: Partial<Record<ClassTypeId, Partial<StudioWork>>> = {
  standardBibleClass: { standardLesson: EMPTY_STANDARD_LESSON, standardOrigin: undefined },
  socraticBibleClass: {
    socraticLesson: EMPTY_SOCRATIC_LESSON,
    openingQuestions: TWO_QUESTIONS,
    probingQuestions: TWO_QUESTIONS,
    closingQuestions: TWO_QUESTIONS,
    socraticOrigin: undefined,
  },
};

export function createStudio(): Studio {
  return createObservable<StudioState>({
    ...NO_WORK,
    saved: NO_WORK,
    mode: 'selector',
    classType: null,
    openLessons: [],
    deletedLessons: [],
    runningRequests: 0,
    selectedCharacter: null,
    selectedDifficulty: null,
  });
}

export function unsavedWork(studio: Studio): Partial<StudioWork> {
  const { saved, ...work } = studio.get();
  const isChanged = (field: keyof StudioWork) =>
    JSON.stringify(work[field]) !== JSON.stringify(saved[field]);
  const unsaved = SAVED_TOGETHER.filter((fields) => fields.some(isChanged)).flat();
  return Object.fromEntries(unsaved.map((field) => [field, work[field]]));
}

/** Whether a page of the studio, when it opens, has work that no saved class holds. */
export function hasUnsaved(studio: Studio, page: StudioMode): boolean {
  const origin = ORIGINS[page];
  return origin !== undefined && Object.hasOwn(unsavedWork(studio), origin);
}

export function markSaved(studio: Studio, work: Partial<StudioWork>): void {
  studio.set({ saved: { ...studio.get().saved, ...work } });
}

/** Goes on with what was not saved. What was saved makes room for a new class. */
export function startClassType(studio: Studio, classType: string): void {
  const hasPage = isClassTypeId(classType);
  const mode = hasPage ? classType : 'builder';
  studio.set({ classType, mode, ...(hasPage && { selectedCharacter: null }) });
  const begun = hasPage ? NEW_LESSONS[classType] : newCourse(studio.get().numWeeks);
  if (!begun || hasUnsaved(studio, mode)) return;
  studio.set({ ...begun, ...(begun.lessons && { replacedLessons: [] }) });
  markSaved(studio, begun);
}

/** Begins a new class in the place of unsaved work, which can be brought back. */
export function startAnew(studio: Studio, classType: string): void {
  const { saved, ...work } = studio.get();
  const page = isClassTypeId(classType) ? classType : 'builder';
  const origin = ORIGINS[page];
  const fields = SAVED_TOGETHER.find((together) => origin && together.includes(origin)) ?? [];
  const partOf = (it: StudioWork): Partial<StudioWork> =>
    Object.fromEntries([...fields, 'replacedLessons' as const].map((name) => [name, it[name]]));
  markSaved(studio, partOf(work));
  startClassType(studio, classType);
  offerUndo('Unsaved class discarded', () => {
    // What was written since is discarded in its turn.
    if (hasUnsaved(studio, page)) startAnew(studio, classType);
    markSaved(studio, partOf(saved));
    studio.set(partOf(work));
  });
}

function newCourse(numWeeks: number): Partial<StudioWork> {
  const lessons = Array.from({ length: numWeeks }, (_, at) => emptyCourseLesson(at + 1));
  return { curriculumName: '', description: '', lessons, courseOrigin: undefined };
}

/** What was written stays, for when its page is opened again. */
export function backToSelector(studio: Studio): void {
  studio.set({ mode: 'selector', classType: null });
}
