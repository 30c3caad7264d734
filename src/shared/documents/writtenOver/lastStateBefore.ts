import type { MyStudyItem } from '@/store/study/myStudy';
import {
  HEAD,
  hasRested,
  isEndOfSitting,
  isFinished,
  isSaved,
  lettersIn,
  type State,
  sentencesIn,
  stoodForMonth,
  type Work,
} from './workStates';

const HALF = 0.5;

/**
 * The old work as it stood when the next one was begun: with its title, its passage, its day or its text.
 * Only the end of a sitting can be that.
 */
export function lastStateBefore<Item extends MyStudyItem>(
  all: State<Item>[],
  next: Work,
): State<Item> | undefined {
  const states = withoutHalfTitles(all, next.title);
  const newHead = findNewHead(states, next);
  const ends = endsOfSittings(newHead < 0 ? states : states.slice(0, newHead));
  return ends.findLast((_, at) => isStillOld(ends, at, next));
}

/** Whether it is not yet the beginning of the next work, which would have kept most of what was written there. */
function isStillOld(ends: State[], at: number, next: Work): boolean {
  const [earlier, state] = [ends[at - 1], ends[at]];
  if (!earlier || !state || state.wasHeard || isSaved(state)) return true;

  const before = sentencesIn(earlier.work);
  const written = sentencesIn(state.work);
  // What only goes on from another text belongs to the same work, but long after its day to the next time.
  if (before.every((it) => written.includes(it)))
    return !(earlier.wasHeard && stoodForMonth(earlier)) && isStillOld(ends, at - 1, next);

  const latest = ends.at(-1);
  const added = written.filter((it) => !before.includes(it));
  // What was only shortened before the next title came is whole.
  if (state === latest && added.length === 0) return lettersIn(written) > HALF * lettersIn(before);

  const reached = reachedIn(next, hasOldEnd(ends, next) ? state.work : latest?.work);
  const kept = added.filter((it) => reached.includes(it));
  return lettersIn(kept) < HALF * lettersIn(added);
}

/** Who leaves off in the middle of the next title, over a text that is still the old one, has begun no work. */
function withoutHalfTitles<Item>(states: State<Item>[], title: string): State<Item>[] {
  const isHalf = (it: Work) => it.title !== title && title.startsWith(it.title);
  const isOldText = (text: string, at: number) =>
    states.slice(0, at).some(({ work }) => work.text === text && !title.startsWith(work.title));
  return states.filter(({ work }, at) => !(isHalf(work) && isOldText(work.text, at)));
}

/** The place of the first state with the title, passage or day of the next work; -1 where none differs. */
function findNewHead(states: State[], next: Work): number {
  const isOther = (state: State, part: (typeof HEAD)[number]) =>
    state.work[part] &&
    next[part] &&
    state.work[part] !== next[part] &&
    // As a day is typed, it is another one for a moment.
    (part !== 'date' || hasRested(state));
  const changed = HEAD.filter((part) => states.some((state) => isOther(state, part)));
  // What was heard, or was saved or has rested under its own title, was the old work itself.
  const old = states.findLastIndex(
    (state) => state.wasHeard || (isEndOfSitting(state) && state.work.title !== next.title),
  );
  return states.findIndex(
    ({ work }, at) => at > old && changed.some((part) => work[part] === next[part]),
  );
}

/** With the latest state, which may stand in the middle of one. */
function endsOfSittings<Item extends MyStudyItem>(states: State<Item>[]): State<Item>[] {
  const latest = states.at(-1);
  if (!states.some(isEndOfSitting)) return states;
  return states.filter((it) => it === latest || isEndOfSitting(it));
}

/** With its title typed last, the next work may still have the end of the old one. */
function hasOldEnd(ends: State[], next: Work): boolean {
  const isOnlyRetitled = next.text === ends.at(-1)?.work.text;
  const finished = ends.findLast((it) => it.wasHeard) ?? ends.findLast(isFinished);
  const old = sentencesIn(finished?.work);
  return isOnlyRetitled && sentencesIn(next).some((it) => old.includes(it));
}

/**
 * A text is typed over from its beginning: what stands below the last new sentence has not been reached
 * yet, and does not tell whose it is.
 */
function reachedIn(next: Work, before?: Work): string[] {
  const [sentences, old] = [sentencesIn(next), sentencesIn(before)];
  const lastNew = sentences.findLastIndex((it) => !old.includes(it));
  return lastNew < 0 ? sentences : sentences.slice(0, lastNew + 1);
}
