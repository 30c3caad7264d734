import { isPlainObject } from '@core/isPlainObject';
import { followWork, type Past } from '@/shared/documents/writtenOver';
import { wordsOf } from '@/store/conflicts';
import { draftsFor } from '../lessons/fillLesson';
import type { StandardLesson } from '../lessons/lesson';
import type { Origin } from './studioState';

/** What a page of the studio holds. */
export interface WrittenClass {
  title: string;
  /** Those of a saved class's body. */
  fields: Record<string, unknown>;
}

export interface ClassPast extends Past<WrittenClass> {
  /** Of the saved class. */
  id: string;
  /** What other classes were made of: it stays in My Study when the page is saved. */
  left: WrittenClass[];
}

const follow = followWork(({ title, fields }: WrittenClass) => ({ title, parts: partsOf(fields) }));

/** Follows the saved class on a page: its past is there while something in it is written over. */
export function followClass() {
  let followed: Origin | undefined;
  let last: WrittenClass;
  return (origin: Origin | undefined, earlier: ClassPast | undefined, now: WrittenClass) => {
    const before = last;
    const isFollowed = origin === followed;
    followed = origin;
    last = now;
    if (!origin) return earlier;
    const { id, savedAt } = origin;
    const own = earlier?.id === id ? earlier : undefined;
    if (!isFollowed || isSame(before, now)) return own;
    const { past, left } = follow(own ?? { at: savedAt }, before, now);
    const all = [...(own?.left ?? []), ...(left ? [left] : [])];
    return past.whole || past.origin || all.length > 0 ? { ...past, id, left: all } : undefined;
  };
}

const isSame = (one: WrittenClass, other: WrittenClass) =>
  one.title === other.title &&
  Object.keys(one.fields).every((name) => one.fields[name] === other.fields[name]);

/** Its texts; each question and each lesson of a course is one part. */
function partsOf(fields: object): string[] {
  return Object.entries(fields).flatMap(([name, value]) => {
    if (Array.isArray(value)) return value.map(textOf);
    if (name === 'standardLesson') return partsOf(ownTexts(value));
    return isPlainObject(value) ? partsOf({ ...value, title: '' }) : textOf({ [name]: value });
  });
}

/** Without its title, and what it was filled with from its title and passage. */
function ownTexts(lesson: StandardLesson): object {
  const drafts = { title: lesson.title, ...draftsFor(lesson) };
  const isOwn = ([name, text]: [string, unknown]) => text !== Reflect.get(drafts, name);
  return Object.fromEntries(Object.entries(lesson).filter(isOwn));
}

const textOf = (value: unknown) => wordsOf(JSON.stringify(value)).join('\n');
