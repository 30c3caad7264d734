/**
 * Next week's sermon is written over last week's, the next lesson over a saved class. The earlier versions
 * of each document are kept, so no word is lost by that. Where another work plainly stands there now, the
 * old one also stays as a document of its own.
 */

import { emit } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { LAST_VERSE, type Passage, readPassages } from '@core/search/passages';
import { wordsOf } from '@/store/conflicts';
import { kvStore } from '@/store/kvStore';
import { UNSAVED_PREFIX, versionsKey } from '@/store/study/earlierVersions';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
} from '@/store/study/myStudy';
import { countLost, linesOf } from '@/store/textMerge';
import { newRecordId } from '@/utils/ids';
import { parseJSON } from '@/utils/parseJSON';
import { storeStudyDocument } from './studyDocuments';
import { earlierVersions, moveVersions, versionsDeletedWith } from './versions';

export interface Work {
  title: string;
  /** The day that it is for, such as "2026-04-05". */
  date?: string;
  /** The title is the passage or the topic: on another, it is another work as soon as some words are new. */
  isOnTitle?: boolean;
  text: string;
}

/** Each sermon may keep the greeting and the invitation of the last one. */
const MOST = 0.7;
const SOME = 0.1;
/** What is so much shorter was, under the same title, a sketch of what stands there now. */
const SKETCH = 20;
const ID_LETTERS = 6;
const TOLD_MS = 10_000;
/** A wrong date is mended sooner. */
const SLIP_MS = 60_000;
/** What stood for so long was finished: under the same title at least for its day. */
const PAUSE_MS = 5 * 60_000;
const REST_MS = 4 * 3_600_000;

/**
 * When another work was written over that of a document, the old one is left in the document, and the
 * other needs one of its own, with the id of the old one as `writtenOver`: then this is true. The document
 * may be work that has yet to be saved.
 */
export function leaveOldWork(document: MyStudyItem, now: Document, read = workOf): boolean {
  const stored = getMyStudyItem(document.id);
  const isSaved = stored?.body === document.body;
  const versions = earlierVersions(MY_STUDY_PREFIX + document.id);
  const older = stored && !isSaved ? [stored, ...versions].sort(latestFirst) : versions;
  const states = [document, ...older];
  const work = read(now);
  const { date } = read(document);
  const last = getMyStudyItem(String(document.writtenOver));
  const before = last && read(last);
  // Nobody has set the date that the last work has left there.
  const isRedated = date && work.date && date !== work.date && date !== before?.date;
  const preached = isRedated ? findPreached(states, read, date) : undefined;
  const old = preached ?? findOldWork(states, read, work, before?.text);
  if (!old) return false;
  const { id } = document;
  const isStored = old === stored || (old === document && isSaved);
  const createdAt = stored?.createdAt ?? old.createdAt;
  if (!isStored && !storeStudyDocument({ ...old, id, createdAt })) return false;
  const message = `“${old.title}” stays in My Study as it was, beside this one.`;
  emit('qm-link-toast', { message, ms: TOLD_MS });
  return true;
}

/**
 * Notes work that is not saved yet, so that its earlier versions are kept under the id of the document that
 * it will be. Gives the id that it goes on with: a new one where another work was written over it.
 */
export function keepWork(now: NewDocument, read = workOf): string {
  const key = UNSAVED_PREFIX + now.id;
  const before = parseJSON(kvStore.getItem(key)) ?? getMyStudyItem(now.id);
  const { writtenOver = now.writtenOver } = (before ?? {}) as NewDocument;
  const start = JSON.stringify({ ...now, writtenOver }).slice(0, -1);
  const time = new Date().toISOString();
  // What stands there unchanged keeps its time.
  if (!kvStore.getItem(key)?.startsWith(start))
    kvStore.setItem(key, `${start},"createdAt":"${time}","updatedAt":"${time}"}`);
  if (!isPlainObject(before) || !leaveOldWork(before as unknown as MyStudyItem, now, read))
    return now.id;
  kvStore.removeItem(key);
  return keepWork({ ...now, id: newRecordId('', ID_LETTERS), writtenOver: now.id }, read);
}

const latestFirst = (a: MyStudyItem, b: MyStudyItem) =>
  Date.parse(b.updatedAt) - Date.parse(a.updatedAt);

export type NewDocument = Pick<MyStudyItem, 'id' | 'category' | 'title' | 'body' | 'tags'> & {
  curriculumType?: string | null;
  worksheet?: object;
  writtenOver?: string;
};

