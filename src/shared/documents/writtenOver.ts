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
import { getMyStudyItem, MY_STUDY_PREFIX, type MyStudyItem } from '@/store/study/myStudy';
import { linesOf, shareLost } from '@/store/textMerge';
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
/** What is so much shorter was a sketch of what stands there now. */
const SKETCH = 3;
const A_PART = 1.1;
const ID_LETTERS = 6;
const TOLD_MS = 10_000;
/** A wrong date is mended sooner. */
const SLIP_MS = 60_000;
/** What nobody touched for so long was finished, at least for its day. */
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
  const finished = states.filter((_, at) => stoodFor(states, at) > REST_MS);
  const other =
    finished.length > 0
      ? findFinished(finished, states, read, work)
      : findOldWork(states, read, work);
  // What this one was begun with stays there already.
  const isKept = other && before && lostShare(read(other), before) < 1 - MOST;
  const old = preached ?? (isKept ? undefined : other);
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
  const start = JSON.stringify(now).slice(0, -1);
  const time = new Date().toISOString();
  // What stands there unchanged keeps its time.
  if (!kvStore.getItem(key)?.startsWith(start))
    kvStore.setItem(key, `${start},"createdAt":"${time}","updatedAt":"${time}"}`);
  if (!isPlainObject(before) || !leaveOldWork(before as unknown as MyStudyItem, now, read))
    return now.id;
  kvStore.removeItem(key);
  return keepWork({ ...now, id: newRecordId('', ID_LETTERS) }, read);
}

const latestFirst = (a: MyStudyItem, b: MyStudyItem) =>
  Date.parse(b.updatedAt) - Date.parse(a.updatedAt);

export type NewDocument = Pick<MyStudyItem, 'id' | 'category' | 'title' | 'body' | 'tags'> & {
  curriculumType?: string | null;
  worksheet?: object;
};

/** The work is in a document now, to which its earlier versions go. */
export function workIsSaved(id: string, savedAs: string): void {
  const unsaved = UNSAVED_PREFIX + id;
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

/**
 * What was finished, and is mostly gone now, was another work. An earlier state of the same work may only
 * have been a sketch, or rewritten day by day.
 */
function findFinished(
  finished: MyStudyItem[],
  states: MyStudyItem[],
  read: (item: Document) => Work,
  now: Work,
): MyStudyItem | undefined {
  const at = finished.findIndex((item, place) => {
    const before = read(item);
    const signs = [isOther(before, now), !isSketch(before, now)];
    const isAnother = place === 0 ? signs.some(Boolean) : signs.every(Boolean);
    return isAnother && isMostlyGone(before, now);
  });
  const old = finished.slice(at).find((item, place, drafts) => {
    const [later, earlier] = [item, drafts[place + 1]].map((it) => it && read(it));
    // The new one may have been begun on another day.
    const isBegun = later && earlier && lostShare(earlier, now) > lostShare(later, now);
    return !isBegun || lostShare(earlier, later) > MOST;
  });
  return at < 0 ? undefined : old && withAdditions(old, states, read, now);
}

/** With what was added to it before the first words of the other one came. */
function withAdditions(
  old: MyStudyItem,
  states: MyStudyItem[],
  read: (item: Document) => Work,
  now: Work,
): MyStudyItem {
  const first = read(old);
  const lettersLeft = (work: Work) => Math.round(work.text.length * (1 - lostShare(work, now)));
  const newer = states.slice(0, states.indexOf(old)).find((item) => {
    const work = read(item);
    const hasAll = !isOther(first, work) && lostShare(first, work) === 0;
    return hasAll && lettersLeft(work) <= lettersLeft(first);
  });
  return newer ?? old;
}

/** In milliseconds. The states are given from the latest back. */
const stoodFor = (states: MyStudyItem[], at: number) =>
  Date.parse(states[at - 1]?.updatedAt ?? new Date().toISOString()) -
  Date.parse(String(states[at]?.updatedAt));

function isMostlyGone(old: Work, now: Work): boolean {
  const share = now.isOnTitle && isOnAnother(old.title, now.title) ? SOME : MOST;
  return lostShare(old, now) > share;
}

const isSketch = (old: Work, now: Work) => old.text.length * SKETCH <= now.text.length;

const lostShare = (old: Work, now: Work) => shareLost(linesOf(old.text), linesOf(now.text));

/**
 * The work that stood there before the first words of the other one came. The states are given from the
 * latest back: as long as the new work was written, each had more of the old one, and less of the new.
 */
function findOldWork(
  states: MyStudyItem[],
  read: (item: Document) => Work,
  now: Work,
): MyStudyItem | undefined {
  const lines = linesOf(now.text);
  let old: { item: MyStudyItem; length: number; lost: number; stood: number } | undefined;
  let until = Date.now();
  for (const item of states) {
    const at = Date.parse(item.updatedAt);
    const stood = Math.round((until - at) / 1000);
    until = at;
    const { text } = read(item);
    const { length } = text;
    const lost = Math.round(length * shareLost(linesOf(text), lines));
    const state = { item, length, lost, stood };
    if (old?.lost === lost) {
      // With the title or the date of the other work it stood for a moment only.
      if (stood > old.stood || (stood === old.stood && isOther(read(item), now))) old = state;
      continue;
    }
    const more = old && length - lost - (old.length - old.lost);
    // A sentence less is an earlier draft; a part less was taken out for the other work.
    const isDraft = old && more === 0 && lost < old.lost * A_PART;
    if (old && (lost < old.lost || Number(more) > 0 || isDraft)) break;
    old = state;
  }
  const before = old && read(old.item);
  const isAnother = before && isOther(before, now) && !isSketch(before, now);
  return isAnother && isMostlyGone(before, now) ? old?.item : undefined;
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
