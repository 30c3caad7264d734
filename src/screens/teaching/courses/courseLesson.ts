import { newRecordId } from '@/utils/ids';

/** One week of a course. */
export interface CourseLesson {
  /** Tells the lessons apart while they are worked on; it is not saved. */
  key: string;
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
  return withKey({
    week,
    title: '',
    scripture: '',
    memoryVerse: '',
    objectives: '',
    content: '',
    questions: '',
    completed: false,
  });
}

export type SavedLesson = Omit<CourseLesson, 'key'>;

export function withKey(lesson: SavedLesson): CourseLesson {
  return { ...lesson, key: newRecordId('lesson') };
}

export function withoutKey({ key: _key, ...lesson }: CourseLesson): SavedLesson {
  return lesson;
}
