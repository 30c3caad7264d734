import { fileNameOf } from '@core/text/fileName';
import { showAlert } from '@/kit/showAlert';
import { keepWork, workIsSaved } from '@/shared/documents/writtenOver';
import { kvStore } from '@/store/kvStore';
import type { CurriculumFile } from '@/store/study/curriculumFile';
import { saveOrTell } from '../saveOrTell';
import {
  classOn,
  hasUnsaved,
  idOf,
  ORIGINS,
  type OriginName,
  type Studio,
  type StudioMode,
  type StudioWork,
} from '../studio/studioState';
import { workOfClass } from '../studio/writtenClass';
import { curriculumOf, hasWords, showSaved, typeOn } from './classOnPage';
import { type NewCurriculum, newClassId, SCREEN, storeCurriculum } from './savedCurricula';
import { forgetUnsaved } from './unsavedClasses';

export async function quickSave(
  studio: Studio,
  type: 'standardBibleClass' | 'socraticBibleClass',
  title: string,
  fields: Partial<StudioWork>,
): Promise<void> {
  if (!title.trim()) return showAlert(SCREEN, 'Please enter a title before saving.');
  const page = type === 'standardBibleClass' ? 'standardOrigin' : 'socraticOrigin';
  const isSaved =
    savePage(studio, page, curriculumOf(type, { title, fields })) && kvStore.isOnDisk();
  if (!isSaved) console.error('Quick save failed:', 'not saved');
  await showAlert(SCREEN, isSaved ? 'Saved successfully!' : 'Failed to save. Please try again.');
}

/** Whether the course was saved; otherwise the user has been told why not. */
export async function saveCurriculum(studio: Studio): Promise<boolean> {
  const course = classOn('courseOrigin', studio.get());
  if (!course.title.trim()) {
    await showAlert(SCREEN, 'Please enter a curriculum name before saving.');
    return false;
  }
  const curriculum = curriculumOf(typeOn('builder', studio.get()), course);
  if (savePage(studio, 'courseOrigin', curriculum)) return true;
  console.error('Save failed:', 'not saved');
  await showAlert(SCREEN, 'Failed to save curriculum. Please try again.');
  return false;
}

export function savePage(studio: Studio, page: OriginName, curriculum: NewCurriculum): boolean {
  keepWorkOnPages(studio);
  const unsavedId = idOf(page, studio.get());
  const item = storeCurriculum(curriculum, page, studio.get());
  if (item) workIsSaved(unsavedId ?? item.id, item.id);
  if (item && unsavedId) forgetUnsaved(unsavedId);
  if (item) showSaved(studio, item);
  return Boolean(item);
}

/**
 * Notes what is not saved on each page, for its earlier versions. Where another class was written over one,
 * that one goes into My Study, as if it had been saved before, and the page goes on with the other.
 */
export function keepWorkOnPages(studio: Studio): void {
  for (const [page, field] of Object.entries(ORIGINS)) {
    const state = studio.get();
    const written = classOn(field, state);
    if (!hasUnsaved(studio, page as StudioMode) || !hasWords(written)) continue;
    const { type, body, ...curriculum } = curriculumOf(typeOn(page, state), written);
    const known = idOf(field, state);
    const id = keepWork(
      {
        ...curriculum,
        id: known ?? newClassId(),
        category: 'curriculum',
        curriculumType: type,
        body: JSON.stringify({ type, ...body }),
      },
      workOfClass,
    );
    if (id === known) continue;
    if (known) forgetUnsaved(known);
    studio.set({ [field]: undefined, newIds: { ...state.newIds, [field]: id } });
  }
}

export async function exportCurriculumJson(studio: Studio): Promise<void> {
  const { classType, curriculumName, description, ageGroup, topic, book, lessons } = studio.get();
  const course = { description, ageGroup, topic, book, lessons };
  const createdAt = new Date().toISOString();
  const content: CurriculumFile = { type: classType, name: curriculumName, ...course, createdAt };
  await saveOrTell({
    name: `${fileNameOf(curriculumName, 'curriculum')}-${classType}.json`,
    content: JSON.stringify(content, null, 2),
    type: 'application/json',
    title: 'Export Curriculum',
  });
}
