/** Which work stood in a document before another was written over it. */
import { parseDateKey } from '@core/calendar';
import { nameSameVerse } from '@core/search/passages';
import { sermonPlan } from '@/store/sermonPlan';
import type { MyStudyItem } from '@/store/study/myStudy';
import {
  HEAD,
  hasRested,
  isSaved,
  lettersIn,
  NOON,
  type State,
  sentencesIn,
  stoodForMonth,
  stoodOvernight,
  type Work,
  wasHeard,
} from './workStates';

/** So much of a work must be gone before it counts as written over. */
const [HALF, NEARLY_ALL] = [0.5, 0.8];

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
  const isEmptied = !(now.title + now.text).trim();
  if (isEmptied) return hasRested(old) ? old.item : undefined;

  const own = sentencesIn(old.work);
  const known = [now, last].flatMap(sentencesIn);
  const gone = own.filter((it) => !known.includes(it));
  const isAllGone = gone.length === own.length;
  if (isSameDraft(old, now) && (old.work.passage || !isAllGone)) return undefined;
  if (!isOther(old.work, now) && !isNextOfItsName(old, now, isAllGone)) return undefined;
  // With a better title, and a point deleted.
  const isShortened = now.text && sentencesIn(now).every((it) => own.includes(it));
  if (isShortened && isOnOne(old.work, now)) return undefined;

  const past = isForOtherDay(old.work, now) && pastItsDay(old, states);
  if (past) return past.item;
  const isOnlyRenamed = now.text === states.at(-1)?.work.text;
  if (isBegunAnew(old, now)) return old.item;
  const isGone = lettersIn(gone) > shareToLose(old, now, isOnlyRenamed) * lettersIn(own);
  return isGone ? old.item : undefined;
}

/** What a night later has another title and another beginning is another work, whatever else it has kept. */
function isBegunAnew(old: State, now: Work): boolean {
  const isRenamed = isAnother(old.work.title, now.title) && !isOnOne(old.work, now);
  const beginning = sentencesIn(old.work).slice(0, 2);
  return isRenamed && stoodOvernight(old) && !beginning.every((it) => hasSentence(now.text, it));
}

/** A word of it may have been corrected. */
function hasSentence(text: string, sentence: string): boolean {
  const half = Math.ceil(sentence.length / 2);
  return [sentence.slice(0, half), sentence.slice(half)].some((words) => text.includes(words));
}

/** Before its day a sermon may be put off, and written anew. */
function isSameDraft(old: State, now: Work): boolean {
  const { title, passage, date } = old.work;
  const isSame = title && title === now.title && passage === now.passage;
  if (!isSame || !date || hasCome(date, old.until)) return false;
  return !wasHeard(old) && !isPlannedForBoth(old.work, now);
}

/** Also "Part Two", or the next one under the same title, but not what is always written on. */
function isNextOfItsName(old: State, now: Work, isAllGone: boolean): boolean {
  const hasDay = now.date !== undefined;
  if (wasHeard(old)) return hasDay || old.work.title !== now.title;
  return hasDay && isAllGone && stoodOvernight(old);
}

/** In another year the same day is no Sunday again: the year was mistyped. */
const isForOtherDay = ({ date }: Work, now: Work) =>
  Boolean(date && now.date && date.slice(5) !== now.date.slice(5));

/**
 * The old work as it stood when its day was over. Neither a date that is being typed stands for long, nor a
 * word that is corrected for the next time.
 */
function pastItsDay<Item extends MyStudyItem>(
  old: State<Item>,
  states: State<Item>[],
): State<Item> | undefined {
  const { date } = old.work;
  const lasting = states.slice(0, states.indexOf(old) + 1).findLast(hasRested);
  return date && lasting?.work.date === date && hasCome(date, lasting.until) ? lasting : undefined;
}

/** How much of the old work must be gone. After its day, or for another one, a first new sentence is enough. */
function shareToLose(old: State, now: Work, isOnlyRenamed: boolean): number {
  const { title, passage } = old.work;
  const isHeard = wasHeard(old);
  const isOnOther = isAnother(passage, now.passage);
  const isRenamed = isHeard
    ? title !== now.title || isOnOther
    : isAnother(title, now.title) && isOnOther;
  // A worksheet has its passage alone.
  const isForOther = isForOtherDay(old.work, now) || title === passage;
  const isSure = isRenamed && (isHeard || (isForOther && !isOnlyRenamed));
  if (isSure || isPlannedForBoth(old.work, now)) return 0;
  return isOnlyRenamed ? NEARLY_ALL : HALF;
}

/**
 * What stood last under another title, and may be another work than this, though much of it is there yet. On
 * one passage, or for one day, only a new title over the very same text may be that of the next one.
 */
