import { wordsOf } from '@/store/lostWords';
import { copyId } from '@/store/merges';
import type { MyStudyItem } from '@/store/study/myStudy';
import { formOf } from '../classForms/forms';
import { type CourseLesson, type LessonId, withIds } from '../courses/courseLesson';
import { AGE_GROUPS } from '../courses/courseOptions';
import { CLASS_TYPES, findClassType, isClassTypeId, WEEKLY_COURSE } from '../studio/classTypes';
import {
  type Course,
  markSaved,
  type Origin,
  type Studio,
  type StudioState,
  type StudioWork,
  type WrittenClass,
} from '../studio/studioState';
import { type CurriculumBody, readCurriculumBody } from './curriculumBody';
import type { NewCurriculum } from './savedCurricula';

export function curriculumOf(
  type: string | null,
  { title, fields: body }: WrittenClass,
): NewCurriculum {
  if (isClassTypeId(type) && !formOf(type))
    return { title, type, body, tags: [CLASS_TYPES[type].name] };
  const { ageGroup = '', topic, book, lessons = [] }: Partial<Course> = body;
  const typeName = findClassType(type)?.name ?? type ?? '';
  const age = AGE_GROUPS.find(({ id }) => id === ageGroup)?.name ?? '';
  const tags = [typeName, age, topic || book || ''].filter(Boolean);
  return { title, type, body, tags, lessonCount: lessons.length };
}

/** The type of the class on a page, also when another page is open. */
export function typeOn(page: string, { courseOrigin }: StudioState): string {
  if (isClassTypeId(page)) return page;
  return readCurriculumBody(courseOrigin?.body ?? '')?.type ?? WEEKLY_COURSE.id;
}

export const hasWords = (written: WrittenClass) => wordsOf(JSON.stringify(written)).length > 0;

/** The work in a saved class, which remembers where it was opened from. */
export function workOf(item: MyStudyItem, body: CurriculumBody): Partial<StudioWork> {
  const { id, title, body: text, updatedAt: savedAt } = item;
  const work = workIn(title, body);
  const { lessons, standardLesson, socraticLesson } = work;
  const from = (pageTitle: string): Origin => ({
    id,
    title: pageTitle,
    body: text,
    savedAt,
    copyId: copyId(id, JSON.stringify(item)),
  });
  return {
    ...work,
    ...(lessons && { courseOrigin: from(title) }),
    ...(standardLesson && { standardOrigin: from(standardLesson.title) }),
    ...(socraticLesson && { socraticOrigin: from(socraticLesson.title) }),
  };
}

/** What a saved class brings to the pages of the studio: the others keep their work. */
export function workIn(title: string, body: CurriculumBody): Partial<StudioWork> {
  const { standardLesson, socraticLesson } = body;
  const { openingQuestions, probingQuestions, closingQuestions } = body;
  const { type, description, ageGroup, topic, book, numWeeks, courseOrigin } = body;
  return {
    ...((!isClassTypeId(type) || formOf(type)) && {
      curriculumName: title,
      description,
      ageGroup,
      topic,
      book,
      numWeeks,
      lessons: withIds(body.lessons),
      courseOrigin,
    }),
    ...(standardLesson && { standardLesson, standardOrigin: body.standardOrigin }),
    ...(socraticLesson && { socraticLesson, socraticOrigin: body.socraticOrigin }),
    ...(openingQuestions && { openingQuestions }),
    ...(probingQuestions && { probingQuestions }),
    ...(closingQuestions && { closingQuestions }),
  };
}

/** Shows a class as it is saved: with what other devices have written, and with what is not saved here. */
export function showSaved(
  studio: Studio,
  item: MyStudyItem,
  unsaved: Partial<StudioWork> = {},
): void {
  const body = readCurriculumBody(item.body);
  if (!body) return;
  const work = workOf(item, body);
  const state = studio.get();
  const { [item.id]: _kept, ...kept } = state.kept;
  const shown = { ...work, ...unsaved };
  studio.set({ ...shown, ...(shown.lessons && withOpenLessons(state, shown.lessons)), kept });
  markSaved(studio, work);
}

/** An open lesson that was deleted elsewhere stays where it was, as work that is not yet saved. */
function withOpenLessons({ lessons, openLessons }: StudioState, saved: CourseLesson[]) {
  const isSaved = (id: LessonId) => saved.some((lesson) => lesson.id === id);
  const deleted = lessons.filter(({ id }) => openLessons.includes(id) && !isSaved(id));
  return {
    lessons: deleted.reduce(
      (all, lesson) => all.toSpliced(lessons.indexOf(lesson), 0, lesson),
      saved,
    ),
    deletedLessons: deleted.map(({ id }) => id),
  };
}
