/**
 * Which work stood in a document before another was written over it.
 *
 * `lastStateBefore` says where the old work ended. What stands there now may be the same one, put off,
 * renamed or shortened. Otherwise the old one stays, once its day is over or enough of its words are gone.
 */
import { parseDateKey } from '@core/calendar';
import { nameSameVerse } from '@core/search/passages';
import { sermonPlan } from '@/store/sermonPlan';
import type { MyStudyItem } from '@/store/study/myStudy';
import { lastStateBefore } from './lastStateBefore';
import {
  hasRested,
  hasSentence,
  isSaved,
  lettersIn,
  NOON,
  type State,
  sentencesIn,
  stoodOvernight,
  type Work,
  wasHeard,
} from './workStates';

/** So much of a work must be gone before it counts as written over. */
const [A_TENTH, A_FIFTH, HALF, NEARLY_ALL] = [0.1, 0.2, 0.5, 0.8];

/**
 * The old work as it is to stay, where `now` is another one that was written over it. `last` is the work that
 * the document was written over before: what is left of that one is not of the old work.
 */
export function findOldWork<Item extends MyStudyItem>(
  states: State<Item>[],
  now: Work,
  last?: Work | null,
): Item | undefined {
  const old = lastStateBefore(states, now);
  if (!old) return undefined;
  const isEmptied = !(now.title + now.text).trim();
  if (isEmptied) return hasRested(old) ? old.item : undefined;

  const own = sentencesIn(old.work);
  // What a finished work has kept of the one before is its own.
  const isFinished = wasHeard(old) || isSaved(old) || stoodOvernight(old);
  const known = [now, isFinished ? null : last].flatMap(sentencesIn);
  const gone = own.filter((it) => !known.includes(it));
  if (isSameWork(old, now, gone.length === own.length)) return undefined;

  const finished = isForOtherDay(old.work, now) && stateAfterItsDay(old, states);
  if (finished) return finished.item;
  const isOnlyRenamed = now.text === states.at(-1)?.work.text;
  const isGone = lettersIn(gone) > shareToLose(old, now, isOnlyRenamed) * lettersIn(own);
  return isGone || isBegunAnew(old, now) ? old.item : undefined;
}

/** What stood last under another title. */
export function lastUnderOtherTitle<Item extends MyStudyItem>(
  states: State<Item>[],
  now: Work,
): Item | undefined {
  const last = states.findLastIndex(({ work }) => isAnother(work.title, now.title));
  return lastStateBefore(last < 0 ? states : states.slice(0, last + 1), now)?.item;
}

/**
 * Whether only its writer knows if this is another work than what stood there under another title, of which
 * much is there yet. On one passage, or else for one day, only a new title over the very same text may be that of
 * the next one.
 */
export function mayBeNext(states: State[], now: Work): boolean {
  if (!now.text || findOldWork(states, now)) return false;
  return states.some(
    (state) =>
      isAnother(state.work.title, now.title) &&
      (state.work.text === now.text || !isOnOne(state.work, now)) &&
      (hasRested(state) || isSaved(state)),
  );
}

/** Put off, renamed, improved or shortened. */
function isSameWork(old: State, now: Work, isAllGone: boolean): boolean {
  if (isSameDraft(old, now) && (old.work.passage || !isAllGone)) return true;
  if (!isOther(old.work, now) && !isNextOfItsName(old, now, isAllGone)) return true;
  const own = sentencesIn(old.work);
  const isShortened = now.text !== '' && sentencesIn(now).every((it) => own.includes(it));
  return isShortened && isOnOne(old.work, now);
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
  if (wasHeard(old) && (hasDay || old.work.title !== now.title)) return true;
  const isCorrected = sentencesIn(old.work).some((it) => hasSentence(now.text, it));
  return isAllGone && (hasDay || !isCorrected) && stoodOvernight(old);
}

/**
 * The old work as it stood when its day was over. Neither a date that is being typed stands for long, nor a
 * word that is corrected for the next time.
 */
function stateAfterItsDay<Item extends MyStudyItem>(
  old: State<Item>,
  states: State<Item>[],
): State<Item> | undefined {
  const { date } = old.work;
  const lasting = states.slice(0, states.indexOf(old) + 1).findLast(hasRested);
  return date && lasting?.work.date === date && hasCome(date, lasting.until) ? lasting : undefined;
}

/**
 * What a night later has another title and another beginning is another work, though most of it is kept. With
 * less than that it may only have got better.
 */
function isBegunAnew(old: State, now: Work): boolean {
  if (!isRenamedOvernight(old, now)) return false;
  const own = sentencesIn(old.work);
  const gone = own.filter((it) => !hasSentence(now.text, it));
  const isNewBeginning = own.slice(0, 2).some((it) => gone.includes(it));
  return isNewBeginning && lettersIn(gone) > A_FIFTH * lettersIn(own);
}

/**
 * How much of the old work must be gone. After its day, or for another one, a first new sentence is enough; a
 * class on one passage may only have got better.
 */
function shareToLose(old: State, now: Work, isOnlyRenamed: boolean): number {
  const { title, passage } = old.work;
  const isOnOther = isAnother(passage, now.passage);
  // A worksheet has its passage alone.
  const isForOther = isForOtherDay(old.work, now) || title === passage;
  const isSure = wasHeard(old)
    ? title !== now.title || isOnOther
    : isAnother(title, now.title) && isOnOther && isForOther && !isOnlyRenamed;
  if (isSure || isPlannedForBoth(old.work, now)) return 0;
  const isClassOnOne = now.date === undefined && passage && !isOnOther;
  if (isOnlyRenamed || isClassOnOne) return NEARLY_ALL;
  return isRenamedOvernight(old, now) ? A_TENTH : HALF;
}

/** What is for the same day may have got another text at the last. */
const isRenamedOvernight = (old: State, now: Work) =>
  isAnother(old.work.title, now.title) &&
  !isOnOne(old.work, now) &&
  !isForOneDay(old.work, now) &&
  stoodOvernight(old);

/** Under another title, on another passage or for another day. */
const isOther = (old: Work, now: Work) =>
  isAnother(old.title, now.title) ||
  isAnother(old.passage, now.passage) ||
  Boolean(old.date && now.date && old.date !== now.date);

/** On one passage, or else for one day: a Sunday has two services. */
const isOnOne = (old: Work, now: Work) =>
  old.passage ? !isAnother(old.passage, now.passage) : isForOneDay(old, now);

const isForOneDay = ({ date }: Work, now: Work) => Boolean(date && date === now.date);

/** In another year the same day is no Sunday again: the year was mistyped. */
const isForOtherDay = ({ date }: Work, now: Work) =>
  Boolean(date && now.date && date.slice(5) !== now.date.slice(5));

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
