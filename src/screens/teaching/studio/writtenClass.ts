import { followWork, type Past } from '@/shared/documents/writtenOver';
import { wordsOf } from '@/store/conflicts';
import { type CourseLesson, isOutline } from '../courses/courseLesson';
import { draftsFor } from '../lessons/fillLesson';
import type { SocraticLesson, StandardLesson } from '../lessons/lesson';
import type { Origin } from './studioState';

/** What a page of the studio holds. */
export interface WrittenClass {
  title: string;
  /** Those of a saved class's body. */
  fields: {
    lessons?: CourseLesson[];
    standardLesson?: StandardLesson;
    socraticLesson?: SocraticLesson;
    [field: string]: unknown;
  };
}

export interface ClassPast extends Past {
  /** What the class on the page was written over, until My Study has it. */
  left?: WrittenClass;
}

const follow = followWork(({ title, fields }: WrittenClass) => {
  // Whom and what a course is for is chosen, not written.
  const { topic: _topic, book: _book, lessons, standardLesson, socraticLesson, ...texts } = fields;
  const written = {
    ...texts,
    lessons: lessons?.filter((lesson) => !isOutline(lesson)),
    standardLesson: standardLesson && ownTexts(standardLesson),
    socraticLesson: { ...socraticLesson, title: '' },
  };
  return { title, text: wordsOf(JSON.stringify(written)).join('\n') };
});

/** Follows the class on a page. What is opened or begun there has no past. */
export function followClass(first: WrittenClass) {
  let last: { now: WrittenClass; origin?: Origin; past?: ClassPast } = { now: first };
  return (origin: Origin | undefined, earlier: ClassPast | undefined, now: WrittenClass) => {
    const before = last.now;
    const isFollowed = origin === last.origin && earlier === last.past;
    let past = earlier;
    if (isFollowed && !isSame(before, now)) {
      const at = origin?.savedAt ?? new Date().toISOString();
      const followed = follow(earlier ?? { at, versions: null }, before, now);
      past = { ...followed.past, left: earlier?.left ?? followed.left };
    }
    last = { now, origin, past };
    return past;
  };
}

const isSame = (one: WrittenClass, other: WrittenClass) =>
  one.title === other.title &&
  Object.keys(one.fields).every((name) => one.fields[name] === other.fields[name]);

/** Without its title, and what is left of that with which it was filled from title and passage. */
function ownTexts(lesson: StandardLesson): object {
  const drafts: Record<string, string> = { title: lesson.title, ...draftsFor(lesson) };
  const isOwn = ([name, text]: [string, unknown]) => !drafts[name]?.includes(String(text));
  return Object.fromEntries(Object.entries(lesson).filter(isOwn));
}
