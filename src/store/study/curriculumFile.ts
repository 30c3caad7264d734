import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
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

/** The document that brings an exported class back: the one that has it, or the same one each time. */
export function documentOfCurriculum(file: CurriculumFile): Omit<MyStudyItem, 'tags'> {
  const { name: title, createdAt, ...course } = file;
  const text = JSON.stringify(course);
  const saved = listMyStudy().find((it) => it.title === title && exportedText(it.body) === text);
  if (saved) return saved;
  const body = JSON.stringify({ ...course, numWeeks: course.lessons.length });
  return {
    id: `curriculum-${createdAt}`,
    category: 'curriculum',
    title,
    body,
    createdAt,
    updatedAt: createdAt,
    curriculumType: course.type,
    lessonCount: course.lessons.length,
  };
}

/** How many weeks the next lessons are made for is not exported. */
function exportedText(body: string): string {
  return JSON.stringify({ ...Object(parseJSON(body)), numWeeks: undefined });
}

export function isCurriculumFile(value: unknown): value is CurriculumFile {
  return (
    isPlainObject(value) &&
    typeof value.name === 'string' &&
    typeof value.createdAt === 'string' &&
    Array.isArray(value.lessons)
  );
}
