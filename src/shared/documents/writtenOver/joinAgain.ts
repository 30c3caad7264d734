/**
 * Where the program took one work for two, its writer says so with the button of the notice. The old text is
 * no document any more then, but an earlier version of the other.
 */
import { emit } from '@contract/events';
import { kvStore } from '@/store/kvStore';
import { sermonPlan, withSermon } from '@/store/sermonPlan';
import { UNSAVED_PREFIX } from '@/store/study/earlierVersions';
import {
  getMyStudyItem,
  listMyStudy,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { moveVersions } from '../versions';
import type { Work } from './workStates';

const NOTICE_MS = 10_000;

/** `joinAgain` is for the button. A page that was emptied is no work yet that could be the same. */
export function sayItStays(
  { title }: Pick<MyStudyItem, 'title'>,
  now: Work,
  joinAgain: () => void,
): void {
  const stays = `“${title}” stays in My Study as it was`;
  if (!(now.title + now.text).trim())
    emit('qm-link-toast', { message: `${stays}.`, ms: NOTICE_MS });
  else {
    const action = { label: 'The same one', run: joinAgain };
    emit('qm-link-toast', { message: `${stays}, beside this one.`, ms: NOTICE_MS, action });
  }
}

/**
 * `writtenOver` is the document in which the next work was typed over the old one. Where the user had saved
 * the old one with the button, it stays until the next one is saved too.
 */
export function joinWithNext(old: MyStudyItem, writtenOver: string, wasSaved: boolean): void {
  const [next] = [...unsavedWorks(), ...listMyStudy()]
    // Start Writing gives the next one such an id.
    .filter((it) => it.writtenOver === writtenOver || it.id === `${writtenOver}+`)
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt));
  if (!next) return;
  // What was written until now is not compared with what will be.
  const leftAt = new Date().toISOString();
  const stored = getMyStudyItem(next.id);
  if (stored) putMyStudyItem({ ...stored, leftAt, updatedAt: leftAt });
  const isJoinedLater = wasSaved && !stored;
  const key = UNSAVED_PREFIX + next.id;
  const unsaved = kvStore.getJSON<MyStudyItem | null>(key, null);
  const marks = isJoinedLater ? { leftAt, sameAs: old.id } : { leftAt };
  if (unsaved) kvStore.setItem(key, JSON.stringify({ ...unsaved, ...marks }));
  if (!isJoinedLater) makeVersionOf(next, old.id);
}

const unsavedWorks = () =>
  kvStore
    .keys()
    .filter((key) => key.startsWith(UNSAVED_PREFIX))
    .flatMap((key) => kvStore.getJSON<MyStudyItem | null>(key, null) ?? []);

/** Makes an earlier version of the next work out of the old one's document, whose day in the plan it also gets. */
export function makeVersionOf(next: MyStudyItem, oldId: string): void {
  if (!getMyStudyItem(oldId)) return;
  // The store keeps what is written over.
  putMyStudyItem({ ...next, id: oldId });
  moveVersions(MY_STUDY_PREFIX + oldId, MY_STUDY_PREFIX + next.id);
  removeMyStudyItem(oldId);
  const { entries } = sermonPlan.get();
  const dayOf = (id: string) => Object.keys(entries).find((day) => entries[day]?.sermonId === id);
  const day = dayOf(oldId);
  if (day && !dayOf(next.id)) sermonPlan.update((plan) => withSermon(plan, day, next.id));
}
