/*
 * Turns lessons in the record of an earlier class builder into My Study items of the curriculum
 * category. The record is read and reduced to lessons that have a plan, each lesson is checked
 * against the item it would become, and those that need it are created or renewed. The check is
 * made per lesson, so a second run skips what is up to date and still picks up lessons added
 * since. The record itself keeps its lessons and gains a time stamp.
 */
import { isPlainObject } from '@core/isPlainObject';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { kvStore } from '@/store/kvStore';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { getMyStudyItem, MY_STUDY_PREFIX, putMyStudyItem } from '@/store/study/myStudy';
import { parseJSON } from '@/utils/parseJSON';
import {
  type ClassCreatorLesson,
  convertLesson,
  type LessonPlan,
  lessonBooks,
} from './classCreatorLesson';

interface ClassCreatorRecord {
  savedLessons?: unknown;
  currentAiLesson?: {
    aiLesson?: LessonPlan;
    aiLessonTitle?: string;
    aiTopic?: string;
    aiAgeGroup?: string;
    aiLength?: string | number;
  } | null;
  migratedToCurriculumStudio?: string;
}

const TYPE = 'standardBibleClass';
const IMPORTED_FROM = 'bible-class-creator';
/**
 * Raising this makes needsWork choose items of lower versions again.
 */
const IMPORT_VERSION = 2;

const classCreator: StoredValue<ClassCreatorRecord | null> = storedValue(
  'quillmeridian_bible_class_creator',
  { fallback: null },
);

/** Makes curricula of the older builder's lessons, and tells how many were made or renewed. */
export async function carryOverClassCreator(): Promise<number> {
  const record = classCreator.get();
  if (!record) return 0;
  const lessons = lessonsOf(record);
  // convertLesson looks books up in the catalog without waiting, so the catalog has to be loaded
  // first. It is not loaded when there is nothing to do.
  if (lessons.some(needsWork)) await loadLibraryCatalog();
  // needsWork is asked again because items may have changed during the wait. A lesson counts when
  // its body was stored as intended.
  const count = lessons.filter((lesson) => needsWork(lesson) && carryOver(lesson)).length;
  // The stamp is set on the first run even if nothing was carried over, and later when something
  // was.
  if (count > 0 || !record.migratedToCurriculumStudio) {
    const migratedToCurriculumStudio = new Date().toISOString();
    classCreator.update((current) => current && { ...current, migratedToCurriculumStudio });
  }
  return count;
}

function lessonsOf({ savedLessons, currentAiLesson }: ClassCreatorRecord): ClassCreatorLesson[] {
  const saved = Array.isArray(savedLessons) ? savedLessons.filter(isPlainObject) : [];
  const lessons = saved as unknown as ClassCreatorLesson[];
  const { aiLesson, aiLessonTitle, aiTopic, aiAgeGroup, aiLength } = currentAiLesson ?? {};
  // The fixed id gives the draft the item id "bcc-current", whatever it contains.
  const draft = {
    id: 'current',
    title: aiLessonTitle && `${aiLessonTitle} (unsaved draft)`,
    topic: aiTopic,
    ageGroup: aiAgeGroup,
    length: aiLength,
    lesson: aiLesson,
  };
  // Drops lessons without a plan, and the draft too when there is none.
  return [...lessons, draft].filter(({ lesson }) => isPlainObject(lesson));
}

/**
 * An id of 17 gives "bcc-17". It must stay the same from run to run, or lessons would be imported
 * twice.
 */
function itemId({ id }: ClassCreatorLesson): string {
  return `bcc-${id}`;
}

/** A key without a live item is a tombstone: the user has deleted that lesson. */
function needsWork(lesson: ClassCreatorLesson): boolean {
  const id = itemId(lesson);
  const item = getMyStudyItem(id);
  if (!item) return kvStore.getItem(MY_STUDY_PREFIX + id) === null;
  const body = parseJSON(item.body);
  // An item whose body is unreadable or lacks the import mark is left alone.
  if (!isPlainObject(body) || body.importedFrom !== IMPORTED_FROM) return false;
  // A body without a version counts as 1, and 1 < 2 means it is renewed; one with version 2 is
  // not.
  return Number(body.importVersion ?? 1) < IMPORT_VERSION;
}

function carryOver(lesson: ClassCreatorLesson): boolean {
  const id = itemId(lesson);
  const item = getMyStudyItem(id);
  const standardLesson = convertLesson(lesson);
  const imported = { importedFrom: IMPORTED_FROM, importVersion: IMPORT_VERSION };
  const fresh = JSON.stringify({ type: TYPE, standardLesson, ...imported });
  if (item) {
    // Equal times mean no edit since the import, so the whole body may be replaced. Otherwise the
    // user's text stays, and books are filled in if absent.
    const isUntouched = item.updatedAt === item.createdAt;
    const body = isUntouched ? fresh : withBooks(item.body, lesson.lesson ?? {});
    return putMyStudyItem({ ...item, body })?.body === body;
  }
  // One instant serves both times, because a later renewal takes their equality as the sign of an
  // untouched item.
  const now = new Date().toISOString();
  const stored = putMyStudyItem({
    id,
    category: 'curriculum',
    title: standardLesson.title,
    body: fresh,
    createdAt: now,
    updatedAt: now,
    tags: [TYPE],
    curriculumType: TYPE,
  });
  return stored?.body === fresh;
}

/** The first version left the books out; what the user has written since stays. */
function withBooks(json: string, plan: LessonPlan): string {
  const body = parseJSON(json) as { standardLesson?: { books?: unknown[] } };
  const { standardLesson } = body;
  // A list with books in it wins over the plan; a missing or empty one is filled from the plan.
  const books = standardLesson?.books?.length ? standardLesson.books : lessonBooks(plan);
  return JSON.stringify({
    ...body,
    ...(standardLesson && { standardLesson: { ...standardLesson, books } }),
    importVersion: IMPORT_VERSION,
  });
}
