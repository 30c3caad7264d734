import { newRecordId } from '@/utils/ids';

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
    objectives: `Students will understand key concepts from ${subject}`,
  };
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
