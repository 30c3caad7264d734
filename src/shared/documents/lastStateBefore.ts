import type { MyStudyItem } from '@/store/study/myStudy';
import {
  HEAD,
  hasRested,
  isSaved,
  lettersIn,
  type State,
  sentencesIn,
  stoodForMonth,
  stoodOvernight,
  type Work,
  wasHeard,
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
  const begun = findNewHead(states, next);
  const ends = endsOfSittings(begun < 0 ? states : states.slice(0, begun));
  const latest = ends.at(-1);
  // Who comes back and begins with the title has left the text as it was.
  const isLeft = begun >= 0 && latest && stoodOvernight(latest);
  if (isLeft && !ends.some(wasHeard)) return latest;

  /** Whether it is not yet the beginning of the next work, which would have kept most of what was written there. */
  function isOld(state: State, at: number): boolean {
    const earlier = ends[at - 1];
    if (!earlier || wasHeard(state) || isSaved(state)) return true;
    const text = sentencesIn(earlier.work);
    const written = sentencesIn(state.work);
    // What only goes on from another text belongs to the same work, but long after its day to the next time.
    if (text.every((it) => written.includes(it)))
      return !(wasHeard(earlier) && stoodForMonth(earlier)) && isOld(earlier, at - 1);
    const added = written.filter((it) => !text.includes(it));
    // What was only shortened before the next title came is whole.
    if (state === latest && added.length === 0) return lettersIn(written) > HALF * lettersIn(text);
    const reached = reachedIn(next, hasOldEnd(ends, next) ? state.work : latest?.work);
    return lettersIn(added.filter((it) => reached.includes(it))) < HALF * lettersIn(added);
  }
  return ends.findLast(isOld);
}

/** Who leaves off in the middle of the next title, over a text that is still the old one, has begun no work. */
function withoutHalfTitles<Item>(states: State<Item>[], title: string): State<Item>[] {
  const isHalf = (it: Work) => it.title !== title && title.startsWith(it.title);
  const isOld = (text: string, at: number) =>
    states.slice(0, at).some(({ work }) => work.text === text && !title.startsWith(work.title));
  return states.filter(({ work }, at) => !(isHalf(work) && isOld(work.text, at)));
}

/** The number of the first state with the title, passage or day of the next work; -1 where it has those of the last. */
function findNewHead(states: State[], next: Work): number {
  const changed = HEAD.filter((part) =>
    states.some(({ work }) => work[part] && next[part] && work[part] !== next[part]),
  );
  // What was heard, or was saved or has rested under its own title, was the last work itself.
  const finished = states.findLastIndex(
    (state) => wasHeard(state) || (isEnd(state) && state.work.title !== next.title),
  );
  return states.findIndex(
    ({ work }, at) => at > finished && changed.some((part) => work[part] === next[part]),
  );
}

const isEnd = (state: State) => hasRested(state) || isSaved(state);

/** With the latest state, which may stand in the middle of one. */
function endsOfSittings<Item extends MyStudyItem>(states: State<Item>[]): State<Item>[] {
  const latest = states.at(-1);
  return states.some(isEnd) ? states.filter((it) => it === latest || isEnd(it)) : states;
}

/** With its title typed last, the next work may still have the end of the old one. */
function hasOldEnd(ends: State[], next: Work): boolean {
  const finished =
    ends.findLast(wasHeard) ?? ends.findLast((state) => isSaved(state) || stoodOvernight(state));
  const left = sentencesIn(finished?.work);
  const isOnlyRetitled = next.text === ends.at(-1)?.work.text;
  return isOnlyRetitled && sentencesIn(next).some((it) => left.includes(it));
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
