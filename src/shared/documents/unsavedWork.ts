/** Work that is saved with a button, as it was typed until then. */
import { kvStore } from '@/store/kvStore';
import { UNSAVED_PREFIX, versionsKey } from '@/store/study/earlierVersions';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  newMyStudyId,
  putMyStudyItem,
} from '@/store/study/myStudy';
import { moveVersions, versionsDeletedWith } from './versions';
import { makeVersionOf } from './writtenOver/joinAgain';
import { leaveOldWork, onlyRetitled, workOf } from './writtenOver/leaveOldWork';

/**
 * Notes work that is not saved yet, so that its earlier versions are kept under the id of the document that
 * it will be. Gives the id that it goes on with: a new one where another work was written over it.
 */
export function keepWork(now: NewDocument, read = workOf, isAnother = false): string {
  const key = UNSAVED_PREFIX + now.id;
  const before = unsavedWorkOf(now.id) ?? getMyStudyItem(now.id);
  const time = new Date().toISOString();
  const { writtenOver = now.writtenOver, leftAt, sameAs, createdAt = time } = { ...before };
  const start = JSON.stringify({ ...now, writtenOver, leftAt, sameAs }).slice(0, -1);
  // What stands there unchanged keeps its time.
  if (!kvStore.getItem(key)?.startsWith(start))
    kvStore.setItem(key, `${start},"createdAt":"${createdAt}","updatedAt":"${time}"}`);
  if (!before || !leaveOldWork(before, now, read, isAnother)) return now.id;
  kvStore.removeItem(key);
  return keepWork({ ...now, id: newMyStudyId(), writtenOver: now.id }, read);
}

export type NewDocument = Pick<MyStudyItem, 'id' | 'category' | 'title' | 'body' | 'tags'> & {
  curriculumType?: string | null;
  worksheet?: object;
  writtenOver?: string;
};

/** As it was last noted. */
export function unsavedWorkOf(id: string): MyStudyItem | undefined {
  return kvStore.getJSON<MyStudyItem | undefined>(UNSAVED_PREFIX + id, undefined);
}

/** What stood there last, where after a rest hardly more than another title was typed over it. */
export function retitledWork(now: NewDocument, read = workOf): MyStudyItem | undefined {
  const known = unsavedWorkOf(now.id) ?? getMyStudyItem(now.id);
  return known ? onlyRetitled(known, now, read) : undefined;
}

/** The work is in a document now, to which its earlier versions go. */
export function workIsSaved(id: string, savedAs: string): void {
  const unsaved = UNSAVED_PREFIX + id;
  const noted = unsavedWorkOf(id);
  const item = getMyStudyItem(savedAs);
  if (item) {
    const writtenOver = noted?.writtenOver ?? item.writtenOver;
    const leftAt = noted?.leftAt ?? item.leftAt;
    putMyStudyItem({ ...item, writtenOver, leftAt, savedAt: item.updatedAt });
  }
  if (noted) kvStore.removeItem(unsaved);
  if (!hadDocument(id)) moveVersions(unsaved, MY_STUDY_PREFIX + savedAs);
  if (item && noted?.sameAs) makeVersionOf(item, String(noted.sameAs));
}

/** The user has given it up. Where it never had a document its earlier versions go too. */
export function discardWork(id: string): void {
  const versions = hadDocument(id) ? [] : [versionsKey(UNSAVED_PREFIX + id)];
  const keys = [UNSAVED_PREFIX + id, ...versions].filter((key) => kvStore.getItem(key) !== null);
  kvStore.setItems(keys.map((key) => [key, null]));
}

/** For the question before work is given up. */
export function lostWithWork(id: string, title: string): string {
  const versions = hadDocument(id) ? '' : versionsDeletedWith(UNSAVED_PREFIX + id, title);
  return `What you wrote in “${title}” and did not save is lost. ${versions}`;
}

/** Also one that was deleted, which can be taken back. */
const hadDocument = (id: string) => kvStore.getItem(MY_STUDY_PREFIX + id) !== null;
