/**
 * What a tab of the studio has not saved is kept, each class by itself, for when the studio is next opened.
 * Another tab may have the same class on its page.
 */
import { isPlainObject } from '@core/isPlainObject';
import { discardWork, keepWork } from '@/shared/documents/unsavedWork';
import { withEdit } from '@/store/edits';
import { kvStore } from '@/store/kvStore';
import { getMyStudyItem, newMyStudyId } from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import {
  classOn,
  clearPage,
  hasUnsaved,
  idOf,
  type OriginName,
  originName,
  type Studio,
  type StudioMode,
  workOn,
} from '../studio/studioState';
import { workOfClass } from '../studio/writtenClass';
import { curriculumOf, hasWords, showSaved, typeOn, workIn } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';
import {
  forgetUnsaved,
  keptOf,
  listUnsaved,
  noteKept,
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
  joinWork(studio);
  keepWorkOnPages(studio);
  for (const [page, origin] of PAGES) {
    const id = idOf(origin, studio.get());
    if (!id) continue;
    const unsaved = () => unsavedText(studio, page, origin);
    kvStore.updateItems(() => {
      joinWork(studio);
      const { shown } = keptOf(studio, id);
      return unsaved() === shown ? [] : [[UNSAVED_CLASS + id, unsaved()]];
    });
    const text = unsaved();
    if (text !== keptOf(studio, id).shown) noteKept(studio, id, { stored: text, shown: text });
  }
  forgetLeft(studio);
}

/**
 * What is not saved of a class is one text, whoever writes in it: what another tab or window has written,
 * or saved, since it was last looked at here is joined with what is typed here.
 */
function joinWork(studio: Studio): void {
  if (parting.has(studio)) return;
  for (const [page, origin] of PAGES) {
    const state = studio.get();
    const id = idOf(origin, state) ?? '';
    const { stored, shown } = keptOf(studio, id);
    const there = kvStore.getItem(UNSAVED_CLASS + id);
    // What the page has written itself is on it already, with what is only half chosen there.
    if (!id || there === stored || there === unsavedText(studio, page, origin)) continue;
    const item = getMyStudyItem(id);
    if (there !== null) showUnsaved(studio, id);
    else if (item) showSaved(studio, item);
    else continue;
    const read = shown ? JSON.parse(shown) : workOn(origin, state.saved);
    const edit = { typed: workOn(origin, state), read };
    studio.set(withEdit(UNSAVED_CLASS, workOn(origin, studio.get()), edit));
  }
}

/** While the old class is stored, the page still has its id, and must not show it. */
const parting = new WeakSet<Studio>();

/**
 * Notes what is not saved on each page, for its earlier versions. Where another class was written over one,
 * that one goes into My Study, as if it had been saved before, and the page goes on with the other. Of
 * `another` the teacher has said so.
 */
export function keepWorkOnPages(studio: Studio, another?: OriginName): void {
  parting.add(studio);
  keepEachPage(studio, another);
  parting.delete(studio);
}

function keepEachPage(studio: Studio, another?: OriginName): void {
  for (const [page, field] of PAGES) {
    const state = studio.get();
    const written = classOn(field, state);
    if (!hasUnsaved(studio, page) || !hasWords(written)) continue;
    const { type, body, ...curriculum } = curriculumOf(typeOn(page, state), written);
    const known = idOf(field, state);
    const id = keepWork(
      {
        ...curriculum,
        id: known ?? newMyStudyId(),
        category: 'curriculum',
        curriculumType: type,
        body: JSON.stringify({ type, ...body }),
      },
      workOfClass,
      field === another,
    );
    if (id === known) continue;
    studio.set({ [field]: undefined, newIds: { ...state.newIds, [field]: id } });
    if (known) forgetUnsaved(known);
  }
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

/** Shows what is written in the same classes in other tabs and windows. */
export const followWork = (studio: Studio) => onUnsavedChanged(() => joinWork(studio));
