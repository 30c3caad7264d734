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
  HEAD,
  hasRested,
  hasSentence,
  isEndOfSitting,
  isFinished,
  isSaved,
  lettersIn,
  NOON,
  type State,
  sentencesIn,
  stoodForWeek,
  stoodOvernight,
  type Work,
} from './workStates';

/** "Opening hymn: Rock of Ages": the label stands in each week's order of service. */
const HAS_LABEL = /^[^:]{1,40}: /;
/** So much of a work must be gone before it counts as written over. */
const [SOME_WORDS, HALF, NEARLY_ALL] = [0.05, 0.5, 0.8];

/**
 * The old work as it is to stay, where `now` is another one that was written over it. `previous` is the work
 * that the document was written over before: what is left of that one is not of the old work.
 */
export function findOldWork<Item extends MyStudyItem>(
  states: State<Item>[],
  now: Work,
  previous?: Work | null,
): Item | undefined {
  const old = lastStateBefore(states, now);
  if (!old) return undefined;
  const isEmptied = !(now.title + now.text).trim();
  if (isEmptied) return hasRested(old) ? old.item : undefined;

  if (isOnlyLess(old.work, now) || isSameDraft(old, now)) return undefined;
  const preached = isForOtherDay(old.work, now) && stateAfterItsDay(old, states);
  if (preached) return preached.item;
  const isOnlyRetitled = now.text === states.at(-1)?.work.text;
  const isReplaced = hasOtherHead(old, now)
    ? isWrittenOver(old, now, isOnlyRetitled, previous)
    : isNextIssue(old, now, previous);
  return isReplaced ? old.item : undefined;
}

function isWrittenOver(
  old: State,
  now: Work,
  isOnlyRetitled: boolean,
  previous?: Work | null,
): boolean {
  // What a finished work has kept of the one before is its own.
  const known = [now, isFinished(old) ? null : previous].flatMap(sentencesIn);
  const gone = shareWithout(old, (it) => known.includes(it));
  return gone > shareToBeGone(old, now, isOnlyRetitled);
}

/** Of what is finished, a few new words are enough, and on another passage one. */
function shareToBeGone(old: State, now: Work, isOnlyRetitled: boolean): number {
  const isOnOtherPassage = areUnlike(old.work.passage, now.passage);
  if (!old.wasHeard) {
    // Where the next title is typed last, it comes over a text with another beginning.
    const [beginning = ''] = sentencesIn(old.work);
    if (isOnlyRetitled && !isOnOtherPassage && hasSentence(now.text, beginning)) return NEARLY_ALL;
    // On one passage, or for one day, it may only have got better.
    if (!isFinished(old) || haveSamePassageOrDay(old.work, now)) return HALF;
  }
  return isOnOtherPassage && !isOnlyRetitled ? 0 : SOME_WORDS;
}

/**
 * A weekly paper keeps its title, its greeting and its signature. Of a class, which has no day but was saved
 * when it was ready, the next week may keep all but a line.
 */
function isNextIssue(old: State, now: Work, previous?: Work | null): boolean {
  const known = [now, previous].flatMap(sentencesIn);
  const isKnown = (it: string) =>
    known.includes(it) ||
    (now.date === undefined && !HAS_LABEL.test(it) && hasSentence(now.text, it));
  const isTaught =
    now.date === undefined && now.passage !== undefined && isSaved(old) && stoodForWeek(old);
  const share = isTaught ? SOME_WORDS : HALF;
  return (old.wasHeard || stoodOvernight(old)) && shareWithout(old, isKnown) > share;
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
  const last = states.findLastIndex(({ work }) => areUnlike(work.title, now.title));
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
      areUnlike(state.work.title, now.title) &&
      (state.work.text === now.text || !haveSamePassageOrDay(state.work, now)) &&
      isEndOfSitting(state),
  );
}

/** The page is being emptied, and it is not known yet for what. */
function isOnlyLess(old: Work, now: Work): boolean {
  const sentences = sentencesIn(old);
  const hasNoOtherHead = HEAD.every((part) => !now[part] || now[part] === old[part]);
  return hasNoOtherHead && sentencesIn(now).every((it) => sentences.includes(it));
}

/** Before its day a sermon may be put off, and written anew. */
function isSameDraft(old: State, now: Work): boolean {
  const { title, passage, date } = old.work;
  const isSame = title && title === now.title && passage === now.passage;
  if (!isSame || !date || hasCome(date, old.until)) return false;
  return !old.wasHeard && !isPlannedForBoth(old.work, now);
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
const hasOtherHead = (old: State, now: Work) =>
  areUnlike(old.work.title, now.title) ||
  areUnlike(old.work.passage, now.passage) ||
  (old.wasHeard && old.work.title !== now.title) ||
  isPlannedForBoth(old.work, now);

/** On one passage, or else for one day: a Sunday has two services. */
const haveSamePassageOrDay = (old: Work, now: Work) =>
  old.passage ? !areUnlike(old.passage, now.passage) : Boolean(old.date && old.date === now.date);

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

/** Of two titles or passages: neither is the beginning of the other, nor do their verses meet. */
function areUnlike(before = '', now = ''): boolean {
  const [a = '', b = ''] = [before, now].map((it) => it.trim().toLowerCase());
  // "Ruth 12" does not go on from "Ruth 1".
  const goesOn = (long: string, short: string) =>
    long.startsWith(short) && (!short || !/^\d/.test(long.slice(short.length)));
  return !goesOn(a, b) && !goesOn(b, a) && !nameSameVerse(a, b);
}
