/**
 * Next week's sermon is typed over last week's, the next lesson over a saved class. The earlier versions
 * of each document are kept, so no word is lost by that. Where another work plainly stands there now, the
 * old one also stays as a document of its own. A button that begins another work gives it its own
 * document at once.
 */

import { emit } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { docHash } from '@/store/documentMerge';
import { kvStore } from '@/store/kvStore';
import { wordsOf } from '@/store/lostWords';
import { UNSAVED_PREFIX, versionsKey } from '@/store/study/earlierVersions';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
} from '@/store/study/myStudy';
import { newRecordId } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
import {
  findLaterEnd,
  findOldWork,
  lastUnderOtherTitle,
  type State,
  statesOf,
  type Work,
  withoutHeadOf,
} from './findOldWork';
import { READY_HEADINGS } from './sermon/approaches';
import { storeStudyDocument } from './studyDocuments';
import {
  earlierVersions,
  hasEarlierVersions,
  manuscriptText,
  moveVersions,
  type Version,
  versionsDeletedWith,
} from './versions';
import type { WritingDoc } from './writing/document';
import {
  getWritingDoc,
  listWritingDocs,
  removeWritingDoc,
  saveWritingDoc,
  WRITING_DOC_PREFIX,
} from './writing/entries';

const ID_LETTERS = 6;
const TOLD_MS = 10_000;
/**
 * When another work was written over that of a document, the old one is left in the document, and the
 * other needs one of its own, with the id of the old one as `writtenOver`: then this is true. The document
 * may be work that has yet to be saved. Where the user has said that it is another, the old one is the
 * last under its own title.
 */
export function leaveOldWork(
  document: MyStudyItem,
  now: Document,
  read = workOf,
  isAnother = false,
): boolean {
  const stored = getMyStudyItem(document.id);
  const last = getMyStudyItem(String(document.writtenOver));
  const states = historyOf(document, read);
  if (last) {
    const earlier = statesBefore(MY_STUDY_PREFIX + last.id, read);
    const end = findLaterEnd(read(last), earlier, states, read(now));
    if (end) storeStudyDocument({ ...end, id: last.id, createdAt: last.createdAt });
  }
  const { title } = stored ?? document;
  const old = isAnother
    ? states.findLast(({ item }) => item.title === title)?.item
    : findOldWork(states, read(now), last && read(last));
  if (!old) return isAnother;
  const { id } = document;
  const isStored = old === stored || (old === document && stored?.body === old.body);
  const createdAt = stored?.createdAt ?? old.createdAt;
  if (!isStored && !storeStudyDocument({ ...old, id, createdAt })) return false;
  sayItStays(old);
  return true;
}

function sayItStays({ title }: MyStudyItem): void {
  const message = `“${title}” stays in My Study as it was, beside this one.`;
  emit('qm-link-toast', { message, ms: TOLD_MS });
}

/** After a rest only another title was typed over this, which may be that of the next one. */
export function onlyRetitled(
  document: MyStudyItem,
  now: Document,
  read = workOf,
): MyStudyItem | undefined {
  return lastUnderOtherTitle(historyOf(document, read), read(now));
}

export function onlyRetitledManuscript(id: string, now: WritingDoc): WritingDoc | undefined {
  const stored = getWritingDoc(id);
  const versions = earlierVersions(WRITING_DOC_PREFIX + id).reverse();
  const states = statesOf(
    [...versions, ...(stored ? [stored as unknown as Version] : [])],
    workInManuscript,
  );
  return lastUnderOtherTitle(states, workInManuscript({ doc: now }))?.doc;
}

/**
 * The same for a manuscript, after it was saved. It stays open while another is typed over it, so here the
 * old one gets the new document, under the id of its version.
 */
