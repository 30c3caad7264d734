import { ensurePeriod, inQuotes } from '@core/citations/pieces';
import { updateDraftedText } from '@/store/textMerge';
import {
  EMPTY_STANDARD_LESSON,
  questionText,
  type SocraticLesson,
  type SocraticQuestion,
  type StandardLesson,
} from './lesson';
import { TOPIC_STARTERS, type TopicStarter } from './topicStarters';

type Drafts = Pick<StandardLesson, 'objectives' | 'outline' | 'questions' | 'application'>;

/**
 * Fills the empty fields of a lesson from its title. `before` is the lesson before the title was given:
 * its ready-made lines went with an earlier title, and what was empty under that is so on purpose.
 */
export function fillFromTitle(
  lesson: StandardLesson,
  before: StandardLesson = EMPTY_STANDARD_LESSON,
): StandardLesson {
  const old = draftsFor(before);
  return withDrafts(lesson, (text, draft, field) => {
    if (!before.title.trim()) return text || draft;
    const isLeft = text === updateDraftedText(before[field], old[field], '');
    return isLeft ? before[field] && updateDraftedText(before[field], old[field], draft) : text;
  });
}

/** With another title or passage, also in the ready-made lines that nobody has changed. */
export function withHead(
  lesson: StandardLesson,
  head: Partial<Pick<StandardLesson, 'title' | 'scripture'>>,
): StandardLesson {
  const before = draftsFor(lesson);
  return withDrafts(
    { ...lesson, ...head },
    (text, draft, field) => text && updateDraftedText(text, before[field], draft),
  );
}

function withDrafts(
  lesson: StandardLesson,
  take: (text: string, draft: string, field: keyof Drafts) => string,
): StandardLesson {
  const drafts = Object.entries(draftsFor(lesson)) as [keyof Drafts, string][];
  const taken = drafts.map(([field, draft]) => [field, take(lesson[field], draft, field)]);
  return { ...lesson, ...Object.fromEntries(taken) };
}

export function draftsFor(lesson: StandardLesson): Drafts {
  const typed = lesson.title.trim();
  if (!typed) return { objectives: '', outline: '', questions: '', application: '' };
  // A question, or another whole sentence, is quoted in the sentences around it.
  const title = /[.!?]$/.test(typed) ? inQuotes(typed, '.') : typed;
  const scripture = lesson.scripture.trim();
  const passage = scripture && ` (${scripture})`;
  return {
    objectives: [
      ensurePeriod(`Students will understand what Scripture teaches about ${title}${passage}`),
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
      `What does the passage actually say about ${title}${title.endsWith('?”') ? '' : '?'}`,
      'Which part of this is hardest to accept, and why?',
      `Where have you seen ${title} worked out in practice?`,
    ].join('\n'),
    application: ensurePeriod(`One thing to do this week in response to ${title}`),
  };
}

export function standardFromTopic(lesson: StandardLesson, topic: TopicStarter): StandardLesson {
  const drafts = Object.entries(draftsFor(lesson)) as [keyof Drafts, string][];
  const written = drafts.map(([field, draft]) => (lesson[field] === draft ? '' : lesson[field]));
  const fill = fillerOf([lesson.title, lesson.scripture, ...written]);
  const next = withHead(lesson, headFromTopic(lesson, topic, fill));
  return { ...next, questions: fill(next.questions, topic.starterOpening) };
}

/** The topic's question goes into the first row, while that asks nothing of the teacher's own. */
export function socraticFromTopic<Lesson extends SocraticLesson>(
  lesson: Lesson,
  rows: SocraticQuestion[],
  topic: TopicStarter,
): { socraticLesson: Lesson; openingQuestions: SocraticQuestion[] } {
  const written = rows.flatMap((row) => Object.values(row).map(String));
  const fill = fillerOf([lesson.title, lesson.scripture, ...written]);
  const socraticLesson = { ...lesson, ...headFromTopic(lesson, topic, fill) };
  const [first, ...others] = rows;
  const custom = first && fill(questionText(first), topic.starterOpening);
  if (!first || custom !== topic.starterOpening) return { socraticLesson, openingQuestions: rows };
  const crossRefs = fill(first.crossRefs, topic.passages.join(', '));
  return { socraticLesson, openingQuestions: [{ ...first, custom, crossRefs }, ...others] };
}

type Fill = (text: string | undefined, words: string) => string;

function headFromTopic(
  { title, scripture }: StandardLesson | SocraticLesson,
  topic: TopicStarter,
  fill: Fill,
) {
  return { title: fill(title, topic.title), scripture: fill(scripture, topic.passages.join('; ')) };
}

/**
 * Fills empty fields. The words of another topic give way only together: where the teacher has changed some
 * of them, one lesson would have two topics.
 */
function fillerOf(written: string[]): Fill {
  const isOwn = written.some((text) => text && !isFromTopic(text));
  return (text = '', words) => (!text || (!isOwn && isFromTopic(text)) ? words : text);
}

/** Whether a field holds what a topic has filled it with. */
export function isFromTopic(text: string): boolean {
  return TOPIC_STARTERS.some(({ title, passages, starterOpening }) =>
    [title, starterOpening, passages.join('; '), passages.join(', ')].includes(text),
  );
}
