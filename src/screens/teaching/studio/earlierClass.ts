import { wordsOf } from '@/store/conflicts';
import { shareLost } from '@/store/textMerge';
import { draftsFor } from '../lessons/fillLesson';
import type { Origin } from './studioState';

/** What a page holds: the fields of a saved class's body, as JSON. */
export interface WrittenClass {
  title: string;
  fields: string;
}

/** When so many go, the next class may be written over this one. */
const LETTERS_GONE = 10;
/** After an hour without that, what is written over next is taken for a new beginning. */
const PAUSE_MS = 3_600_000;
/** As a share of the letters in a class. */
const LITTLE = 0.05;
/** A class that lost less than this share of what it gained was written further, not written over. */
const LOST_TO_GAINED = 0.5;

/**
 * Follows a page that a saved class is on, and remembers in its origin what the class was before text
 * was first written over in this sitting, and when it last had its title.
 */
export function followClass(): (
  origin: Origin | undefined,
  now: WrittenClass,
) => Origin | undefined {
  let followed: Origin | undefined;
  let last: WrittenClass = { title: '', fields: '' };
  /** Where letters are taken out one by one: before the first of them. */
  let whole = last;
  return (origin, now) => {
    const before = last;
    last = now;
    if (!origin || origin !== followed) {
      followed = origin;
      whole = now;
      return origin;
    }
    const isShorter = now.fields.length < before.fields.length && now.title === whole.title;
    const start = isShorter ? whole : before;
    if (!isShorter) whole = now;
    if (before.title !== origin.title) return origin;
    const isRenamed = now.title !== origin.title;
    if (!isRenamed && lettersGone(start.fields, now.fields) < LETTERS_GONE) return origin;
    followed = withEarlier(origin, isRenamed ? before : start, isRenamed);
    return followed;
  };
}

function withEarlier(origin: Origin, { fields }: WrittenClass, isRenamed: boolean): Origin {
  const body = JSON.stringify({ ...JSON.parse(origin.body), ...JSON.parse(fields) });
  const { earlier = [], earlierAt = 0 } = origin;
  if (body === (earlier.at(-1) ?? origin.body)) return origin;
  const goesOn = isRenamed || Date.now() - earlierAt < PAUSE_MS;
  return {
    ...origin,
    earlier: [...(goesOn ? earlier.slice(0, 1) : []), body],
    earlierAt: Date.now(),
  };
}

/** How many letters a change took out, whatever it put in their place. */
function lettersGone(before: string, now: string): number {
  const most = Math.min(before.length, now.length);
  let start = 0;
  while (start < most && before[start] === now[start]) start += 1;
  let end = 0;
  while (end < most - start && before.at(-1 - end) === now.at(-1 - end)) end += 1;
  return before.length - start - end;
}

/**
 * What a class was when it last had its title; or before, if the next one was written over it by then.
 * After it comes what else has more than a little that stands nowhere now.
 */
export function versionsLeft({ body: saved, earlier = [] }: Origin, next: string): string[] {
  const versions = [saved, ...earlier].reverse();
  const [latest = saved] = versions;
  const little = Math.max(LETTERS_GONE, LITTLE * lettersIn(latest));
  const isWrittenOver = (body: string) => {
    const lost = lettersLost(body, latest);
    const isByNext = lettersLost(latest, body, next) <= little;
    return isByNext && lost > little && lost > LOST_TO_GAINED * lettersLost(latest, body);
  };
  const left = [versions.find(isWrittenOver) ?? latest];
  for (const body of versions) if (lettersLost(body, next, ...left) > little) left.push(body);
  return left;
}

const lettersIn = (body: string) => ownLines(body).join('').length;

function lettersLost(body: string, ...others: string[]): number {
  return shareLost(ownLines(body), others.flatMap(wordsOf)) * lettersIn(body);
}

/** Without what a lesson was filled with from its title and passage. */
function ownLines(body: string): string[] {
  const { standardLesson } = JSON.parse(body);
  const drafts = standardLesson ? wordsOf(JSON.stringify(draftsFor(standardLesson))) : [];
  return wordsOf(body).filter((line) => !drafts.includes(line));
}