/** The work is in a document now, to which its earlier versions go. */
export function workIsSaved(id: string, savedAs: string): void {
  const unsaved = UNSAVED_PREFIX + id;
  const { writtenOver } = kvStore.getJSON<Partial<NewDocument>>(unsaved, {});
  const item = getMyStudyItem(savedAs);
  if (item && writtenOver) putMyStudyItem({ ...item, writtenOver });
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
  const { sermonTitle: _title, sermonDate, docFormat: _format, ...texts } = sermonData;
  return { title, date: String(sermonDate ?? ''), text: wordsOf(JSON.stringify(texts)).join('\n') };
}

/**
 * Once its day has come, a work stays as it was when another date is set. What stood longest since that day is
 * what was preached: the new words may have come before the new date.
 */
function findPreached(
  states: MyStudyItem[],
  read: (item: Document) => Work,
  date: string,
): MyStudyItem | undefined {
  let until = Date.now();
  let longest = SLIP_MS;
  let preached: MyStudyItem | undefined;
  for (const item of states) {
    if (read(item).date !== date) break;
    const since = Math.max(Date.parse(`${date}T00:00`), Date.parse(item.updatedAt));
    if (until - since > longest) {
      longest = until - since;
      preached = item;
    }
    until = since;
  }
  return preached;
}

interface State {
  item: MyStudyItem;
  work: Work;
  /** In minutes. */
  stood: number;
  isFinished: boolean;
  letters: number;
  lost: number;
}

/**
 * The work whose words the new one has replaced. Of all that was finished, or else stood under another title or
 * date, it had the most words that now stand nowhere else: neither here nor in the document that this one was
 * written over before.
 */
function findOldWork(
  states: MyStudyItem[],
  read: (item: Document) => Work,
  now: Work,
  before = '',
): MyStudyItem | undefined {
  const known = [...linesOf(now.text), ...linesOf(before)];
  const finished: State[] = [];
  let until = Date.now();
  for (const item of states) {
    const stood = until - Date.parse(item.updatedAt);
    until -= stood;
    const work = read(item);
    const isFinished = stood > (isOther(work, now) ? PAUSE_MS : REST_MS);
    if (!isFinished && !isOther(work, now)) continue;
    const count = countLost(linesOf(work.text), known);
    finished.push({ ...count, item, work, stood: Math.round(stood / 60_000), isFinished });
  }
  const [most] = finished.toSorted(
    (a, b) => Number(b.isFinished) - Number(a.isFinished) || b.lost - a.lost || b.stood - a.stood,
  );
  if (!most) return undefined;
  // It may have been a draft, of which the user had taken out a sentence before it was finished.
  const [old = most] = finished
    .filter(({ work }) => goesOn(most.work, work, now))
    .toSorted((a, b) => b.stood - a.stood || b.lost - a.lost);
  const { work } = old;
  const share = now.isOnTitle && isOnAnother(work.title, now.title) ? SOME : MOST;
  const isSketch = !isOther(work, now) && work.text.length * SKETCH <= now.text.length;
  return old.lost > share * old.letters && !isSketch ? old.item : undefined;
}

/** Whether a state still has most of an earlier one, or is the same. */
function goesOn(earlier: Work, later: Work, now: Work): boolean {
  const { lost, letters } = countLost(linesOf(earlier.text), linesOf(later.text));
  return isOther(earlier, now) === isOther(later, now) && lost < (1 - MOST) * letters;
}

/** Neither is a part of the other, nor do their verses meet. */
function isOnAnother(title: string, other: string): boolean {
  const [a = '', b = ''] = [title, other].map((it) => it.trim().toLowerCase());
  if (!a || !b || a.startsWith(b) || b.startsWith(a)) return false;
  const passages = readPassages(b) ?? [];
  const meets = (one: Passage) =>
    passages.some(
      (it) =>
        it.book === one.book &&
        it.chapter === one.chapter &&
        (it.verse ?? 1) <= lastVerse(one) &&
        (one.verse ?? 1) <= lastVerse(it),
    );
  return !(readPassages(a) ?? []).some(meets);
}

const lastVerse = ({ verse, rangeEnd }: Passage) => rangeEnd ?? verse ?? LAST_VERSE;

/** Under another title, or for another day. */
function isOther(before: Work, now: Work): boolean {
  const [title = '', other = ''] = [before, now].map((work) => work.title.trim().toLowerCase());
  // A first title makes no other work of it.
  const isTitled = ![title, other].some((it) => !it || it.startsWith('untitled'));
  const isRetitled = isTitled && title !== other;
  return Boolean(isRetitled || (before.date && now.date && before.date !== now.date));
}