export function lastUnderOtherTitle<Item extends MyStudyItem>(states: State<Item>[], now: Work) {
  const isOld = ({ work }: State) =>
    isAnother(work.title, now.title) && (work.text === now.text || !isOnOne(work, now));
  if (!now.text || findOldWork(states, now)) return undefined;
  const mayBeAnother = states.some((state) => isOld(state) && hasRested(state));
  return mayBeAnother ? lastBefore(now, states)?.item : undefined;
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
  const hasHead = ({ work }: State) => HEAD.every((part) => work[part] === old[part]);
  const first = states.findIndex(hasHead);
  const begun = states.findIndex((state, at) => at > first && !hasHead(state));
  if (first < 0) return undefined;
  // What was put back since was typed before.
  const isTyped = ({ work }: State, at: number) =>
    states.findIndex((state) => state.work.text === work.text) === at;
  const typed = states.slice(0, begun < 0 ? undefined : begun).filter(isTyped);
  const [end, ...earlier] = typed.reverse();
  if (!end || !earlier.some(({ work }) => work.text === old.text)) return undefined;
  const isWhole = (state: State) =>
    wasHeard(state) || isSaved(state) || (begun < 0 ? hasRested : stoodOvernight)(state);
  const texts = [now, ...next.filter(isWhole).map(({ work }) => work)].map((work) => work.text);
  const isThere = (sentence: string) => texts.some((it) => hasSentence(it, sentence));
  const added = sentencesIn(end.work).filter((it) => !old.text.includes(it));
  return added.length > 0 && !added.some(isThere) ? end.item : undefined;
}

/** What stood there when the next work was begun: with its title, its passage, its day or its text. */
export function lastBefore<Item extends MyStudyItem>(next: Work, states: State<Item>[]) {
  const begun = findNewHead(next, states);
  const before = begun < 0 ? states : states.slice(0, begun);
  const latest = before.at(-1);
  const isEnd = (state: State) => hasRested(state) || isSaved(state);
  const ends = before.some(isEnd) ? before.filter((it) => it === latest || isEnd(it)) : before;
  const heard = ends.findLast(wasHeard);
  const finished = heard ?? ends.findLast((state) => isSaved(state) || stoodOvernight(state));
  const left = sentencesIn(finished?.work);
  // With its title typed last, the next work may still have the end of the old one.
  const isBegun =
    next.text === latest?.work.text && sentencesIn(next).some((it) => left.includes(it));
  /** Whether the next work was not begun in that sitting: then most of what was written there is gone. */
  function isOld(at: number): boolean {
    const [earlier, state] = [ends[at - 1], ends[at]];
    if (!earlier || !state || wasHeard(state) || isSaved(state)) return true;
    // Who comes back and begins with the title has left the text as it was.
    if (begun >= 0 && state === latest && stoodOvernight(state) && !heard) return true;
    const text = sentencesIn(earlier.work);
    const written = sentencesIn(state.work);
    // What only goes on from another text belongs to the same work, but long after its day to the next time.
    if (text.every((it) => written.includes(it)))
      return !(wasHeard(earlier) && stoodForMonth(earlier)) && isOld(at - 1);
    const added = written.filter((it) => !text.includes(it));
    // What was only shortened before the next title came is whole.
    if (state === latest && added.length === 0) return lettersIn(written) > HALF * lettersIn(text);
    const reached = reachedIn(next, isBegun ? state.work : latest?.work);
    return lettersIn(added.filter((it) => reached.includes(it))) < HALF * lettersIn(added);
  }
  return ends.findLast((_, at) => isOld(at));
}

/** The number of the first state with the title, passage or day of the next work; -1 where it has those of the last. */
function findNewHead(next: Work, states: State[]): number {
  const changed = HEAD.filter((part) =>
    states.some(({ work }) => work[part] && next[part] && work[part] !== next[part]),
  );
  // What was heard, or was saved or has rested under its own title, was the last work itself.
  const finished = states.findLastIndex(
    (state) =>
      wasHeard(state) || ((hasRested(state) || isSaved(state)) && state.work.title !== next.title),
  );
  return states.findIndex(
    ({ work }, at) => at > finished && changed.some((part) => work[part] === next[part]),
  );
}

/**
 * A text is typed over from its beginning: what stands below the last new sentence has not been reached
 * yet, and does not tell whose it is.
 */
function reachedIn(next: Work, before?: Work): string[] {
  const [sentences, old] = [sentencesIn(next), sentencesIn(before)];
  const end = sentences.findLastIndex((it) => !old.includes(it));
  return end < 0 ? sentences : sentences.slice(0, end + 1);
}

/** Under another title, on another passage or for another day. */
const isOther = (before: Work, now: Work) =>
  isAnother(before.title, now.title) ||
  isAnother(before.passage, now.passage) ||
  Boolean(before.date && now.date && before.date !== now.date);

const isOnOne = ({ passage, date }: Work, now: Work) =>
  Boolean((passage && !isAnother(passage, now.passage)) || (date && date === now.date));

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
