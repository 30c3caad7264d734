/*
 * Builds whole HTML documents for printing a course, and the names of the PDF files they become.
 * The print type selects a layout, whose body is joined from strings made by small helpers and
 * then wrapped with its styles. A helper gives an empty string for a blank field, so a heading
 * vanishes together with its text. Typed text is escaped where it enters the markup, so what the
 * helpers return is already HTML and must not be escaped again. No state is kept between calls.
 */
import { COLORS } from '@contract/colors';
import { escapeHtml } from '@core/text/escapeHtml';
import { fileNameOf } from '@core/text/fileName';
import { plural } from '@core/text/plural';
import { PAGE_NUMBERS } from '@/kit/printing/pageNumbers';
import { handoutWithout, isWritten } from '../courses/courseActions';
import type { CourseLesson } from '../courses/courseLesson';
import { AGE_GROUPS, hasHandouts } from '../courses/courseOptions';
import { findClassType } from '../studio/classTypes';
import type { StudioState } from '../studio/studioState';

/**
 * A new type needs a case in `curriculumPrintHtml` and a name in `pdfFileName`, whose record
 * demands an entry for each type.
 */
export type PrintType = 'full' | 'teacher' | 'lesson' | 'handout' | 'all-handouts';

/**
 * The part of the studio's state that printing reads, so a caller can pass the whole state as it
 * is.
 */
type Course = Pick<
  StudioState,
  'classType' | 'curriculumName' | 'description' | 'ageGroup' | 'topic' | 'book' | 'lessons'
>;

const GUIDE = 'Teacher’s Guide';
const NOTES = `<h3>Notes</h3>${'<div class="lines"></div>'.repeat(8)}`;

/**
 * Each lesson starts a new page, apart from the first and those marked unwritten or with nothing
 * after their heading. The `:has` rule finds these by the `unwritten` class from `lessonPart`, or
 * by an `h2` that is the last child. `pre-wrap` keeps typed line breaks without any `<br>`.
 */
const STYLES = `
  body { max-width: 7.5in; margin: 0.5in auto; color: #222;
    font: 11.5pt/1.5 Georgia, 'Times New Roman', serif }
  h1 { padding-bottom: 6px; border-bottom: 2px solid ${COLORS.deepPlum}; color: ${COLORS.deepPlum};
    font-size: 22pt }
  h2 { color: ${COLORS.deepPlum}; font-size: 15pt }
  h3 { color: ${COLORS.deepPlum}; font-size: 11pt; text-transform: uppercase;
    letter-spacing: 0.05em; break-after: avoid }
  .meta { color: #666; font-size: 10pt }
  .ref { color: #555; font-style: italic }
  .mv { margin-bottom: 12px; padding: 8px 12px; border-left: 3px solid #8e6abf; background: #f6f1fb }
  .txt { white-space: pre-wrap; overflow-wrap: anywhere }
  .lesson { break-before: page }
  .lesson.first, .lesson:has(> .unwritten, > h2:last-child) { break-before: auto }
  .lines { height: 24px; border-bottom: 1px solid #999 }
  @media print { body { margin: 0 } }`;

/** The whole document; `position` is the place of the lesson, from 0, where one is printed. */
export function curriculumPrintHtml(type: PrintType, course: Course, position = 0): string {
  const name = course.curriculumName || 'Bible Curriculum';
  const { lessons } = course;
  // Undefined when the course has no lesson at this place. The heading, body and handout helpers
  // accept that and print what remains, such as "Lesson 1" alone.
  const lesson = lessons[position];
  const heading = lessonHeading(lesson, position);
  switch (type) {
    case 'full':
      return page(name, header(course) + sections(lessons, lessonPart));
    case 'teacher': {
      const withHandouts = hasHandouts(course.ageGroup);
      // The handout goes inside the same section as its lesson, so it follows without a page break
      // of its own. A blank one adds nothing.
      const part = (each: CourseLesson, at: number) =>
        lessonPart(each, at) + (withHandouts ? titled('Student Handout', each.handout) : '');
      return page(`${name} — ${GUIDE}`, header(course, GUIDE) + sections(lessons, part));
    }
    case 'lesson': {
      const title = `<h1>${escapeHtml(heading)}</h1><div class="meta">${escapeHtml(name)}</div>`;
      return page(heading, title + lessonBody(lesson));
    }
    case 'handout':
      // Passing `STYLES` replaces the default of `page`, which leaves `PAGE_NUMBERS` out of
      // handouts.
      return page(`${heading} — Handout`, handout(lesson, position), STYLES);
    case 'all-handouts':
      return page(`${name} — Student Handouts`, sections(lessons, handout), STYLES);
  }
}

/**
 * Takes the title as plain text and escapes it here, but expects `body` to be finished HTML.
 */
