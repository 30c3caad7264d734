import { fileNameOf } from '@core/text/fileName';
import { askToConfirm } from '@/kit/askToConfirm';
import { showAlert } from '@/kit/showAlert';
import {
  eachMyStudyItem,
  listMyStudy,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { type AgeLevel, DIFFICULTY_LEVELS } from '../characters/difficultyLevels';
import { withKey, withoutKey } from '../courses/courseLesson';
import { saveOrTell } from '../saveOrTell';
import { findClassType, isClassTypeId } from '../studio/classTypes';
import {
  markSaved,
  type Studio,
  type StudioState,
  type StudioWork,
  unsavedWork,
} from '../studio/studioState';
import { type CurriculumBody, readCurriculumBody } from './curriculumBody';

const SCREEN = 'Curriculum Studio';
const RANDOM_LETTERS = 6;

/** A class or course that was saved from the studio. */
export interface Curriculum extends MyStudyItem {
  category: 'curriculum';
}

export function listCurricula(): Curriculum[] {
  return [...eachMyStudyItem()].filter(isCurriculum);
}

function isCurriculum(item: MyStudyItem): item is Curriculum {
  return item.category === 'curriculum';
}

interface NewCurriculum {
  title: string;
  type: string | null;
  /** Without the type. */
  body: object;
  tags: string[];
  lessonCount?: number;
}

/** Replaces the curriculum of the same title and type. False when it did not reach the store. */
function storeCurriculum({ title, type, body, tags, ...more }: NewCurriculum): boolean {
  const now = new Date().toISOString();
  const item = {
    id: newRecordId('', RANDOM_LETTERS),
    category: 'curriculum' as const,
    title,
    body: JSON.stringify({ type, ...body }),
    createdAt: now,
    updatedAt: now,
    tags,
    curriculumType: type,
    ...more,
  };
  const earlier = listMyStudy().find((other) => isCurriculum(other) && other.title === title);
  if (earlier && earlier.curriculumType !== type && !keepCopy(earlier)) return false;
  const kept = earlier && { id: earlier.id, createdAt: earlier.createdAt };
  return isStored({ ...earlier, ...item, ...kept });
}

/** Work of another kind has only its title in common with what now takes its place. */
function keepCopy(item: MyStudyItem): boolean {
  const title = `${item.title} (earlier copy)`;
  return isStored({ ...item, id: newRecordId('', RANDOM_LETTERS), title });
}

function isStored(item: MyStudyItem): boolean {
  return putMyStudyItem(item)?.body === item.body;
}

export async function quickSave(
  studio: Studio,
  type: 'standardBibleClass' | 'socraticBibleClass',
  title: string,
  lesson: Partial<StudioWork>,
): Promise<void> {
  if (!title.trim()) return showAlert(SCREEN, 'Please enter a title before saving.');
  const isSaved = storeCurriculum({ title, type, body: lesson, tags: [type] });
  if (isSaved) markSaved(studio, lesson);
  else console.error('Quick save failed:', 'not saved');
  await showAlert(SCREEN, isSaved ? 'Saved successfully!' : 'Failed to save. Please try again.');
}

/** Whether the course was saved; otherwise the user has been told why not. */
export async function saveCurriculum(studio: Studio): Promise<boolean> {
  const { classType, ...course } = studio.get();
  const { curriculumName: title, description, ageGroup, topic, book, numWeeks } = course;
  if (!title.trim()) {
    await showAlert(SCREEN, 'Please enter a curriculum name before saving.');
    return false;
  }
  const lessons = course.lessons.map(withoutKey);
  const typeName = findClassType(classType)?.name ?? classType;
  const isSaved = storeCurriculum({
    title,
    type: classType,
    body: { description, ageGroup, topic, book, lessons, numWeeks },
    tags: [typeName ?? '', ageGroup, topic || book].filter(Boolean),
    lessonCount: lessons.length,
  });
  if (isSaved) {
    const settings = { curriculumName: title, description, ageGroup, topic, book, numWeeks };
    markSaved(studio, { ...settings, lessons: course.lessons });
    return true;
  }
  console.error('Save failed:', 'not saved');
  await showAlert(SCREEN, 'Failed to save curriculum. Please try again.');
  return false;
}

export async function loadCurriculum(studio: Studio, item: MyStudyItem): Promise<void> {
  const body = readCurriculumBody(item.body);
  if (!body) {
    console.error('Failed to load curriculum:', item.id);
    return showAlert(SCREEN, 'Failed to load curriculum data.');
  }
  const work = workIn(item.title, body);
  const unsaved = unsavedWork(studio);
  const question = 'This takes the place of what you have not saved. Open it all the same?';
  const isInTheWay = Object.keys(work).some((field) => Object.hasOwn(unsaved, field));
  if (isInTheWay && !(await askToConfirm(SCREEN, question))) return;

  const { type, week } = body;
  const character =
    type === 'bibleCharacters' && week ? await characterWeek(week, body.difficultyId) : {};
  studio.set({
    ...work,
    ...character,
    mode: isClassTypeId(type) ? type : 'builder',
    classType: type,
  });
  markSaved(studio, work);
}

/** What a saved class brings to the pages of the studio: the others keep their work. */
export function workIn(title: string, body: CurriculumBody): Partial<StudioWork> {
  const { standardLesson, socraticLesson } = body;
  const { openingQuestions, probingQuestions, closingQuestions } = body;
  const { type, description, ageGroup, topic, book, numWeeks } = body;
  return {
    ...(!isClassTypeId(type) && {
      curriculumName: title,
      description,
      ageGroup,
      topic,
      book,
      numWeeks,
      lessons: body.lessons.map(withKey),
    }),
    ...(standardLesson && { standardLesson }),
    ...(socraticLesson && { socraticLesson }),
    ...(openingQuestions && { openingQuestions }),
    ...(probingQuestions && { probingQuestions }),
    ...(closingQuestions && { closingQuestions }),
  };
}

async function characterWeek(week: number, levelId = ''): Promise<Partial<StudioState>> {
  const { CHARACTER_STUDIES } = await import('../characters/characterStudies');
  const selectedCharacter = CHARACTER_STUDIES.find((study) => study.week === week);
  if (!selectedCharacter) return {};
  const level = Object.hasOwn(DIFFICULTY_LEVELS, levelId) ? (levelId as AgeLevel) : 'elementary';
  return { selectedCharacter, selectedDifficulty: DIFFICULTY_LEVELS[level] };
}

export async function deleteCurriculum(id: string): Promise<void> {
  if (await askToConfirm(SCREEN, 'Delete this curriculum? This cannot be undone.'))
    removeMyStudyItem(id);
}

export async function exportCurriculumJson(studio: Studio): Promise<void> {
  const { classType, curriculumName, description, ageGroup, topic, book, lessons } = studio.get();
  const course = { description, ageGroup, topic, book, lessons: lessons.map(withoutKey) };
  const createdAt = new Date().toISOString();
  const content = { type: classType, name: curriculumName, ...course, createdAt };
  await saveOrTell({
    name: `${fileNameOf(curriculumName, 'curriculum')}-${classType}.json`,
    content: JSON.stringify(content, null, 2),
    type: 'application/json',
    title: 'Export Curriculum',
  });
}
