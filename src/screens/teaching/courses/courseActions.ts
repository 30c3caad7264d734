import { showAlert } from '@/kit/showAlert';
import { updateDraftedText } from '@/store/textMerge';
import { beginAnotherCourse } from '../curricula/beginAnotherCourse';
import type { Studio } from '../studio/studioState';
import {
  type CourseLesson,
  emptyCourseLesson,
  isOutline,
  type LessonId,
  outlineLesson,
  withItsObjectives,
} from './courseLesson';

const SCREEN = 'Curriculum Studio';

/** An outline for every week. Where lessons were written already, it is another course. */
export async function generateCourseWeeks(studio: Studio): Promise<void> {
  const { book, topic, numWeeks, lessons } = studio.get();
  const subject = book || topic;
  if (!subject) return showAlert(SCREEN, 'Please select a topic or Bible book first.');
  const weeks = Array.from({ length: numWeeks }, (_, at) => at + 1);
  const outline = { lessons: weeks.map((week) => outlineLesson(week, subject)) };
  if (lessons.some(isWritten)) beginAnotherCourse(studio, outline);
  else studio.set(outline);
}

export function isWritten(lesson: CourseLesson): boolean {
  const { id: _id, week: _week, ...texts } = lesson;
  return Object.values(texts).some(Boolean) && !isOutline(lesson);
}

export function addLesson(studio: Studio): void {
  const { lessons } = studio.get();
  const last = Math.max(0, ...lessons.map(({ week }) => week));
  studio.set({ lessons: [...lessons, emptyCourseLesson(last + 1)] });
}

export function toggleLesson(studio: Studio, id: LessonId): void {
  const { openLessons } = studio.get();
  const others = openLessons.filter((other) => other !== id);
  studio.set({ openLessons: others.length < openLessons.length ? others : [...others, id] });
}

/** The other lessons stay the same objects, so that only this one's card is drawn again. */
export function editLesson(studio: Studio, id: LessonId, changes: Partial<CourseLesson>): void {
  const course = studio.get();
  const isAboutElse = 'title' in changes || 'scripture' in changes;
  const edit = (lesson: CourseLesson) => {
    const edited = { ...lesson, ...changes };
    return withItsHandout(lesson, isAboutElse ? withItsObjectives(edited, course) : edited);
  };
  studio.set({
    lessons: course.lessons.map((lesson) => (lesson.id === id ? edit(lesson) : lesson)),
  });
}

/** A drafted handout follows its lesson in all lines that the teacher has left as they were. */
function withItsHandout(before: CourseLesson, lesson: CourseLesson): CourseLesson {
  const { handout } = before;
  if (!handout || handout !== lesson.handout) return lesson;
  return {
    ...lesson,
    handout: updateDraftedText(handout, draftHandout(before), draftHandout(lesson)),
  };
}

/** Gives what brings the lesson back to its place. */
export function deleteLesson(studio: Studio, id: LessonId): () => void {
  const { lessons } = studio.get();
  const place = lessons.findIndex((lesson) => lesson.id === id);
  const deleted = lessons.slice(place, place + 1);
  studio.set({ lessons: lessons.filter((lesson) => lesson.id !== id) });
  return () => studio.set({ lessons: studio.get().lessons.toSpliced(place, 0, ...deleted) });
}

/** What a drafted handout begins with. */
const HANDOUT_HEAD = {
  title: ({ title }: CourseLesson) => title,
  scripture: ({ scripture }: CourseLesson) => scripture && `Scripture: ${scripture}`,
  memoryVerse: ({ memoryVerse }: CourseLesson) => memoryVerse && `\nMemory Verse\n${memoryVerse}`,
};

/** For a page that says some of this itself. What the teacher has written anew stays. */
export function handoutWithout(parts: (keyof typeof HANDOUT_HEAD)[], lesson: CourseLesson): string {
  return parts.reduce((text, part) => {
    const said = HANDOUT_HEAD[part](lesson);
    const at = `\n${text}\n`.indexOf(`\n${said}\n`);
    // Further down, the words of a title may be the teacher's own.
    const isThere = said && at >= 0 && (part !== 'title' || at === 0);
    return isThere ? text.slice(0, at) + text.slice(at + said.length + 1) : text;
  }, lesson.handout ?? '');
}

function handoutHead(lesson: CourseLesson): string {
  return Object.values(HANDOUT_HEAD)
    .map((part) => part(lesson))
    .filter(Boolean)
    .join('\n');
}

/** The text of a handout, made of what the lesson holds. */
export function draftHandout(lesson: CourseLesson): string {
  const { objectives, content, questions } = lesson;
  const parts = [
    handoutHead(lesson),
    objectives && `\nWhat We Are Learning\n${objectives}`,
    content && `\nLesson\n${content}`,
    questions && `\nQuestions to Discuss\n${questions}`,
    '\nNotes\n\n\n\n',
  ];
  return parts.filter(Boolean).join('\n');
}
