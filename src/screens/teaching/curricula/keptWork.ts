/**
 * What a tab of the studio has not saved is kept, each class by itself, for when the studio is next opened.
 * Another tab may have the same class on its page.
 */
import { isPlainObject } from '@core/isPlainObject';
import { discardWork } from '@/shared/documents/writtenOver';
import { kvStore } from '@/store/kvStore';
import { setAsideEntry } from '@/store/setAside';
import { getMyStudyItem } from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { clearPage, idOf, originName, type Studio, type StudioMode } from '../studio/studioState';
import { showSaved, typeOn, workIn } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import { keepWorkOnPages } from './saveCurriculum';
import {
  forgetUnsaved,
  listUnsaved,
  onUnsavedChanged,
  PAGES,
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
  studio.set({ ...workIn(String(body.curriculumName ?? ''), body), newIds: body.newIds });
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
  forgetLeft(studio);
}

/** What stands on its page waits in its turn. */
export function openUnsaved(studio: Studio, { id, page }: UnsavedClass): void {
  saveWork(studio);
  showUnsaved(studio, id);
  studio.set({
    mode: page,
    classType: typeOn(page, studio.get()),
    opened: newRecordId('class'),
  });
}

/** Gives up what was not saved in a class, which may be on its page. */
export function discardClass(
  studio: Studio,
  { id, page }: Pick<UnsavedClass, 'id' | 'page'>,
): void {
  const origin = originName(page);
  const isHere = origin && idOf(origin, studio.get()) === id;
  discardWork(id);
  forgetUnsaved(id);
  if (isHere) clearPage(studio, page);
}

/** How the classes were kept that are on no page here any more. */
function forgetLeft(studio: Studio): void {
  const { kept } = studio.get();
  const here = PAGES.map(([, origin]) => idOf(origin, studio.get()));
  const left = Object.entries(kept).filter(([id]) => here.includes(id));
  if (left.length < Object.keys(kept).length) studio.set({ kept: Object.fromEntries(left) });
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
