import { getMyStudyItem } from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { createObservable, type Observable } from '@/utils/observable';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import { formOf } from '../classForms/forms';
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
  savedAt: string;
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
  /** Of the documents that new classes will be saved as. */
  newIds: Partial<Record<OriginName, string>>;
}

export type OriginName = 'courseOrigin' | 'standardOrigin' | 'socraticOrigin';

/** What is not saved of a class, as it was last kept, and as it stood here then. */
export interface Kept {
  stored: string | null;
  shown: string | null;
}

/** All that the pages of one Curriculum Studio tab work on. */
export interface StudioState extends StudioWork {
  mode: StudioMode;
  /** Of the class being made; a saved course may have a type outside the catalogue. */
  classType: string | null;
  /** The work as it was last opened or saved. */
  saved: StudioWork;
  /** By the ids of the classes on the pages. */
  kept: Record<string, Kept>;
  selectedCharacter: CharacterStudy | null;
  selectedDifficulty: DifficultyLevel | null;
  /** Changes whenever another class is shown: each has fields and an undo of its own. */
  opened: string;
  /** Of the character course: where the list of weeks is shown again. */
  lastWeek?: number;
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
  newIds: {},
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
];

/** Where each page remembers the saved class on it. */
export const ORIGINS: Partial<Record<StudioMode, OriginName>> = {
  builder: 'courseOrigin',
  standardBibleClass: 'standardOrigin',
  socraticBibleClass: 'socraticOrigin',
};

/** Where the class on a page is remembered: a form has the lessons of a course. */
export const originName = (page: StudioMode) =>
  ORIGINS[page] ?? (formOf(page) ? 'courseOrigin' : undefined);

/** Each with no saved class behind it. */
const NEW_LESSONS: Partial<Record<StudioMode, Partial<StudioWork>>> = {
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
    kept: {},
    opened: newRecordId('class'),
    mode: 'selector',
    classType: null,
    openLessons: [],
    deletedLessons: [],
    runningRequests: 0,
    selectedCharacter: null,
    selectedDifficulty: null,
  });
}

/** What a page of the studio holds. */
export interface WrittenClass {
  title: string;
  /** Those of a saved class's body. */
  fields: Partial<StudioWork>;
}

export function classOn(origin: OriginName, state: StudioState): WrittenClass {
  const { standardLesson, socraticLesson, curriculumName } = state;
  const titles: Partial<Record<keyof StudioWork, string>> = {
    standardOrigin: standardLesson.title,
    socraticOrigin: socraticLesson.title,
  };
  const written = savedWith(origin).filter(
    (field) => field !== origin && field !== 'curriculumName',
  );
  return {
    title: titles[origin] ?? curriculumName,
    fields: Object.fromEntries(written.map((field) => [field, state[field]])),
  };
}

const savedWith = (origin: OriginName) =>
  SAVED_TOGETHER.find((fields) => fields.includes(origin)) ?? [];

export function unsavedWork(studio: Studio): Partial<StudioWork> {
  const { saved, ...work } = studio.get();
  const isChanged = (field: keyof StudioWork) =>
    JSON.stringify(work[field]) !== JSON.stringify(saved[field]);
  // The document that it was saved in may have been deleted since.
  const isDeleted = (field: keyof StudioWork) => {
    const origin = Object.values(ORIGINS).find((name) => name === field);
    const id = origin && work[origin]?.id;
    return id !== undefined && !getMyStudyItem(id);
  };
  const isUnsaved = (field: keyof StudioWork) => isChanged(field) || isDeleted(field);
  const unsaved = SAVED_TOGETHER.filter((fields) => fields.some(isUnsaved)).flat();
  return Object.fromEntries(unsaved.map((field) => [field, work[field]]));
}

/** All that is saved together on a page. */
export function workOn(origin: OriginName, work: Partial<StudioWork>): Partial<StudioWork> {
  return Object.fromEntries(savedWith(origin).map((field) => [field, work[field]]));
}

/** Whether a page of the studio, when it opens, has work that no saved class holds. */
export function hasUnsaved(studio: Studio, page: StudioMode): boolean {
  const origin = originName(page);
  return origin !== undefined && Object.hasOwn(unsavedWork(studio), origin);
}

/** Of the document that the class on a page is saved in, or will be. */
export function idOf(origin: OriginName, state: StudioState): string | undefined {
  return state[origin]?.id ?? state.newIds[origin];
}

/** The saved class that is on a page. */
export function originOn(page: StudioMode, state: StudioState): Origin | undefined {
  const origin = originName(page);
  return origin && state[origin];
}

export function markSaved(studio: Studio, work: Partial<StudioWork>): void {
  studio.set({ saved: { ...studio.get().saved, ...work } });
}

/** Goes on with what was not saved. What was saved makes room for a new class. */
export function startClassType(studio: Studio, classType: string): void {
  const hasPage = isClassTypeId(classType);
  const mode = hasPage ? classType : 'builder';
  studio.set({ classType, mode, ...(hasPage && { selectedCharacter: null }) });
  if (!hasUnsaved(studio, mode)) clearPage(studio, mode);
}

/** Leaves a page as it is for a new class. */
export function clearPage(studio: Studio, page: StudioMode): void {
  const begun = page === 'builder' ? newCourse(studio.get()) : NEW_LESSONS[page];
  const origin = ORIGINS[page];
  if (!begun || !origin) return;
  const state = studio.get();
  const newIds = { ...state.newIds, [origin]: undefined };
  studio.set({ ...begun, newIds, opened: newRecordId('class') });
  markSaved(studio, begun);
}

/** For the same people, until others are chosen. */
function newCourse({ ageGroup, numWeeks }: Course): Partial<StudioWork> {
  const lessons = Array.from({ length: numWeeks }, (_, at) => emptyCourseLesson(at + 1));
  const empty = { curriculumName: '', description: '', topic: '', book: '' };
  return { ...empty, ageGroup, numWeeks, lessons, courseOrigin: undefined };
}

/** What was written stays, for when its page is opened again. */
export function backToSelector(studio: Studio): void {
  studio.set({ mode: 'selector', classType: null });
}
