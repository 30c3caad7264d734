/*
 * Reduces a saved class to what its teacher wrote, leaving out choices, outlines and ready-made
 * lines. The body is parsed, stripped field by field, turned into lines and filtered. A standard
 * lesson is first compared with the drafts that its own title and passage lead to.
 */
import { isPlainObject } from '@core/isPlainObject';
import type { Work } from '@/shared/documents/writtenOver/workStates';
import { wordsOf } from '@/store/lostWords';
import type { MyStudyItem } from '@/store/study/myStudy';
import { linesOf } from '@/store/textMerge';
import { parseJSON } from '@/utils/parseJSON';
import { areReadyObjectives, isOutline } from '../courses/courseLesson';
import { draftsFor, isFromTopic } from '../lessons/fillLesson';
import { EMPTY_STANDARD_LESSON, type StandardLesson } from '../lessons/lesson';
import type { StudioWork } from './studioState';

/** What the teacher has written in a class. */
export function workOfClass({ title, body }: Pick<MyStudyItem, 'title' | 'body'>): Work {
  // A body that parses to null, an array or a bare value counts as having no fields.
  const fields = parseJSON(body);
  // Whom and what a course is for is chosen, not written.
  const { topic, book, lessons, standardLesson, socraticLesson, ...texts }: Partial<StudioWork> =
    isPlainObject(fields) ? fields : {};
  // The Socratic title and passage are blanked because they are returned on their own. Fields that
  // are undefined here vanish in `JSON.stringify`.
  const written = {
    ...texts,
    lessons: lessons?.filter((lesson) => !isOutline(lesson)),
    standardLesson: standardLesson && ownTexts(standardLesson),
    socraticLesson: { ...socraticLesson, title: '', scripture: '' },
  };
  const isReadyMade = (line: string) => isFromTopic(line) || areReadyObjectives(line);
  const own = wordsOf(JSON.stringify(written)).filter((line) => !isReadyMade(line));
  const passage = (standardLesson ?? socraticLesson)?.scripture;
  return { title, passage, text: own.join('\n') };
}

/** Without its title and passage, and what is left of that with which it was filled from them. */
function ownTexts(saved: StandardLesson): object {
  const lesson = { ...EMPTY_STANDARD_LESSON, ...saved };
  // Title and passage serve as their own drafts, so their lines match and drop out.
  const drafts: Record<string, string> = {
    title: lesson.title,
    scripture: lesson.scripture,
    ...draftsFor(lesson),
  };
  const ownLines = (text: unknown, ready: string[]) =>
    linesOf(String(text)).filter((line) => !ready.includes(line));
  const own = Object.entries(lesson).map(([name, text]) => {
    const draft = drafts[name];
    // Only lines equal to a draft line go; an edited line stays. A field with no draft, or an
    // empty one, passes unchanged.
    return [name, draft ? ownLines(text, linesOf(draft)) : text];
  });
  return Object.fromEntries(own);
}
