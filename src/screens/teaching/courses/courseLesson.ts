import { books } from '@core/bible/books';
import { findPassages, readBookName } from '@core/search/passages';
import { newRecordId } from '@/utils/ids';
import { COURSE_TOPICS } from './courseOptions';

/** Older lessons have their week. */
export type LessonId = string | number;

/** One week of a course. */
export interface CourseLesson {
  /** Tells the lessons of a course apart, wherever they are written. */
  id: LessonId;
  /** Stays as it was given, also when lessons before it go. */
  week: number;
  title: string;
  scripture: string;
  memoryVerse: string;
  objectives: string;
  content: string;
  questions: string;
  handout?: string;
  completed: boolean;
}

export function emptyCourseLesson(week: number): CourseLesson {
  return {
    id: newLessonId(),
    week,
    title: '',
    scripture: '',
    memoryVerse: '',
    objectives: '',
    content: '',
    questions: '',
    completed: false,
  };
}

/** What a generated course begins with. */
export function outlineLesson(week: number, subject: string): CourseLesson {
  return {
    ...emptyCourseLesson(week),
    title: `${subject} - Week ${week}`,
    objectives: readyObjectives(subject),
  };
}

const readyObjectives = (subject: string) =>
  `Students will understand key concepts from ${subject}`;

const READY_OBJECTIVES = new Set(
  [...COURSE_TOPICS, ...books.map(({ name }) => name)].map(readyObjectives),
);

export const areReadyObjectives = (text: string) => READY_OBJECTIVES.has(text);

/** Objectives that nobody has touched name the topic of the course, or the book of the lesson's passage. */
export function withItsObjectives(
  lesson: CourseLesson,
  { topic, book }: { topic: string; book: string },
): CourseLesson {
  const { scripture, objectives } = lesson;
  const named = readBookName(scripture);
  const cited = named
    ? [named]
    : findPassages(scripture).flatMap(({ passages }) => passages.map((it) => it.book));
  const subject = topic || (cited.includes(book) ? book : (cited[0] ?? book));
  if (!subject || !areReadyObjectives(objectives)) return lesson;
  return { ...lesson, objectives: readyObjectives(subject) };
}

/** Nobody has written in it since it was generated. */
export function isOutline(lesson: CourseLesson): boolean {
  const { id, week, title } = lesson;
  const outline = outlineLesson(week, title.replace(` - Week ${week}`, ''));
  return JSON.stringify({ ...lesson, ...outline, id }) === JSON.stringify(lesson);
}

type SavedLesson = Omit<CourseLesson, 'id'> & { id?: LessonId };

/** Lessons that were saved without ids may have one week. */
export function withIds(lessons: SavedLesson[]): CourseLesson[] {
  const taken = new Set<LessonId>();
  return lessons.map((lesson) => {
    const known = lesson.id ?? lesson.week;
    const id = taken.has(known) ? newLessonId() : known;
    taken.add(id);
    return { ...lesson, id };
  });
}

const newLessonId = () => newRecordId('lesson');
