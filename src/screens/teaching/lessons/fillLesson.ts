import {
  questionText,
  type SocraticLesson,
  type SocraticQuestion,
  type StandardLesson,
} from './lesson';
import type { TopicStarter } from './topicStarters';

/** Fills the empty fields of a lesson from its title. */
export function fillFromTitle(lesson: StandardLesson): StandardLesson {
  const title = lesson.title.trim();
  if (!title) return lesson;
  const scripture = lesson.scripture.trim();
  const passage = scripture && ` (${scripture})`;
  const drafts = {
    objectives: [
      `Students will understand what Scripture teaches about ${title}${passage}.`,
      `Students will be able to explain ${title} in their own words.`,
      `Students will identify where ${title} applies in their own lives.`,
    ],
    outline: [
      `I. Introduction — why ${title} matters`,
      `II. What the text says${passage}`,
      'III. What it meant then',
      'IV. What it means now',
      'V. Conclusion and call to response',
    ],
    questions: [
      `What does the passage actually say about ${title}?`,
      'Which part of this is hardest to accept, and why?',
      `Where have you seen ${title} worked out in practice?`,
    ],
    application: [`One thing to do this week in response to ${title}.`],
  };
  return {
    ...lesson,
    objectives: lesson.objectives || drafts.objectives.join('\n'),
    outline: lesson.outline || drafts.outline.join('\n'),
    questions: lesson.questions || drafts.questions.join('\n'),
    application: lesson.application || drafts.application.join('\n'),
  };
}

/** What the teacher has written stays. */
export function withTopic<Lesson extends StandardLesson | SocraticLesson>(
  lesson: Lesson,
  { title, passages }: TopicStarter,
): Lesson {
  return {
    ...lesson,
    title: lesson.title || title,
    scripture: lesson.scripture || passages.join('; '),
  };
}

/** The topic's question goes into the first row, while that asks nothing. */
export function withOpeningQuestion(
  rows: SocraticQuestion[],
  { starterOpening, passages }: TopicStarter,
): SocraticQuestion[] {
  const [first, ...others] = rows;
  if (!first || questionText(first)) return rows;
  const crossRefs = first.crossRefs || passages.join(', ');
  return [{ ...first, custom: starterOpening, crossRefs }, ...others];
}
