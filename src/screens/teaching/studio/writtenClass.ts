import { leftBehind, type Past, type Work, withChange } from '@/shared/documents/writtenOver';
import { wordsOf } from '@/store/conflicts';
import { type CourseLesson, isOutline } from '../courses/courseLesson';
import { draftsFor, isFromTopic } from '../lessons/fillLesson';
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

function workOf({ title, fields }: WrittenClass): Work {
  // Whom and what a course is for is chosen, not written.
  const { topic: _topic, book: _book, lessons, standardLesson, socraticLesson, ...texts } = fields;
  const written = {
    ...texts,
    lessons: lessons?.filter((lesson) => !isOutline(lesson)),
    standardLesson: standardLesson && ownTexts(standardLesson),
    socraticLesson: { ...socraticLesson, title: '' },
  };
  const lines = wordsOf(JSON.stringify(written)).filter((line) => !isFromTopic(line));
  return { title, text: lines.join('\n') };
}

/** The class that the one on a page was written over. */
export function classLeft(past: Past | undefined, now: WrittenClass): WrittenClass | undefined {
  return leftBehind(past, workOf, now);
}

/** Follows the class on a page. What is opened or begun there has no past. */
export function followClass(first: WrittenClass) {
  let last: { now: WrittenClass; origin?: Origin; past?: Past } = { now: first };
  return (origin: Origin | undefined, earlier: Past | undefined, now: WrittenClass) => {
    const before = last.now;
    const isFollowed = origin === last.origin && earlier === last.past;
    const known = earlier ?? { at: origin?.savedAt };
    const past = isFollowed && !isSame(before, now) ? withChange(known, before, now) : earlier;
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
