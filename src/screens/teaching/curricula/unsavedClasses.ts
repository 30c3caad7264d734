import { unsavedWorkOf } from '@/shared/documents/unsavedWork';
import { kvStore } from '@/store/kvStore';
import { onKeysChanged } from '@/store/storedValue';
import { clip } from '@/store/study/plainText';
import {
  hasUnsaved,
  type Kept,
  ORIGINS,
  type OriginName,
  type Studio,
  type StudioMode,
  workOn,
} from '../studio/studioState';
import { workOfClass } from '../studio/writtenClass';
import { typeOn, workIn } from './classOnPage';
import { readCurriculumBody } from './curriculumBody';

const BEGINNING_LENGTH = 60;

/** Before the id of a class: what was written in it and not saved. Stays on this device. */
export const UNSAVED_CLASS = 'qm_curriculum_unsaved:';

export const PAGES = Object.entries(ORIGINS) as [StudioMode, OriginName][];

export interface UnsavedClass {
  id: string;
  page: StudioMode;
  type: string | null;
  title: string;
  writtenAt?: string;
  /** The first words of its teacher: two classes may have one title. */
  beginning?: string;
}

/** Of all tabs and windows, the latest begun last. */
export function listUnsaved(): UnsavedClass[] {
  const keys = kvStore.keys().filter((key) => key.startsWith(UNSAVED_CLASS));
  return keys.sort().flatMap((key) => readUnsaved(key.slice(UNSAVED_CLASS.length)) ?? []);
}

export function readUnsaved(id: string): UnsavedClass | undefined {
  const body = readCurriculumBody(kvStore.getItem(UNSAVED_CLASS + id) ?? '');
  if (!body) return undefined;
  const title = (body.standardLesson ?? body.socraticLesson)?.title ?? body.curriculumName;
  const { type } = body;
  if (typeof title !== 'string') return undefined;
  const work = unsavedWorkOf(id);
  return {
    id,
    page: pageOf(type)[0],
    type,
    title,
    writtenAt: work?.updatedAt,
    beginning: work && clip(workOfClass(work).text, BEGINNING_LENGTH),
  };
}

export const onUnsavedChanged = (listener: () => void) =>
  onKeysChanged((key) => key.startsWith(UNSAVED_CLASS), listener);

/** For a class that was given up, or saved with this text: another window may have written on. */
export function forgetUnsaved(id: string, text?: string | null): void {
  const key = UNSAVED_CLASS + id;
  kvStore.updateItems(() => {
    const there = kvStore.getItem(key);
    return there === null || (text !== undefined && there !== text) ? [] : [[key, null]];
  });
}

/** Puts what was written in a class and not saved on its page. */
export function showUnsaved(studio: Studio, id: string): void {
  const stored = kvStore.getItem(UNSAVED_CLASS + id);
  const body = readCurriculumBody(stored ?? '');
  if (!body || !readUnsaved(id)) return;
  const [page, origin] = pageOf(body.type);
  const newIds = { ...studio.get().newIds, [origin]: id };
  studio.set({ ...workIn(String(body.curriculumName), body), newIds });
  noteKept(studio, id, { stored, shown: unsavedText(studio, page, origin) });
}

const NOT_KEPT: Kept = { stored: null, shown: null };

export const keptOf = (studio: Studio, id: string) => studio.get().kept[id] ?? NOT_KEPT;

export function noteKept(studio: Studio, id: string, kept: Kept): void {
  studio.set({ kept: { ...studio.get().kept, [id]: kept } });
}

/** As the body of a saved class; null where all is saved. */
export function unsavedText(studio: Studio, page: StudioMode, origin: OriginName): string | null {
  if (!hasUnsaved(studio, page)) return null;
  return JSON.stringify({ type: typeOn(page, studio.get()), ...workOn(origin, studio.get()) });
}

/** That of a lesson, or else of a course. */
function pageOf(type: string | null): [StudioMode, OriginName] {
  return PAGES.find(([page]) => page === type) ?? ['builder', 'courseOrigin'];
}
