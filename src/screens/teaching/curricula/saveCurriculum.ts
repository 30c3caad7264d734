/*
 * Saves the class on a page to My Study, and writes a course to a JSON file. Both ways of saving
 * check the title, let settleNewName ask about a changed one, and only then call savePage. That
 * one joins in what other tabs have written, stores the document, gives up the unsaved text and
 * shows the stored item on the page.
 */
import { fileNameOf } from '@core/text/fileName';
import { showAlert } from '@/kit/showAlert';
import { askIfAnother } from '@/shared/documents/askIfAnother';
import { retitledWork, unsavedWorkOf, workIsSaved } from '@/shared/documents/unsavedWork';
import { kvStore } from '@/store/kvStore';
import type { CurriculumFile } from '@/store/study/curriculumFile';
import { saveOrTell } from '../saveOrTell';
import {
  classOn,
  idOf,
  type OriginName,
  type Studio,
  type StudioMode,
} from '../studio/studioState';
import { workOfClass } from '../studio/writtenClass';
import { curriculumOf, showSaved, typeOn } from './classOnPage';
import { keepWorkOnPages, saveWork } from './keptWork';
import { renamedClass, SCREEN, storeCurriculum } from './savedCurricula';
import { forgetUnsaved, keptOf } from './unsavedClasses';

export async function quickSave(
  studio: Studio,
  page: 'standardBibleClass' | 'socraticBibleClass',
): Promise<void> {
  const origin = page === 'standardBibleClass' ? 'standardOrigin' : 'socraticOrigin';
  if (!classOn(origin, studio.get()).title.trim())
    return showAlert(SCREEN, 'Please enter a title before saving.');
  if (!(await settleNewName(studio, origin))) return;
  // savePage can succeed in memory alone, so the store is also asked whether it is on disk before
  // success is announced.
  const isSaved = savePage(studio, page, origin) && kvStore.isOnDisk();
  if (!isSaved) console.error('Quick save failed:', 'not saved');
  await showAlert(SCREEN, isSaved ? 'Saved successfully!' : 'Failed to save. Please try again.');
}

/** Whether the course was saved; otherwise the user knows why not. */
export async function saveCurriculum(studio: Studio): Promise<boolean> {
  if (!studio.get().curriculumName.trim()) {
    await showAlert(SCREEN, 'Please enter a curriculum name before saving.');
    return false;
  }
  if (!(await settleNewName(studio, 'courseOrigin'))) return false;
  if (savePage(studio, 'builder', 'courseOrigin')) return true;
  console.error('Save failed:', 'not saved');
  await showAlert(SCREEN, 'Failed to save curriculum. Please try again.');
  return false;
}

/**
 * Only the teacher knows whether this is the old class, better named, or next year's beside it. False when
 * they would rather not say yet.
 */
export async function settleNewName(studio: Studio, origin: OriginName): Promise<boolean> {
  // Other tabs are joined in first, so the question is about the title and text as they stand now.
  saveWork(studio);
  const kept = unsavedWorkOf(idOf(origin, studio.get()) ?? '');
  // A saved class with another title comes first. Failing that, the kept unsaved work may have had
  // one.
  const old = renamedClass(origin, studio.get()) ?? (kept && retitledWork(kept, workOfClass));
  if (!old) return true;
  const { title } = classOn(origin, studio.get());
  const isAnother = await askIfAnother(SCREEN, 'class', old.title, title);
  // Yes files the old class by itself, no lets it take the new title, and null stops the save.
  if (isAnother) keepWorkOnPages(studio, origin);
  return isAnother !== null;
}

/** With what other tabs and windows have written in the class. */
function savePage(studio: Studio, page: StudioMode, origin: OriginName): boolean {
  saveWork(studio);
  const state = studio.get();
  const unsavedId = idOf(origin, state);
  // Read before the document is stored and shown, so that forgetUnsaved gets the text that went
  // into this save.
  const { stored } = keptOf(studio, unsavedId ?? '');
  const curriculum = curriculumOf(typeOn(page, state), classOn(origin, state));
  const item = storeCurriculum(curriculum, origin, state);
  if (!item) return false;
  workIsSaved(unsavedId ?? item.id, item.id);
  if (unsavedId) forgetUnsaved(unsavedId, stored);
  showSaved(studio, item);
  return true;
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
