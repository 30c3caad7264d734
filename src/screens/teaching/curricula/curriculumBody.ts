import { isPlainObject } from '@core/isPlainObject';
import * as v from 'valibot';
import { parseJSON } from '@/utils/parseJSON';

const text = v.optional(v.string(), '');

const book = v.looseObject({
  bookId: v.optional(v.pipe(v.union([v.string(), v.number()]), v.transform(String)), ''),
  title: text,
  author: text,
  quote: text,
  pn: v.optional(v.number()),
});

const lessonTexts = {
  title: text,
  scripture: text,
  application: text,
  books: v.optional(v.array(book), []),
};

const questions = v.optional(
  v.array(
    v.looseObject({
      dropdown: text,
      custom: text,
      answer: text,
      followup: text,
      purpose: v.optional(v.string()),
      crossRefs: v.optional(v.string()),
      teacherNote: v.optional(v.string()),
    }),
  ),
);

const courseLesson = v.looseObject({
  id: v.optional(v.union([v.string(), v.number()])),
  week: v.optional(v.number(), 1),
  title: text,
  scripture: text,
  memoryVerse: text,
  objectives: text,
  content: text,
  questions: text,
  handout: v.optional(v.string()),
  completed: v.optional(v.boolean(), false),
});

/**
 * Kept with unsaved work; no saved class has it. The fields stand in the order of `Origin`, with which it
 * is compared as text.
 */
const origin = v.optional(
  v.object({
    id: v.string(),
    title: v.string(),
    body: v.string(),
    savedAt: text,
    copyId: v.optional(v.string()),
  }),
);

const curriculumBody = v.looseObject({
  type: v.optional(v.nullable(v.string()), null),
  description: text,
  ageGroup: v.optional(v.string(), 'adult'),
  topic: text,
  book: text,
  lessons: v.optional(v.array(courseLesson), []),
  numWeeks: v.optional(v.number(), 13),
  standardLesson: v.optional(
    v.looseObject({
      ...lessonTexts,
      audience: v.fallback(v.picklist(['adults', 'teens', 'children']), 'adults'),
      objectives: text,
      outline: text,
      questions: text,
    }),
  ),
  socraticLesson: v.optional(v.looseObject(lessonTexts)),
  openingQuestions: questions,
  probingQuestions: questions,
  closingQuestions: questions,
  courseOrigin: origin,
  standardOrigin: origin,
  socraticOrigin: origin,
  newIds: v.fallback(v.optional(v.record(v.string(), v.string()), {}), {}),
  importedFrom: v.optional(v.string()),
  importVersion: v.optional(v.number()),
  week: v.optional(v.number()),
  difficultyId: v.optional(v.string()),
});

/** What a saved curriculum holds, as JSON in the body of its item. */
export type CurriculumBody = v.InferOutput<typeof curriculumBody>;

/** With every field filled in; undefined for what no page of the studio could show. */
export function readCurriculumBody(json: string): CurriculumBody | undefined {
  const body = parseJSON(json);
  const result = isPlainObject(body) ? v.safeParse(curriculumBody, body) : undefined;
  return result?.success ? result.output : undefined;
}
