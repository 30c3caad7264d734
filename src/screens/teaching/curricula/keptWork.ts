import { kvStore } from '@/store/kvStore';
import { withoutKey } from '../courses/courseLesson';
import { type Studio, unsavedWork } from '../studio/studioState';
import { readCurriculumBody } from './curriculumBody';
import { workIn } from './savedCurricula';

/** Stays on this device. */
const KEY = 'qm_curriculum_unsaved';

/** Keeps what is not saved, as the body of a saved class, for when the studio is next opened. */
export function keepUnsavedWork(studio: Studio): void {
  const { lessons, ...work } = unsavedWork(studio);
  const type = lessons ? null : 'standardBibleClass';
  if (lessons || Object.keys(work).length > 0)
    kvStore.setJSON(KEY, { ...work, type, lessons: lessons?.map(withoutKey) });
  else kvStore.removeItem(KEY);
}

export function bringBackUnsavedWork(studio: Studio): void {
  const body = readCurriculumBody(kvStore.getItem(KEY) ?? '');
  if (body) studio.set(workIn(String(body.curriculumName ?? ''), body));
}
