/**
 * What a document held one after the other, as its versions tell: under which title, on which passage, for
 * which day, when it was written and for how long it stood.
 */
import { dateKey, parseDateKey } from '@core/calendar';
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

/** What tells one work from the next, beside its text. */
export const HEAD = ['title', 'passage', 'date'] as const;

/** What a document held for a time. */
export interface State<Item = MyStudyItem> {
  item: Item;
  work: Work;
  from: number;
  until: number;
}

/** A sitting ends with a pause of so long. */
const REST_MS = 30 * 60_000;
const NIGHT_MS = 8 * 60 * 60_000;
const WEEK_MS = 6.5 * 24 * 60 * 60_000;
const MONTH_MS = 30 * 24 * 60 * 60_000;
export const NOON = 12;
/** The next sermon may be begun between them. What stands there at midnight was improved after the service. */
const SERVICE_HOURS = [10, NOON, 18, 24];

const startOf = ({ updatedAt }: MyStudyItem) => Date.parse(updatedAt);

/** For how long each of the versions stood, which come the oldest first; the last one until `end`. */
export function statesOf<Item extends MyStudyItem>(
  items: Item[],
  read: (item: Item) => Work,
  end = Date.now(),
): State<Item>[] {
  const written = withoutWiped(items, (item) => sentencesIn(read(item)));
  return written.map((item, at) => {
    const next = written[at + 1];
    return { item, work: read(item), from: startOf(item), until: next ? startOf(next) : end };
  });
}

/** Of a sermon that is put off, so much may be other sentences, and so much new ones. */
const [MOST_CHANGED, MOST_ADDED] = [0.5, 0.1];

/**
 * Without the page that was wiped for the next work, what was left of the text on the way there, and a title
 * that waits for its text.
 */
function withoutWiped<Item>(items: Item[], read: (item: Item) => string[]): Item[] {
  const kept: Item[] = [];
  let isWiped = false;
  for (const [at, item] of [...items.entries()].reverse()) {
    const before = at > 0 ? read(items[at - 1] as Item) : [];
    const left = read(item);
    const isLess = left.length < before.length && left.every((it) => before.includes(it));
    isWiped = left.length === 0 || (isWiped && isLess);
    if (!isWiped) kept.unshift(item);
  }
  return kept;
}

/** Without the title, passage and day that the previous work has only left there. What was heard had them itself. */
export function withoutHeadOf<Item>(
  states: State<Item>[],
  previous: Work | null | undefined,
): State<Item>[] {
  return states.map((state) =>
    wasHeard(state) || isPutOff(state, previous)
      ? state
      : { ...state, work: withoutHead(previous, state.work) },
  );
}

/** Its title and passage are its own then: it is the same sermon, which was at most improved for its new day. */
function isPutOff(state: AnyState, previous: Work | null | undefined): boolean {
  const { title, passage } = state.work;
  const isSame = title === previous?.title && passage === previous.passage;
  if (!isSame || !stoodOvernight(state)) return false;
  const [sentences, before] = [sentencesIn(state.work), sentencesIn(previous)];
  const share = (some: string[]) => lettersIn(some) / lettersIn(sentences);
  const changed = sentences.filter((it) => !before.includes(it));
  const added = changed.filter((it) => !hasSentence(previous.text, it));
  return share(changed) < MOST_CHANGED && share(added) < MOST_ADDED;
}

function withoutHead(previous: Work | null | undefined, work: Work): Work {
  const own = HEAD.filter((part) => work[part] !== previous?.[part]);
  return {
    title: '',
    ...Object.fromEntries(own.map((part) => [part, work[part]])),
    text: work.text,
  };
}

type AnyState = State<unknown>;

const hasStood = ({ from, until }: AnyState, time: number) => until - from > time;
export const hasRested = (state: AnyState) => hasStood(state, REST_MS);
export const stoodOvernight = (state: AnyState) => hasStood(state, NIGHT_MS);
export const stoodForWeek = (state: AnyState) => hasStood(state, WEEK_MS);
export const stoodForMonth = (state: AnyState) => hasStood(state, MONTH_MS);

/** Whoever comes back to a work after so long, and begins with another title, may begin the next one. */
export const isResting = ({ updatedAt }: { updatedAt?: string }) =>
  Date.now() - Date.parse(updatedAt ?? '') > REST_MS;

/** With the button, and not only as it was typed. */
export const isSaved = ({ item }: Pick<State, 'item'>) => item.savedAt === item.updatedAt;

export const isEndOfSitting = (state: State) => hasRested(state) || isSaved(state);

export const isFinished = (state: State) =>
  wasHeard(state) || isSaved(state) || stoodOvernight(state);

/** Whether it stood there at the hour of a service on its day, or on a later one that it may be for. */
export function wasHeard({ work, from, until }: AnyState): boolean {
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

export const sentencesIn = (work?: Work | null) => linesOf(work?.text ?? '').flatMap(sentencesOf);
export const lettersIn = (sentences: string[]) => sentences.join('').length;

/** Also with a word of it corrected. */
export function hasSentence(text: string, sentence: string): boolean {
  const half = Math.ceil(sentence.length / 2);
  return [sentence.slice(0, half), sentence.slice(half)].some((words) => text.includes(words));
}
