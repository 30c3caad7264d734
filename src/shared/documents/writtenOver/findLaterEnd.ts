import type { MyStudyItem } from '@/store/study/myStudy';
import {
  HEAD,
  hasRested,
  hasSentence,
  isFinished,
  type State,
  sentencesIn,
  stoodOvernight,
  type Work,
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
  const hasOldHead = ({ work }: State) => HEAD.every((part) => work[part] === old[part]);
  const first = states.findIndex(hasOldHead);
  if (first < 0) return undefined;
  const renamed = states.findIndex((state, at) => at > first && !hasOldHead(state));
  const isRenamed = renamed >= 0;

  const end = latestText(old, isRenamed ? states.slice(0, renamed) : states);
  if (!end) return undefined;
  const isDone = (state: State) => isFinished(state) || (!isRenamed && hasRested(state));
  const texts = [now, ...next.filter(isDone).map(({ work }) => work)].map(({ text }) => text);
  const isThere = (sentence: string) => texts.some((text) => hasSentence(text, sentence));
  const added = sentencesIn(end.work).filter((it) => !old.text.includes(it));
  return added.length > 0 && !added.some(isThere) ? end.item : undefined;
}

/** What was typed last, if that was after the text with which the old work was left. */
function latestText<Item extends MyStudyItem>(
  { text }: Work,
  states: State<Item>[],
): State<Item> | undefined {
  const hasOldText = ({ work }: State) => work.text === text;
  // What was typed before it last stood overnight was of another work, or is in it.
  const stood = states.findLastIndex((state) => hasOldText(state) && stoodOvernight(state));
  const own = states.slice(Math.max(0, stood));
  // What was put back since was typed before.
  const typed = own.filter(
    ({ work }, at) => own.findIndex((state) => state.work.text === work.text) === at,
  );
  const latest = typed.pop();
  return typed.some(hasOldText) ? latest : undefined;
}
