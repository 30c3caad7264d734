/**
 * Next week's sermon is typed over last week's, the next lesson over a saved class. The earlier versions
 * of each document are kept, so no word is lost by that. Where another work plainly stands there now, the
 * old one also stays as a document of its own. A button that begins another work gives it its own
 * document at once.
 */

import { emit } from '@contract/events';
import { dateKey, parseDateKey } from '@core/calendar';
import { isPlainObject } from '@core/isPlainObject';
import { nameSameVerse } from '@core/search/passages';
import { docHash } from '@/store/documentMerge';
import { kvStore } from '@/store/kvStore';
import { wordsOf } from '@/store/lostWords';
import { sermonPlan } from '@/store/sermonPlan';
import { UNSAVED_PREFIX, versionsKey } from '@/store/study/earlierVersions';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
} from '@/store/study/myStudy';
import { linesOf, sentencesOf } from '@/store/textMerge';
import { newRecordId } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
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

export interface Work {
  title: string;
  /** The day that it is for, such as "2026-04-05", or "". None for what has no day, such as a list. */
  date?: string;
  passage?: string;
  text: string;
}

const ID_LETTERS = 6;
const TOLD_MS = 10_000;
/** A sitting ends with a pause of so long. */
const REST_MS = 30 * 60_000;
/** The next one may be begun between them. What stands there at midnight was improved after the service. */
const NOON = 12;
const SERVICE_HOURS = [10, NOON, 18, 24];
const NIGHT_MS = 8 * 60 * 60_000;
const HEAD = ['title', 'passage', 'date'] as const;
/** So much of a work must be gone before it counts as written over. */
const [HALF, NEARLY_ALL] = [0.5, 0.8];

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

/** Whoever comes back to a work after so long, and begins with another title, may begin the next one. */
export const isRested = ({ updatedAt }: { updatedAt?: string }) =>
  Date.now() - Date.parse(updatedAt ?? '') > REST_MS;

function sayItStays({ title }: MyStudyItem): void {
  const message = `“${title}” stays in My Study as it was, beside this one.`;
  emit('qm-link-toast', { message, ms: TOLD_MS });
}

