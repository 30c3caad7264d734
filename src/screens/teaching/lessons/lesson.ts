export const AUDIENCES = {
  adults: 'Adult Class',
  teens: 'Teen Class',
  children: "Children's Class",
};

export type Audience = keyof typeof AUDIENCES;

/** A library book that supports a lesson. */
export interface LessonBook {
  /** A number of the catalogue in digits; anything else names no book that can be opened. */
  bookId: string;
  title: string;
  author: string;
  quote: string;
  pn?: number;
}

export interface StandardLesson {
  title: string;
  scripture: string;
  audience: Audience;
  objectives: string;
  outline: string;
  questions: string;
  application: string;
  books: LessonBook[];
}

export interface SocraticLesson {
  title: string;
  scripture: string;
  application: string;
  books: LessonBook[];
}

export interface SocraticQuestion {
  /** Older lessons keep a question here that was picked from a list. */
  dropdown: string;
  custom: string;
  answer: string;
  followup: string;
  purpose?: string;
  crossRefs?: string;
  teacherNote?: string;
}

export interface SocraticQuestions {
  openingQuestions: SocraticQuestion[];
  probingQuestions: SocraticQuestion[];
  closingQuestions: SocraticQuestion[];
}

export const EMPTY_STANDARD_LESSON: StandardLesson = {
  title: '',
  scripture: '',
  audience: 'adults',
  objectives: '',
  outline: '',
  questions: '',
  application: '',
  books: [],
};

export const EMPTY_SOCRATIC_LESSON: SocraticLesson = {
  title: '',
  scripture: '',
  application: '',
  books: [],
};

export const EMPTY_QUESTION: SocraticQuestion = {
  dropdown: '',
  custom: '',
  answer: '',
  followup: '',
};

export function questionText({ custom, dropdown }: SocraticQuestion): string {
  return (custom || dropdown).trim();
}
