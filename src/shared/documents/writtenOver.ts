/**
 * Next week's sermon is written over last week's, the next lesson over a saved class. The earlier versions
 * of each document are kept, so no word is lost by that. Where another work plainly stands there now, the
 * old one also stays as a document of its own.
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
  listMyStudy,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  putMyStudyItem,
} from '@/store/study/myStudy';
import { countLost, linesOf, sentencesOf } from '@/store/textMerge';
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
import {
  getWritingDoc,
  listWritingDocs,
  removeWritingDoc,
  saveWritingDoc,
  WRITING_DOC_PREFIX,
} from './writing/entries';

export interface Work {
  title: string;
  /** The day that it is for, such as "2026-04-05". */
  date?: string;
  passage?: string;
  /** The title is the passage or the topic: on another, it is another work as soon as some words are new. */
  isOnTitle?: boolean;
  text: string;
}

/** Shares of a work's words that another replaces: each sermon may keep the greeting of the last one. */
const MOST = 0.7;
const HALF = 0.5;
const THIRD = 0.3;
const SOME = 0.1;
/** What is so much shorter was, under the same title, a sketch of what stands there now. */
const SKETCH = 20;
/** So many words in a row tell that a sentence was only corrected. */
const PHRASE = 3;
const ID_LETTERS = 6;
const TOLD_MS = 10_000;
/** What stood for so many minutes was finished for its day. */
const REST = 4 * 60;
const DAY = 24 * 60;
/** The next one may be begun between the two. */
const SERVICE_HOURS = [10, 18];

/**
 * When another work was written over that of a document, the old one is left in the document, and the
 * other needs one of its own, with the id of the old one as `writtenOver`: then this is true. The document
 * may be work that has yet to be saved.
 */
export function leaveOldWork(document: MyStudyItem, now: Document, read = workOf): boolean {
  const stored = getMyStudyItem(document.id);
  const last = getMyStudyItem(String(document.writtenOver));
  const versions = earlierVersions(MY_STUDY_PREFIX + document.id).reverse();
  // The document may be later than what is stored under its id.
  if (stored && stored.body !== document.body) versions.unshift(stored);
  const states = statesOf([...versions.sort(byTime), document], read);
  const old = findOldWork(states, read(now), last && read(last), otherWorks(document, read));
  if (!old) return false;
  const { id } = document;
  const isStored = old === stored || (old === document && stored?.body === old.body);
  const createdAt = stored?.createdAt ?? old.createdAt;
  if (!isStored && !storeStudyDocument({ ...old, id, createdAt })) return false;
  sayItStays(old);
  return true;
}

/** The latest of its kind, in which the greeting and the invitation of each may stand. */
function otherWorks(
  { id, title, category, writtenOver }: MyStudyItem,
  read: typeof workOf,
): string[] {
  return listMyStudy()
    .filter(
      (it) => it.category === category && ![id, writtenOver].includes(it.id) && it.title !== title,
    )
    .sort((a, b) => byTime(b, a))
    .slice(0, 5)
    .map((it) => read(it).text);
}

function sayItStays({ title }: MyStudyItem): void {
  const message = `“${title}” stays in My Study as it was, beside this one.`;
  emit('qm-link-toast', { message, ms: TOLD_MS });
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
  const old: Version | undefined = findOldWork(states, workInManuscript(now), last);
  if (!old?.doc || !saveWritingDoc(old.id, old.doc, old.updatedAt)) return;
  moveVersions(keyOf(id), keyOf(old.id));
  sayItStays(old);
}

const workInManuscript = ({ doc }: Pick<Version, 'doc'>): Work => ({
  title: doc?.title ?? '',
  text: doc ? manuscriptText(doc) : '',
});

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
  const { sermonTitle: _title, sermonDate, textPassage, docFormat: _format, ...texts } = sermonData;
  const [date, passage] = [sermonDate, textPassage].map((it) => String(it ?? ''));
  const words = wordsOf(JSON.stringify(texts)).filter((line) => !READY_HEADINGS.has(line));
  return { title, date, passage, text: words.join('\n') };
}

/** What a document held for a time. */
interface State {
  item: MyStudyItem;
  work: Work;
  from: number;
  until: number;
}

const startOf = ({ updatedAt }: MyStudyItem) => Date.parse(updatedAt);
const byTime = (one: MyStudyItem, other: MyStudyItem) => startOf(one) - startOf(other);

