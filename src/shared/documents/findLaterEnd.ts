import type { MyStudyItem } from '@/store/study/myStudy';
import {
  HEAD,
  hasRested,
  hasSentence,
  isSaved,
  type State,
  sentencesIn,
  stoodOvernight,
  type Work,
  wasHeard,
} from './workStates';

/**
 * Who types the next work over an old one begins at its top. What was written last at the end of the old one
 * stands there until then, and may have been taken for the beginning of the next: the old work was left
 * without it. Once it is written over, the old work gets it back from the version that this gives.
 *
 * `states` are those of the old work, `next` is what stood there since.
 */
export function findLaterEnd<Item extends MyStudyItem>(
  old: Work,
  states: State<Item>[],
  next: State[],
  now: Work,
): Item | undefined {
  const hasHead = ({ work }: State) => HEAD.every((part) => work[part] === old[part]);
  const first = states.findIndex(hasHead);
  if (first < 0) return undefined;
  const renamed = states.findIndex((state, at) => at > first && !hasHead(state));
  const isRenamed = renamed > first;
  const until = isRenamed ? renamed : states.length;
  // What was typed before it last stood overnight was of another work, or is in it.
  const stood = states.findLastIndex(
    (state, at) => at < until && state.work.text === old.text && stoodOvernight(state),
  );
  const own = states.slice(Math.max(0, stood), until);
  // What was put back since was typed before.
  const typed = own.filter(
    ({ work }, at) => own.findIndex((state) => state.work.text === work.text) === at,
  );
  const end = typed.pop();
  if (!end || !typed.some(({ work }) => work.text === old.text)) return undefined;
  const isFinished = (state: State) =>
    wasHeard(state) || isSaved(state) || (isRenamed ? stoodOvernight : hasRested)(state);
  const texts = [now, ...next.filter(isFinished).map(({ work }) => work)].map(({ text }) => text);
  const isThere = (sentence: string) => texts.some((text) => hasSentence(text, sentence));
  const added = sentencesIn(end.work).filter((it) => !old.text.includes(it));
  return added.length > 0 && !added.some(isThere) ? end.item : undefined;
}
