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

interface Stood {
  work: Work;
  from: number;
  until: number;
}

/** What a document held for a time. */
export interface State<Item = MyStudyItem> extends Stood {
  item: Item;
  /** It stood there as a whole at the hour of a service. */
  wasHeard: boolean;
}

/** A sitting ends with a pause of so long. */
const REST_MS = 30 * 60_000;
const NIGHT_MS = 8 * 60 * 60_000;
const WEEK_MS = 6.5 * 24 * 60 * 60_000;
const MONTH_MS = 30 * 24 * 60 * 60_000;
export const NOON = 12;
/** The next sermon may be begun between them. What stands there at midnight was improved after the service. */
const SERVICE_HOURS = [10, NOON, 18, 24];

const HALF = 0.5;

const startOf = ({ updatedAt }: MyStudyItem) => Date.parse(updatedAt);

interface Neighbours {
  /** The work that the document was written over before. */
  previous?: Work | null;
  /** What stands there since. */
  now?: Work;
  /** Until when the last of them stood. */
  end?: number;
}

/** The versions as they stood one after the other, of which the oldest comes first. */
export function statesOf<Item extends MyStudyItem>(
  items: Item[],
  read: (item: Item) => Work,
  { previous, now, end = Date.now() }: Neighbours = {},
): State<Item>[] {
  const written = withoutWiped(items, (item) => sentencesIn(read(item)), now?.text === '');
  const works = written.map((item) => read(item));
  const texts = [...works, ...(now ? [now] : [])].map(sentencesIn);
  let heard = previous;
  return written.map((item, at) => {
    const work = works[at] as Work;
    const next = written[at + 1];
    const stood = { work, from: startOf(item), until: next ? startOf(next) : end };
    const isWhole = () =>
      isSameWork(stood, heard) || !isBeginning(texts[at] ?? [], texts.slice(at + 1), heard);
    const wasHeard = stoodAtService(stood) && isWhole();
    if (wasHeard) heard = work;
    const hasOwnHead = wasHeard || isSameWork(stood, previous);
    return { item, ...stood, wasHeard, work: hasOwnHead ? work : withoutHead(previous, work) };
  });
}

/**
 * Who leaves off in the middle of the next work goes on by writing over the rest of the one before: most of what
 * is gone later was of that one. It may stand there over a Sunday on which a guest preaches.
 */
function isBeginning(sentences: string[], later: string[][], before?: Work | null): boolean {
  const old = new Set(sentencesIn(before));
  return later.some((text) => {
    const kept = new Set(text);
    const gone = sentences.filter((it) => !kept.has(it));
    return lettersIn(gone.filter((it) => old.has(it))) > HALF * lettersIn(gone);
  });
}

/**
 * Without the page that was wiped for the next work, what was left of the text on the way there, and a title
 * that waits for its text.
 */
function withoutWiped<Item>(
  items: Item[],
  read: (item: Item) => string[],
  isWiped = false,
): Item[] {
  const kept: Item[] = [];
  for (const [at, item] of [...items.entries()].reverse()) {
    const before = at > 0 ? read(items[at - 1] as Item) : [];
    const left = read(item);
    const isLess = left.length < before.length && left.every((it) => before.includes(it));
    isWiped = left.length === 0 || (isWiped && isLess);
    if (!isWiped) kept.unshift(item);
  }
  return kept;
}

/** Of a sermon that is put off, so much may be other sentences, and so much new ones. */
const MOST_ADDED = 0.1;

/** Under one title and on one passage, and at most improved: a sermon may be put off, or heard again. */
function isSameWork(stood: Stood, before: Work | null | undefined): boolean {
  const { title, passage } = stood.work;
  const isSame = title === before?.title && passage === before.passage;
  if (!isSame || !stoodOvernight(stood)) return false;
  const [sentences, old] = [sentencesIn(stood.work), sentencesIn(before)];
  const share = (some: string[]) => lettersIn(some) / lettersIn(sentences);
  const changed = sentences.filter((it) => !old.includes(it));
  const added = changed.filter((it) => !hasSentence(before.text, it));
  return share(changed) < HALF && share(added) < MOST_ADDED;
}

/** Without the title, passage and day that the previous work has only left there. */
function withoutHead(previous: Work | null | undefined, work: Work): Work {
  const own = HEAD.filter((part) => work[part] !== previous?.[part]);
  return {
    title: '',
    ...Object.fromEntries(own.map((part) => [part, work[part]])),
    text: work.text,
  };
}

const hasStood = ({ from, until }: Stood, time: number) => until - from > time;
export const hasRested = (state: Stood) => hasStood(state, REST_MS);
export const stoodOvernight = (state: Stood) => hasStood(state, NIGHT_MS);
export const stoodForWeek = (state: Stood) => hasStood(state, WEEK_MS);
export const stoodForMonth = (state: Stood) => hasStood(state, MONTH_MS);

/** Whoever comes back to a work after so long, and begins with another title, may begin the next one. */
export const isResting = ({ updatedAt }: { updatedAt?: string }) =>
  Date.now() - Date.parse(updatedAt ?? '') > REST_MS;

/** With the button, and not only as it was typed. */
export const isSaved = ({ item }: Pick<State, 'item'>) => item.savedAt === item.updatedAt;

export const isEndOfSitting = (state: State) => hasRested(state) || isSaved(state);

export const isFinished = (state: State) =>
  state.wasHeard || isSaved(state) || stoodOvernight(state);

/** On its day, or on a later one that it may be for. */
function stoodAtService({ work, from, until }: Stood): boolean {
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