function page(title: string, body: string, styles = STYLES + PAGE_NUMBERS): string {
  return `<!DOCTYPE html><html><head><meta charset="utf-8"><title>${escapeHtml(title)}</title>
<style>${styles}</style></head><body>${body}</body></html>`;
}

function header(course: Course, subtitle?: string): string {
  const { curriculumName, classType, ageGroup, book, topic, lessons, description } = course;
  const title = [curriculumName || 'Bible Curriculum', subtitle].filter(Boolean).join(' — ');
  const group = AGE_GROUPS.find(({ id }) => id === ageGroup);
  // Entries may be undefined, empty or false, and the filter below drops them before joining, so
  // no stray separators appear. A book takes precedence over a topic.
  const facts = [
    findClassType(classType)?.name,
    group && `${group.name} (${group.ages})`,
    book || topic,
    lessons.length > 0 && plural(lessons.length, 'lesson'),
  ];
  const meta = escapeHtml(facts.filter(Boolean).join(' · '));
  return `<h1>${escapeHtml(title)}</h1>${meta && `<div class="meta">${meta}</div>`}${text(description)}`;
}

function sections(
  lessons: CourseLesson[],
  part: (lesson: CourseLesson, position: number) => string,
): string {
  return lessons
    .map((lesson, at) => {
      // The first lesson may share a page with the course header above it.
      const className = at === 0 ? 'lesson first' : 'lesson';
      return `<section class="${className}">${part(lesson, at)}</section>`;
    })
    .join('');
}

function lessonHeading(lesson: CourseLesson | undefined, position: number): string {
  // A title of blanks counts as none. Position 2 with the title "Grace" gives "Lesson 3: Grace",
  // and without one "Lesson 3".
  const title = lesson?.title.trim() ? `: ${lesson.title}` : '';
  return `Lesson ${position + 1}${title}`;
}

function lessonPart(lesson: CourseLesson, position: number): string {
  // It needs no page of its own.
  const className = isWritten(lesson) ? '' : ' class="unwritten"';
  return `<h2${className}>${escapeHtml(lessonHeading(lesson, position))}</h2>${lessonBody(lesson)}`;
}

/**
 * With every field blank this is an empty string, which leaves the heading of `lessonPart` as the
 * last child and so spares the page break.
 */
function lessonBody(lesson?: CourseLesson): string {
  return [
    reference('Scripture', lesson?.scripture),
    memoryVerse(lesson),
    titled('What We Are Learning', lesson?.objectives),
    titled('Lesson', lesson?.content),
    titled('Questions to Discuss', lesson?.questions),
  ].join('');
}

/**
 * Scripture and memory verse are printed from the lesson's own fields and the title from the
 * heading, which is why those three names go to `handoutWithout`.
 */
function handout(lesson: CourseLesson | undefined, position: number): string {
  const written = lesson
    ? handoutWithout(['title', 'scripture', 'memoryVerse'], lesson).trimEnd()
    : '';
  // A draft ends with this word, above room to write.
  const beforeNotes = written.replace(/(^|\n)Notes$/, '');
  // Ruled lines follow when nothing was written or when the closing word was cut off. A handout
  // with text and no such ending gets none.
  return [
    `<h2>${escapeHtml(lessonHeading(lesson, position))}</h2>`,
    `<div class="name">Name: ${'_'.repeat(28)}</div>`,
    reference('Read', lesson?.scripture),
    memoryVerse(lesson),
    text(beforeNotes),
    written && written === beforeNotes ? '' : NOTES,
  ].join('');
}

function reference(label: string, scripture = ''): string {
  return scripture.trim() && `<div class="ref">${label}: ${escapeHtml(scripture)}</div>`;
}

function memoryVerse(lesson?: CourseLesson): string {
  const verse = text(lesson?.memoryVerse);
  return verse && `<h3>Memory Verse</h3><div class="mv">${verse}</div>`;
}

/**
 * `title` enters the markup unescaped, so pass fixed labels here and never typed text.
 */
function titled(title: string, value?: string): string {
  const shown = text(value);
  return shown && `<h3>${title}</h3>${shown}`;
}

/** As it was typed, with its line breaks. */
function text(value = ''): string {
  return value.trim() && `<div class="txt">${escapeHtml(value.trim())}</div>`;
}

/**
 * A single lesson is named by its number and not by the course: position 2 gives "Lesson_3.pdf",
 * or "Lesson_3_Handout.pdf" for its handout.
 */
export function pdfFileName(type: PrintType, name: string, position = 0): string {
  const base = fileNameOf(name || 'Bible Curriculum', 'curriculum');
  const names: Record<PrintType, string> = {
    full: base,
    teacher: `${base}_TeacherGuide`,
    'all-handouts': `${base}_AllHandouts`,
    lesson: `Lesson_${position + 1}`,
    handout: `Lesson_${position + 1}_Handout`,
  };
  return `${names[type]}.pdf`;
}
