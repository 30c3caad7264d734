import {
  questionText,
  type SocraticLesson,
  type SocraticQuestion,
  type StandardLesson,
} from './lesson';
import type { TopicStarter } from './topicStarters';

type Drafts = Pick<StandardLesson, 'objectives' | 'outline' | 'questions' | 'application'>;

/** Fills the empty fields of a lesson from its title. */
export function fillFromTitle(lesson: StandardLesson): StandardLesson {
  return withDrafts(lesson, draftsFor(lesson), (text) => !text);
}

/** With another title or passage, also in the fields that nobody has written in. */
export function withHead(
  lesson: StandardLesson,
  head: Partial<Pick<StandardLesson, 'title' | 'scripture'>>,
): StandardLesson {
  const before = draftsFor(lesson);
  const next = { ...lesson, ...head };
  return withDrafts(next, draftsFor(next), (text, field) => text !== '' && text === before[field]);
}

function withDrafts(
  lesson: StandardLesson,
  drafts: Drafts,
  takesDraft: (text: string, field: keyof Drafts) => boolean,
): StandardLesson {
  const fields = Object.keys(drafts) as (keyof Drafts)[];
  const taken = fields.filter((field) => takesDraft(lesson[field], field));
  return { ...lesson, ...Object.fromEntries(taken.map((field) => [field, drafts[field]])) };
}

export function draftsFor(lesson: StandardLesson): Drafts {
  const title = lesson.title.trim();
  if (!title) return { objectives: '', outline: '', questions: '', application: '' };
  const scripture = lesson.scripture.trim();
  const passage = scripture && ` (${scripture})`;
  return {
    objectives: [
      `Students will understand what Scripture teaches about ${title}${passage}.`,
      `Students will be able to explain ${title} in their own words.`,
      `Students will identify where ${title} applies in their own lives.`,
    ].join('\n'),
    outline: [
      `I. Introduction — why ${title} matters`,
      `II. What the text says${passage}`,
      'III. What it meant then',
      'IV. What it means now',
      'V. Conclusion and call to response',
    ].join('\n'),
    questions: [
      `What does the passage actually say about ${title}?`,
      'Which part of this is hardest to accept, and why?',
      `Where have you seen ${title} worked out in practice?`,
    ].join('\n'),
    application: `One thing to do this week in response to ${title}.`,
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
