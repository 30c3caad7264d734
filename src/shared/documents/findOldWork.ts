/**
 * Which work stood in a document before another was written over it.
 *
 * `lastStateBefore` says where the old work ended. It stays once its day is over or enough of its words are
 * gone. In doubt it stays too: a double is undone with the button of its notice, and a lost work is not.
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
const [SOME_WORDS, HALF, NEARLY_ALL] = [0.05, 0.5, 0.8];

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

  if (isSameDraft(old, now)) return undefined;
  const finished = isForOtherDay(old.work, now) && stateAfterItsDay(old, states);
  if (finished) return finished.item;
  const isOnlyRenamed = now.text === states.at(-1)?.work.text;
  const isReplaced = isOther(old, now)
    ? isWrittenOver(old, now, isOnlyRenamed, last)
    : isNextOfItsName(old, now, last);
  return isReplaced ? old.item : undefined;
}

/** Of what is finished, a few new words are enough, and on another passage one. */
function isWrittenOver(old: State, now: Work, isOnlyRenamed: boolean, last?: Work | null): boolean {
  const isFinished = wasHeard(old) || isSaved(old) || stoodOvernight(old);
  // What a finished work has kept of the one before is its own.
  const known = [now, isFinished ? null : last].flatMap(sentencesIn);
  const gone = shareWithout(old, (it) => known.includes(it));
  if (!wasHeard(old)) {
    // Where the next title is typed last, it comes over a text with another beginning.
    const [beginning = ''] = sentencesIn(old.work);
    if (isOnlyRenamed && hasSentence(now.text, beginning)) return gone > NEARLY_ALL;
    // On one passage, or for one day, it may only have got better.
    if (!isFinished || isOnOne(old.work, now)) return gone > HALF;
  }
  const isOnOther = !isOnlyRenamed && isAnother(old.work.passage, now.passage);
  return gone > (isOnOther ? 0 : SOME_WORDS);
}

/** A weekly paper keeps its title, its greeting and its signature. */
function isNextOfItsName(old: State, now: Work, last?: Work | null): boolean {
  const known = [now, last].flatMap(sentencesIn);
  const isKnown = (it: string) =>
    known.includes(it) || (now.date === undefined && hasSentence(now.text, it));
  return (wasHeard(old) || stoodOvernight(old)) && shareWithout(old, isKnown) > HALF;
}

function shareWithout({ work }: State, isKnown: (sentence: string) => boolean): number {
  const own = sentencesIn(work);
  return lettersIn(own.filter((it) => !isKnown(it))) / lettersIn(own);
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

/** Before its day a sermon may be put off, and written anew. */
function isSameDraft(old: State, now: Work): boolean {
  const { title, passage, date } = old.work;
  const isSame = title && title === now.title && passage === now.passage;
  if (!isSame || !date || hasCome(date, old.until)) return false;
  return !wasHeard(old) && !isPlannedForBoth(old.work, now);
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

/** Under another title, on another passage, or "Part Two" of what was heard. */
const isOther = (old: State, now: Work) =>
  isAnother(old.work.title, now.title) ||
  isAnother(old.work.passage, now.passage) ||
  (wasHeard(old) && old.work.title !== now.title) ||
  isPlannedForBoth(old.work, now);

/** On one passage, or else for one day: a Sunday has two services. */
const isOnOne = (old: Work, now: Work) =>
  old.passage ? !isAnother(old.passage, now.passage) : Boolean(old.date && old.date === now.date);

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
