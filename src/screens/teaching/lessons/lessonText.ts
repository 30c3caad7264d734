/*
 * Turns a lesson of either kind into plain text. lessonSections lays the parts out in a fixed
 * order, with those peculiar to the kind between the scripture and the books, and drops the blank
 * ones. lessonText then joins what is left under a title, or gives back a single part. The lesson
 * itself is only read.
 */
import {
  AUDIENCES,
  type LessonBook,
  questionText,
  type SocraticLesson,
  type SocraticQuestion,
  type SocraticQuestions,
  type StandardLesson,
} from './lesson';

/**
 * A socratic lesson carries its questions beside it: socraticParts reads them from there, and not
 * from the lesson.
 */
export type Lesson =
  | { kind: 'standard'; lesson: StandardLesson }
  | { kind: 'socratic'; lesson: SocraticLesson; questions: SocraticQuestions };

export interface LessonSection {
  key: string;
  label: string;
  text: string;
}

/** The parts of a lesson that hold any text, as they are copied, printed and exported. */
export function lessonSections(source: Lesson): LessonSection[] {
  // Both kinds of lesson have these three, so they can be read before the kind is known.
  const { scripture, books, application } = source.lesson;
  const parts: [key: string, label: string, text: string][] = [
    ['scripture', 'Scripture', scripture],
    ...(source.kind === 'standard'
      ? standardParts(source.lesson)
      : socraticParts(source.questions)),
    ['books', 'Library Books', bookLines(books)],
    ['application', 'Application', application],
  ];
  // Trimmed before the filter, so that a part of nothing but spaces or line breaks is dropped too,
  // and leaves no bare heading.
  return parts
    .map(([key, label, text]) => ({ key, label, text: text.trim() }))
    .filter(({ text }) => text);
}

function standardParts(lesson: StandardLesson): [string, string, string][] {
  return [
    ['audience', 'Audience', AUDIENCES[lesson.audience]],
    ['objectives', 'Learning Objectives', lesson.objectives],
    ['outline', 'Lesson Outline', lesson.outline],
    ['questions', 'Discussion Questions', lesson.questions],
  ];
}

function socraticParts(questions: SocraticQuestions): [string, string, string][] {
  return [
    ['opening', 'Opening Questions', questionLines(questions.openingQuestions)],
    ['probing', 'Probing Questions', questionLines(questions.probingQuestions)],
    ['closing', 'Closing Questions', questionLines(questions.closingQuestions)],
  ];
}

/** The whole lesson, or the section of this key. */
export function lessonText(source: Lesson, key?: string): string {
  const sections = lessonSections(source);
  // A section that was dropped as blank, or belongs to the other kind, gives an empty text:
  // 'probing' of a standard lesson is ''. An empty key counts as none, and gets the whole lesson.
  if (key) return sections.find((section) => section.key === key)?.text ?? '';
  const title = source.lesson.title.trim() || 'Bible class lesson';
  const parts = sections.map(({ label, text }) => `${label.toUpperCase()}\n${text}`);
  return `${[title, ...parts].join('\n\n')}\n`;
}

/** A row without a question is left out, but keeps its number. */
export function questionLines(rows: SocraticQuestion[]): string {
  return rows
    .flatMap((row, at) => {
      // The number comes from the place in all rows: if the second of three has no question, the
      // others are still 1 and 3.
      const question = questionText(row);
      if (!question) return [];
      const details = [
        ['Purpose', row.purpose],
        ['Expected answer', row.answer],
        ['Follow-up', row.followup],
        ['References', row.crossRefs],
        ['Teacher note', row.teacherNote],
      ];
      return [
        `${at + 1}. ${question}`,
        ...details.filter(([, text]) => text).map(([label, text]) => `   ${label}: ${text}`),
      ];
    })
    .join('\n');
}

/** The teacher typed where to open the book: nobody has looked whether its author wrote these words. */
export function bookLines(books: LessonBook[]): string {
  return books
    .map(({ title, author, quote }) => {
      // An empty author or quote takes its comma or brackets with it, so a book with neither is
      // just "- Title".
      return `- ${title}${author && `, ${author}`}${quote && ` (open at: ${quote})`}`;
    })
    .join('\n');
}
