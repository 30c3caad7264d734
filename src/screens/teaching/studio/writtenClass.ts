import { isPlainObject } from '@core/isPlainObject';
import { followWork, type Past } from '@/shared/documents/writtenOver';
import { wordsOf } from '@/store/conflicts';
import { type CourseLesson, isOutline } from '../courses/courseLesson';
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
  /** Of the saved class on the page, or else of the one that it was made of. */
  id?: string;
  /** What the class on the page was made of, until My Study has it. */
  left: WrittenClass[];
}

const follow = followWork(({ title, fields }: WrittenClass) => {
  // Whom and what a course is for is chosen, not written.
  const { ageGroup: _ageGroup, topic: _topic, book: _book, numWeeks: _numWeeks, ...texts } = fields;
  return { title, parts: partsOf(texts) };
});

/** Follows the class on a page. What is opened or begun there brings a past of its own, or none. */
export function followClass(first: WrittenClass) {
  let last: { now: WrittenClass; origin?: Origin; past?: ClassPast } = { now: first };
  return (origin: Origin | undefined, earlier: ClassPast | undefined, now: WrittenClass) => {
    const before = last.now;
    const isFollowed = origin === last.origin && earlier === last.past;
    let past = earlier;
    if (isFollowed && !isSame(before, now)) {
      const own = !origin || earlier?.id === origin.id ? earlier : undefined;
      const at = origin?.savedAt ?? new Date().toISOString();
      const followed = follow(own ?? { at }, before, now);
      const left = [...(own?.left ?? []), ...(followed.left ? [followed.left] : [])];
      past = { ...followed.past, id: origin?.id ?? own?.id, left };
    }
    last = { now, origin, past };
    return past;
  };
}

const isSame = (one: WrittenClass, other: WrittenClass) =>
  one.title === other.title &&
  Object.keys(one.fields).every((name) => one.fields[name] === other.fields[name]);

/** Its texts; each question and each lesson of a course is one part. */
function partsOf(fields: object): string[] {
  return Object.entries(fields).flatMap(([name, value]) => {
    if (name === 'lessons') return value.filter((it: CourseLesson) => !isOutline(it)).map(textOf);
    if (Array.isArray(value)) return value.map(textOf);
    if (name === 'standardLesson') return partsOf(ownTexts(value));
    return isPlainObject(value) ? partsOf({ ...value, title: '' }) : textOf({ [name]: value });
  });
}

/** Without its title, and what is left of that with which it was filled from title and passage. */
function ownTexts(lesson: StandardLesson): object {
  const drafts: Record<string, string> = { title: lesson.title, ...draftsFor(lesson) };
  const isOwn = ([name, text]: [string, unknown]) => !drafts[name]?.includes(String(text));
  return Object.fromEntries(Object.entries(lesson).filter(isOwn));
}

const textOf = (value: unknown) => wordsOf(JSON.stringify(value)).join('\n');
