/**
 * Which work stood in a document before another was written over it. Its versions tell: when each was
 * written and for how long it stood, under which title, on which passage and for which day.
 */
import { dateKey, parseDateKey } from '@core/calendar';
import { nameSameVerse } from '@core/search/passages';
import { sermonPlan } from '@/store/sermonPlan';
import type { MyStudyItem } from '@/store/study/myStudy';
import { linesOf, sentencesOf } from '@/store/textMerge';

export interface Work {
  title: string;
  /** The day that it is for, such as "2026-04-05", or "". None for what has no day, such as a list. */
  date?: string;
  passage?: string;
  text: string;
}

/** What a document held for a time. */
export interface State<Item = MyStudyItem> {
  item: Item;
  work: Work;
  from: number;
  until: number;
}

/** A sitting ends with a pause of so long. */
const REST_MS = 30 * 60_000;
const NOON = 12;
/** The next sermon may be begun between them. What stands there at midnight was improved after the service. */
const SERVICE_HOURS = [10, NOON, 18, 24];
const NIGHT_MS = 8 * 60 * 60_000;
const MONTH_MS = 30 * 24 * 60 * 60_000;
const HEAD = ['title', 'passage', 'date'] as const;
/** So much of a work must be gone before it counts as written over. */
const [HALF, NEARLY_ALL] = [0.5, 0.8];

/** Whoever comes back to a work after so long, and begins with another title, may begin the next one. */
export const isRested = ({ updatedAt }: { updatedAt?: string }) =>
  Date.now() - Date.parse(updatedAt ?? '') > REST_MS;

/**
 * What stood last under another title, and may be another work than this, though much of it is there yet. On
 * one passage, or for one day, only a new title over the very same text may be that of the next one.
 */
export function lastUnderOtherTitle<Item extends MyStudyItem>(states: State<Item>[], now: Work) {
  const isOnOne = ({ passage, date }: Work) =>
    (passage && !isAnother(passage, now.passage)) || (date && date === now.date);
  const isOld = ({ work }: State) =>
    isAnother(work.title, now.title) && (work.text === now.text || !isOnOne(work));
  if (!now.text || findOldWork(states, now)) return undefined;
  return states.findLast((state) => isOld(state) && hasRested(state))?.item;
}

const startOf = ({ updatedAt }: MyStudyItem) => Date.parse(updatedAt);

/** Without the title, passage and day that the last work has only left there. */
export function withoutHeadOf(last: Work | null, work: Work): Work {
  const own = HEAD.filter((part) => work[part] !== last?.[part]).map((part) => [part, work[part]]);
  return { title: '', ...Object.fromEntries(own), text: work.text };
}

/** For how long each of the versions stood, which come the oldest first; the last one until `end`. */
export function statesOf<Item extends MyStudyItem>(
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
export function findOldWork<Item extends MyStudyItem>(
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
  const isForBoth = isPlannedForBoth(old.work, now);
  const isDraft = !isHeard && !isForBoth && isSameDraft(old, now);
  if (isDraft && (passage || gone.length < own.length)) return undefined;
  // Also "Part Two", or the next one under the same title, but not what is always written on.
  const isNext =
    now.date === undefined
      ? isHeard && title !== now.title
      : isHeard || (old.until - old.from > NIGHT_MS && gone.length === own.length);
  if (!isOther(old.work, now) && !isNext) return undefined;
  // In another year the same day is no Sunday again: the year was mistyped.
  const isForOther = date && now.date && date.slice(5) !== now.date.slice(5);
  // Neither a date that is being typed stands for long, nor a word that is corrected for the next time.
  const lasting = states.slice(0, states.indexOf(old) + 1).findLast(hasRested);
  if (isForOther && lasting?.work.date === date && hasCome(date, lasting.until))
    return lasting.item;
  const isOnOther = isAnother(passage, now.passage);
  const isRenamed = isHeard
    ? title !== now.title || isOnOther
    : isAnother(title, now.title) && isOnOther;
  const isOnlyRenamed = now.text === states.at(-1)?.work.text;
  // After its day, or for another one, a first new sentence is enough. A worksheet has its passage alone.
  const isSure = isHeard || (!isOnlyRenamed && (isForOther || title === passage));
  const enough = isForBoth || (isRenamed && isSure) ? 0 : isOnlyRenamed ? NEARLY_ALL : HALF;
  return lettersIn(gone) > enough * lettersIn(own) ? old.item : undefined;
}

/**
 * What was written last in the old work may stand there until the next one reaches it, and was taken for the
 * beginning of that one: then the old work stays as it was before. Once it is written over, it was the old
 * one's, which gets it back. `states` are those of the old work, `next` is what stood there since.
 */
export function findLaterEnd<Item extends MyStudyItem>(
  old: Work,
  states: State<Item>[],
  next: State[],
  now: Work,
): Item | undefined {
  const firstWith = (words: string) => states.findIndex(({ work }) => work.text === words);
  const hasHead = ({ work }: State) => HEAD.every((part) => work[part] === old[part]);
  const end = states.findLast((state, at) => hasHead(state) && firstWith(state.work.text) === at);
  const start = firstWith(old.text);
  if (!end || start < 0 || start >= states.indexOf(end)) return undefined;
  const isWhole = (state: State) =>
    wasHeard(state) || isSaved(state) || state.until - state.from > NIGHT_MS;
  const texts = [now, ...next.filter(isWhole).map(({ work }) => work)].map((work) => work.text);
  // A word of it may have been corrected.
  const isThere = (sentence: string) => {
    const half = Math.ceil(sentence.length / 2);
    const halves = [sentence.slice(0, half), sentence.slice(half)];
    return texts.some((it) => halves.some((words) => it.includes(words)));
  };
  const added = sentencesIn(end.work).filter((it) => !old.text.includes(it));
  return added.length > 0 && !added.some(isThere) ? end.item : undefined;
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
    // What only goes on from another text belongs to the same work, but not after so long.
    const isOfNow = wasHeard(earlier) && earlier.until - earlier.from > MONTH_MS;
    if (text.every((it) => written.includes(it))) return !isOfNow && isOld(at - 1);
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

/** Before its day it may be put off, and written anew. */
const isSameDraft = ({ work: { title, passage, date }, until }: State, now: Work) =>
  Boolean(title && date) &&
  title === now.title &&
  passage === now.passage &&
  !hasCome(date as string, until);

/** Then it is not put off: the other place, or the evening, gets a sermon of its own. */
function isPlannedForBoth({ title, date }: Work, now: Work): boolean {
  const { entries } = sermonPlan.get();
  const isPlanned = (day = '') => title !== '' && entries[day]?.topic?.trim() === title.trim();
  return date !== now.date && title === now.title && isPlanned(date) && isPlanned(now.date);
}

const hasCome = (date: string, time: number) => parseDateKey(date).setHours(NOON) < time;

/** Neither is the beginning of the other, nor do their verses meet. */
function isAnother(before = '', now = ''): boolean {
  const [a = '', b = ''] = [before, now].map((it) => it.trim().toLowerCase());
  // "Ruth 12" does not go on from "Ruth 1".
  const isMore = (one: string, other: string) =>
    one.startsWith(other) && (!other || !/^\d/.test(one.slice(other.length)));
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