/** What a document held, the oldest first, until the last of it was written over. */
function statesOf<Item extends MyStudyItem>(
  items: Item[],
  read: (item: Item) => Work,
  end = Date.now(),
): State[] {
  return items.map((item, at) => {
    const next = items[at + 1];
    return { item, work: read(item), from: startOf(item), until: next ? startOf(next) : end };
  });
}

/**
 * The work that stays as it was. `last` is the one that the document was written over before, and `others`
 * are the texts of more works: what stands there too is not a work's own.
 */
function findOldWork(
  items: State[],
  next: Work,
  last?: Work | null,
  others: string[] = [],
): MyStudyItem | undefined {
  const common = new Set(others.flatMap(linesOf).flatMap(sentencesOf));
  const states = items.map((state) => ({ ...state, work: withoutCommon(state.work, common) }));
  const now = withoutCommon(next, common);
  const date = states.at(-1)?.work.date;
  // Nobody has set the date that the last work has left there.
  const isRedated = date && now.date && date !== now.date && date !== last?.date;
  const preached =
    isRedated && states.findLast((it) => it.work.date === date && wasHeard(it, date));
  return (preached || findReplaced(states, now, last))?.item;
}

function withoutCommon(work: Work, common: Set<string>): Work {
  const isOwn = (sentence: string) => !common.has(sentence);
  const lines = linesOf(work.text).map((line) => sentencesOf(line).filter(isOwn).join(' '));
  return { ...work, text: lines.join('\n') };
}

/** Whether it stood there at the hour of a service: on this day, or else on any that it may be for. */
function wasHeard({ work, from, until }: State, only?: string): boolean {
  const { weekday } = sermonPlan.get();
  const isFor = (day: string) =>
    day === work.date || (day > (work.date ?? '') && parseDateKey(day).getDay() === weekday);
  const date = new Date(from);
  for (date.setHours(0, 0, 0, 0); date.getTime() < until; date.setDate(date.getDate() + 1)) {
    const times = SERVICE_HOURS.map((hour) => new Date(date).setHours(hour));
    const day = dateKey(date);
    const isThere = times.some((time) => from <= time && time < until);
    if (isThere && (only ? day === only : isFor(day))) return true;
  }
  return false;
}

/**
 * What was preached last, or else stood there longest, once enough of its own words are gone: the fewer, the
 * plainer it is that another work stands there.
 */
function findReplaced(states: State[], now: Work, last?: Work | null): State | undefined {
  const before = linesOf(last?.text ?? '');
  const known = [...before, ...linesOf(now.text)];
  const lost = ({ work }: State) => countLost(linesOf(work.text), known).lost;
  const isReplaced = (state: State, most: number, some: number) => {
    const { work } = state;
    const onAnother = isElsewhere(work, now) ? SOME : some;
    const share = isOnAnother(work.title, now.title) ? onAnother : most;
    const own = countLost(linesOf(work.text), before).lost;
    return isAnother(state, now) && lost(state) > share * own;
  };
  const heard = states.findLast((it) => wasHeard(it) && isReplaced(it, HALF, SOME));
  const [longest] = states.toSorted((a, b) => minutes(b) - minutes(a) || lost(b) - lost(a));
  // What was finished last, unless that is still being written.
  const latest = states.findLast((state) => minutes(state) > REST);
  if (!heard && latest && isReplaced(latest, MOST, THIRD)) return latest;
  if (!heard && latest && !isOther(latest.work, now)) return undefined;
  const found = heard ?? longest;
  if (!found) return undefined;
  // A draft may have lain there longer than the work that it became.
  const later = states.slice(states.indexOf(found));
  const rest = heard ? DAY : REST;
  const old = lastBeforeTitle(later, now, rest) ?? lastOf(later, now, rest);
  return heard || isReplaced(old, MOST, now.isOnTitle ? SOME : THIRD) ? old : undefined;
}

/** It has another title, passage or day; or it was finished, or all of it is gone. */
function isAnother(state: State, now: Work): boolean {
  const { text } = state.work;
  const isFinished =
    minutes(state) > REST && text.length * SKETCH > now.text.length && !isCorrected(text, now.text);
  const isEmptied = !now.title.trim() && !now.text.trim() && minutes(state) > 0;
  return isOther(state.work, now) || isFinished || isEmptied;
}