/** After a rest only another title was typed over this, which may be that of the next one. */
export function onlyRetitled(document: MyStudyItem, now: Document): MyStudyItem | undefined {
  return lastUnderOtherTitle(historyOf(document, workOf), workOf(now));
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

function lastUnderOtherTitle<Item extends MyStudyItem>(states: State<Item>[], now: Work) {
  const isOld = ({ work }: State) => isAnother(work.title, now.title) && work.text === now.text;
  return now.text ? states.findLast((state) => isOld(state) && hasRested(state))?.item : undefined;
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
  if (!hasEarlierVersions(keyOf(id))) return;
  const versions = earlierVersions(keyOf(id)).reverse();
  const states = statesOf(versions, workInManuscript, Date.parse(now.updatedAt));
  const last = { title: '', text: left.map((it) => workInManuscript(it).text).join('\n') };
  const old = findOldWork(states, workInManuscript(now), last);
  if (!old?.doc || !saveWritingDoc(old.id, old.doc, old.updatedAt)) return;
  moveVersions(keyOf(id), keyOf(old.id));
  sayItStays(old);
}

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

/** What a document held for a time. */
interface State<Item = MyStudyItem> {
  item: Item;
  work: Work;
  from: number;
  until: number;
}

const startOf = ({ updatedAt }: MyStudyItem) => Date.parse(updatedAt);
const byTime = (one: MyStudyItem, other: MyStudyItem) => startOf(one) - startOf(other);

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

/** Nobody has written there what the last work has left. */
function withoutHeadOf(last: Work | null, work: Work): Work {
  const own = HEAD.filter((part) => work[part] !== last?.[part]).map((part) => [part, work[part]]);
  return { title: '', ...Object.fromEntries(own), text: work.text };
}

/** What a document held, the oldest first, until the last of it was written over. */
function statesOf<Item extends MyStudyItem>(
  items: Item[],
  read: (item: Item) => Work,
  end = Date.now(),
): State<Item>[] {
  return items.map((item, at) => {
    const next = items[at + 1];
    return { item, work: read(item), from: startOf(item), until: next ? startOf(next) : end };
  });
}

/**
 * The work that stays as it was: another title, passage or day stands there now, and most of its words are
 * gone, or its day is over. `last` is the one that the document was written over before.
 */
function findOldWork<Item extends MyStudyItem>(
  states: State<Item>[],
  now: Work,
  last?: Work | null,
): Item | undefined {
  const old = lastBefore(now, states);
  if (!old) return undefined;
  if (!(now.title + now.text).trim()) return hasRested(old) ? old.item : undefined;
  const { title, passage, date } = old.work;
  const known = [now, last].flatMap(sentencesIn);
  const own = sentencesIn(old.work);
  const gone = own.filter((it) => !known.includes(it));
  const isHeard = wasHeard(old);
  // Also "Part Two", or the next one under the same title, but not what is always written on.
  const isNext =
    now.date === undefined
      ? isHeard && title !== now.title
      : isHeard || (old.until - old.from > NIGHT_MS && gone.length === own.length);
  if (!isOther(old.work, now) && !isNext) return undefined;
  // In another year the same day is no Sunday again: the year was mistyped.
  const isRedated = date && now.date && date.slice(5) !== now.date.slice(5);
  // Neither a date that is being typed stands for long, nor a word that is corrected for the next time.
  const lasting = states.slice(0, states.indexOf(old) + 1).findLast(hasRested);
  if (isRedated && lasting?.work.date === date && parseDateKey(date).setHours(NOON) < lasting.until)
    return lasting.item;
  const changed = [isAnother(title, now.title), isAnother(passage, now.passage)];
  const isRenamed = isHeard ? changed.includes(true) : !changed.includes(false);
  const isOnlyRenamed = now.text === states.at(-1)?.work.text;
  // After its day, or for another one, a first new sentence is enough. A worksheet has its passage alone.
  const isSure = isHeard || (!isOnlyRenamed && (isRedated || title === passage));
  const enough = isRenamed && isSure ? 0 : isOnlyRenamed ? NEARLY_ALL : HALF;
  return lettersIn(gone) > enough * lettersIn(own) ? old.item : undefined;
}

/** What stood there when the next work was begun: with its title, its passage, its day or its text. */
function lastBefore<Item extends MyStudyItem>(next: Work, states: State<Item>[]) {
  const isNext = ({ work }: State, part: keyof Work) => work[part] === next[part];
  const changed = HEAD.filter((part) =>
    states.some((state) => state.work[part] && next[part] && !isNext(state, part)),
  );
  // What was heard, or has rested under its own title, was the last work itself.
  const finished = states.findLastIndex(
    (state) => wasHeard(state) || (hasRested(state) && !isNext(state, 'title')),
  );
  const begun = states.findIndex(
    (state, at) => at > finished && changed.some((part) => isNext(state, part)),
  );
  const before = begun < 0 ? states : states.slice(0, begun);
  const latest = before.at(-1);
  const isEnd = (state: State) => hasRested(state) || isSaved(state);
  const ends = before.some(isEnd) ? before.filter((it) => it === latest || isEnd(it)) : before;
  const isHeard = ends.some(wasHeard);
  const known = reachedIn(next, latest?.work);
  /** Whether the next work was not begun in that sitting: then most of what was written there is gone. */
  function isOld(at: number): boolean {
    const [earlier, state] = [ends[at - 1], ends[at]];
    if (!earlier || !state || wasHeard(state) || isSaved(state)) return true;
    // Who comes back and begins with the title has left the text as it was.
    if (begun >= 0 && state === latest && hasRested(state) && !isHeard) return true;
    const text = sentencesIn(earlier.work);
    const written = sentencesIn(state.work);
    // What only goes on from another text belongs to the same work.
    if (text.every((it) => written.includes(it))) return isOld(at - 1);
    const added = written.filter((it) => !text.includes(it));
    // What was only shortened before the next title came is whole.
    if (state === latest && added.length === 0) return lettersIn(written) > HALF * lettersIn(text);
    return 2 * lettersIn(added.filter((it) => known.includes(it))) < lettersIn(added);
  }
  return ends.findLast((_, at) => isOld(at));
}

/**
 * A text is typed over from its beginning: what stands below the last new sentence has not been reached
 * yet, and does not tell whose it is.
 */
function reachedIn(next: Work, before?: Work): string[] {
  const [sentences, old] = [next, before].map(sentencesIn) as [string[], string[]];
  const end = sentences.findLastIndex((it) => !old.includes(it));
  return end < 0 ? sentences : sentences.slice(0, end + 1);
}

const sentencesIn = (work?: Work | null) => linesOf(work?.text ?? '').flatMap(sentencesOf);
const lettersIn = (sentences: string[]) => sentences.join('').length;

/** Under another title, on another passage or for another day. */
const isOther = (before: Work, now: Work) =>
  isAnother(before.title, now.title) ||
  isAnother(before.passage, now.passage) ||
  Boolean(before.date && now.date && before.date !== now.date);

/** Neither is the beginning of the other, nor do their verses meet. */
function isAnother(before = '', now = ''): boolean {
  const [a = '', b = ''] = [before, now].map((it) => it.trim().toLowerCase());
  // "Ruth 12" does not go on from "Ruth 1".
  const isMore = (one: string, other: string) =>
    one.startsWith(other) && !/^\d/.test(one.slice(other.length));
  return !isMore(a, b) && !isMore(b, a) && !nameSameVerse(a, b);
}

/** Whether it stood there at the hour of a service on its day, or on a later one that it may be for. */
function wasHeard({ work, from, until }: State): boolean {
  const { weekday } = sermonPlan.get();
  const isFor = (day: string) =>
    day === work.date || (day > (work.date ?? '') && parseDateKey(day).getDay() === weekday);
  const date = new Date(from);
  for (date.setHours(0, 0, 0, 0); date.getTime() < until; date.setDate(date.getDate() + 1)) {
    const times = SERVICE_HOURS.map((hour) => new Date(date).setHours(hour));
    if (isFor(dateKey(date)) && times.some((time) => from <= time && time < until)) return true;
  }
  return false;
}

const isSaved = ({ item }: State) => item.savedAt === item.updatedAt;
const hasRested = ({ from, until }: State) => until - from > REST_MS;
