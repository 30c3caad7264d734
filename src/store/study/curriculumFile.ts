import { isPlainObject } from '@core/isPlainObject';
import { listMyStudy, type MyStudyItem } from './myStudy';

/** A class as Curriculum Studio exports it: the saved body, with its name and the time beside it. */
export interface CurriculumFile {
  type: string | null;
  name: string;
  description: string;
  ageGroup: string;
  topic: string;
  book: string;
  lessons: object[];
  createdAt: string;
}

/** The document that brings an exported class back: the same one each time the file is read. */
export function documentOfCurriculum(file: CurriculumFile): Omit<MyStudyItem, 'tags'> {
  const { name: title, createdAt, ...course } = file;
  const body = JSON.stringify({ ...course, numWeeks: course.lessons.length });
  const saved = listMyStudy().find((item) => item.title === title && item.body === body);
  return {
    id: saved?.id ?? `curriculum-${createdAt}`,
    category: 'curriculum',
    title,
    body,
    createdAt,
    updatedAt: createdAt,
    curriculumType: course.type,
    lessonCount: course.lessons.length,
  };
}

export function isCurriculumFile(value: unknown): value is CurriculumFile {
  return (
    isPlainObject(value) &&
    typeof value.name === 'string' &&
    typeof value.createdAt === 'string' &&
    Array.isArray(value.lessons)
  );
}