/** Each sentence may have a new word, and the rest of it still stand there. */
function isCorrected(before: string, now: string): boolean {
  const known = new Set(phrasesIn(now));
  const phrases = phrasesIn(before);
  return 2 * phrases.filter((phrase) => known.has(phrase)).length > phrases.length;
}

function phrasesIn(text: string): string[] {
  const words = text.split(/\s+/);
  return words.map((_, at) => words.slice(at, at + PHRASE).join(' '));
}

/** What had become of the first of them when the next work began with its title or its passage. */
function lastBeforeTitle(states: State[], next: Work, rest: number): State | undefined {
  const [first] = states;
  if (!first || !isOther(first.work, next)) return undefined;
  const isNew = (work: Work) =>
    [isRetitled, isElsewhere].some((isOn) => isOn(first.work, next) && !isOn(work, next));
  const begun = states.findIndex(({ work }) => isNew(work));
  const last = states
    .slice(0, begun < 0 ? undefined : begun)
    .findLast((state) => minutes(state) > rest);
  if (!last) return undefined;
  // Who writes the title last has by then replaced most of the old work.
  const isWhole =
    shareLost(last.work, states[begun]?.work ?? next) < SOME &&
    shareLost(first.work, last.work) < MOST;
  return isWhole ? last : undefined;
}

/** What the first of them became before the next work began. */
function lastOf(states: State[], next: Work, rest: number): State {
  return states.reduce((last, state) =>
    minutes(state) > rest && hasBecome(last.work, state.work, next) ? state : last,
  );
}

function shareLost(before: Work, now: Work): number {
  const { lost, letters } = countLost(linesOf(before.text), linesOf(now.text));
  return letters > 0 ? lost / letters : 1;
}

/** For how long it stood. */
const minutes = ({ from, until }: State) => Math.trunc((until - from) / 60_000);

/** It has grown, or some of it was written anew, but not with the words of the next work. */
function hasBecome(draft: Work, later: Work, next: Work): boolean {
  const [old, lines] = [linesOf(draft.text), linesOf(later.text)];
  const { lost, letters } = countLost(old, lines);
  if (lost === 0) return !isOther(draft, later);
  const added = countLost(lines, old).lost;
  const grown = linesAdded(old, lines);
  // Where a sentence of the draft still stands, the next work has not begun.
  const begun = linesOf(next.text).filter(
    (line) => !grown.includes(line) && placeOf(line, old) < 0,
  );
  const own = countLost(lines, [...old, ...begun]).lost;
  const isCut = lost > (1 - MOST) * letters && added <= SOME * lost;
  return lost <= MOST * letters && !isCut && own > MOST * added;
}

/** The new lines for which none had to go: of those between two that stayed, the last. */
function linesAdded(old: string[], lines: string[]): string[] {
  const places = lines.map((line) => placeOf(line, old));
  const isKept = (place: number) => place >= 0;
  return lines.filter((_, at) => {
    const before = places.slice(0, at).findLastIndex(isKept);
    const after = places.slice(at).find(isKept) ?? old.length;
    const gone = after - (places[before] ?? -1) - 1;
    return places[at] === -1 && at - before > gone;
  });
}

/** Where some of its sentences stand. */
const placeOf = (line: string, lines: string[]) =>
  lines.findIndex((it) => sentencesOf(line).some((sentence) => it.includes(sentence)));

/** Neither is a part of the other, nor do their verses meet. */
function isOnAnother(title: string, other: string): boolean {
  const [a = '', b = ''] = [title, other].map((it) => it.trim().toLowerCase());
  if (!a || !b || a.startsWith(b) || b.startsWith(a)) return false;
  return !nameSameVerse(a, b);
}

/** Under another title, on another passage or for another day. */
const isOther = (before: Work, now: Work) =>
  isRetitled(before, now) ||
  isElsewhere(before, now) ||
  Boolean(before.date && now.date && before.date !== now.date);

/** A first title makes no other work of it. */
function isRetitled(before: Work, now: Work): boolean {
  const [title = '', other = ''] = [before, now].map((work) => work.title.trim().toLowerCase());
  return title !== other && ![title, other].some((it) => !it || it.startsWith('untitled'));
}

const isElsewhere = (before: Work, now: Work) =>
  isOnAnother(before.passage ?? '', now.passage ?? '');
