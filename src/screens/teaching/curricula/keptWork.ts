/**
 * What a tab of the studio has not saved is kept, each class by itself, for when the studio is next opened.
 * Another tab may have the same class on its page.
 */
import { isPlainObject } from '@core/isPlainObject';
import { kvStore } from '@/store/kvStore';
import { setAsideEntry } from '@/store/setAside';
import { getMyStudyItem } from '@/store/study/myStudy';
import { withIds } from '../courses/courseLesson';
import { idOf, originName, type Studio, type StudioMode } from '../studio/studioState';
import { showSaved, typeOn, workIn } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import { keepWorkOnPages } from './saveCurriculum';
import {
  forgetUnsaved,
  listUnsaved,
  onUnsavedChanged,
  PAGES,
  readUnsaved,
  showUnsaved,
  UNSAVED_CLASS,
  type UnsavedClass,
  unsavedText,
} from './unsavedClasses';

/** An earlier version had one place for all classes. */
const OLD_KEY = 'qm_curriculum_unsaved';

/** Each page has the latest class again, but the one that the tab was at has its own. */
export function bringWorkBack(studio: Studio, place?: unknown): void {
  takeFromOldKey(studio);
  const { mode, savedId } = isPlainObject(place) ? place : {};
  const own = originName(mode as StudioMode);
  const unsaved = listUnsaved();
  for (const [page, origin] of PAGES) {
    const id = origin === own ? savedId : unsaved.findLast((it) => it.page === page)?.id;
    if (typeof id === 'string') showUnsaved(studio, id);
  }
}

function takeFromOldKey(studio: Studio): void {
  const body = readCurriculumBody(kvStore.getItem(OLD_KEY) ?? '');
  if (!body) return;
  const { curriculumName, newIds } = body;
  const replacedLessons = body.replacedLessons.map(withIds);
  studio.set({ ...workIn(String(curriculumName ?? ''), body), replacedLessons, newIds });
  saveWork(studio);
  kvStore.removeItem(OLD_KEY);
}

export function saveWork(studio: Studio): void {
  keepWorkOnPages(studio);
  for (const [page, origin] of PAGES) {
    const { kept } = studio.get();
    const id = idOf(origin, studio.get());
    const text = unsavedText(studio, page, origin);
    const { stored, shown } = kept[id ?? ''] ?? { stored: null, shown: null };
    if (!id || text === shown) continue;
    const key = UNSAVED_CLASS + id;
    kvStore.updateItems(() => {
      const there = kvStore.getItem(key);
      // Another tab has written in the same class since.
      const theirs = there === stored ? null : there;
      if (theirs && !text) return [];
      return [[key, text], ...setAsideEntry(key, theirs)];
    });
    studio.set({ kept: { ...kept, [id]: { stored: text, shown: text } } });
  }
  forgetReplaced(studio);
}

/** What stands on its page waits in its turn. */
export function openUnsaved(studio: Studio, { id, page }: UnsavedClass): void {
  saveWork(studio);
  showUnsaved(studio, id);
  studio.set({ mode: page, classType: typeOn(page, studio.get()) });
}

/** The lessons that were replaced in a saved course can be brought back while it is on its page. */
function forgetReplaced(studio: Studio): void {
  const { kept } = studio.get();
  const here = PAGES.map(([, origin]) => idOf(origin, studio.get()));
  const left = Object.keys(kept).filter((id) => !here.includes(id));
  if (left.length === 0) return;
  for (const id of left) if (!readUnsaved(id)) forgetUnsaved(id);
  studio.set({
    kept: Object.fromEntries(Object.entries(kept).filter(([id]) => here.includes(id))),
  });
}

/** Shows how another tab goes on with the same class, or saves it, unless something here waits for its save. */
export function followWork(studio: Studio): () => void {
  return onUnsavedChanged(() => {
    for (const [page, origin] of PAGES) {
      const id = idOf(origin, studio.get()) ?? '';
      const { stored, shown } = studio.get().kept[id] ?? {};
      if (!shown || shown !== unsavedText(studio, page, origin)) continue;
      const there = kvStore.getItem(UNSAVED_CLASS + id);
      const saved = there === null && getMyStudyItem(id);
      if (saved) showSaved(studio, saved);
      else if (there !== stored) showUnsaved(studio, id);
    }
  });
}