export function leaveOldManuscript(id: string): void {
  const keyOf = (it: string) => WRITING_DOC_PREFIX + it;
  const now = getWritingDoc(id);
  if (!now) return;
  const left = listWritingDocs().filter((it) => it.id.startsWith(`${id}-`));
  const hash = docHash(now.doc);
  const same = left.find((it) => hasEarlierVersions(keyOf(it.id)) && docHash(it.doc) === hash);
  if (same) {
    // All was taken back.
    moveVersions(keyOf(same.id), keyOf(id));
    removeWritingDoc(same.id);
    return;
  }
  const work = workInManuscript(now);
  const states = statesBefore(keyOf(id), workInManuscript, Date.parse(now.updatedAt));
  const [last] = left;
  if (last) {
    const earlier = statesBefore(keyOf(last.id), workInManuscript);
    const end = findLaterEnd(workInManuscript(last), earlier, states, work);
    if (end?.doc) saveWritingDoc(last.id, end.doc, end.updatedAt);
  }
  if (!hasEarlierVersions(keyOf(id))) return;
  const known = { title: '', text: left.map((it) => workInManuscript(it).text).join('\n') };
  const old = findOldWork(states, work, known);
  if (!old?.doc || !saveWritingDoc(old.id, old.doc, old.updatedAt)) return;
  moveVersions(keyOf(id), keyOf(old.id));
  sayItStays(old);
}

const statesBefore = (key: string, read: (item: Version) => Work, end?: number) =>
  statesOf(earlierVersions(key).reverse(), read, end);

const workInManuscript = ({ doc }: Pick<Version, 'doc'>): Work => ({
  title: doc?.title ?? '',
  date: '',
  text: doc ? manuscriptText(doc) : '',
});

/**
 * Notes work that is not saved yet, so that its earlier versions are kept under the id of the document that
 * it will be. Gives the id that it goes on with: a new one where another work was written over it.
 */
export function keepWork(now: NewDocument, read = workOf, isAnother = false): string {
  const key = UNSAVED_PREFIX + now.id;
  const before = parseJSON(kvStore.getItem(key)) ?? getMyStudyItem(now.id);
  const { writtenOver = now.writtenOver } = (before ?? {}) as NewDocument;
  const start = JSON.stringify({ ...now, writtenOver }).slice(0, -1);
  const time = new Date().toISOString();
  // What stands there unchanged keeps its time.
  if (!kvStore.getItem(key)?.startsWith(start))
    kvStore.setItem(key, `${start},"createdAt":"${time}","updatedAt":"${time}"}`);
  const old = isPlainObject(before) && (before as unknown as MyStudyItem);
  if (!old || !leaveOldWork(old, now, read, isAnother)) return now.id;
  kvStore.removeItem(key);
  return keepWork({ ...now, id: newRecordId('', ID_LETTERS), writtenOver: now.id }, read);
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

/** The work is in a document now, to which its earlier versions go. */
export function workIsSaved(id: string, savedAs: string): void {
  const unsaved = UNSAVED_PREFIX + id;
  const { writtenOver } = kvStore.getJSON<Partial<NewDocument>>(unsaved, {});
  const item = getMyStudyItem(savedAs);
  if (item)
    putMyStudyItem({ ...item, ...(writtenOver && { writtenOver }), savedAt: item.updatedAt });
  if (kvStore.getItem(unsaved) !== null) kvStore.removeItem(unsaved);
  if (!hadDocument(id)) moveVersions(unsaved, MY_STUDY_PREFIX + savedAs);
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

type Document = Pick<MyStudyItem, 'title' | 'body'> & { sermonData?: unknown; worksheet?: unknown };

function workOf({ title, body, sermonData }: Document): Work {
  if (!isPlainObject(sermonData)) return { title, text: body };
  // The body also has headings, which all sermons have in common.
  const {
    sermonTitle,
    sermonDate,
    textPassage,
    docFormat: _format,
    conclusion,
    ...parts
  } = sermonData;
  const texts = { ...parts, conclusion };
  const [name = '', date, passage] = [sermonTitle, sermonDate, textPassage].map((it) =>
    String(it ?? ''),
  );
  const words = wordsOf(JSON.stringify(texts)).filter((line) => !READY_HEADINGS.has(line));
  return { title: name, date, passage, text: words.join('\n') };
}

const byTime = (one: MyStudyItem, other: MyStudyItem) =>
  Date.parse(one.updatedAt) - Date.parse(other.updatedAt);

/** The document may be later than what is stored under its id. */
function historyOf(document: MyStudyItem, read: (document: Document) => Work): State[] {
  const stored = getMyStudyItem(document.id);
  const last = getMyStudyItem(String(document.writtenOver));
  const versions = earlierVersions(MY_STUDY_PREFIX + document.id).reverse();
  const isLater = stored?.body !== document.body || stored.title !== document.title;
  if (stored && isLater) versions.unshift(stored);
  const readOwn = (item: MyStudyItem) => withoutHeadOf(last && read(last), read(item));
  return statesOf([...versions.sort(byTime), document], readOwn);
}
