/*
 * Runs the course actions, the lesson drafting and the printing against a real studio, with only
 * the browser's alert, fetch and the error log replaced. Most tests build a studio, change it
 * through the same functions that the screen calls, and then compare its lessons or the printed
 * HTML. Lessons are read anew from the studio after each change, since edits replace the objects
 * instead of changing them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { doneSteps } from '@/kit/offerUndo';
import { curriculumPrintHtml, pdfFileName } from '../printing/curriculumPrintHtml';
import { createStudio, markSaved, startClassType, unsavedWork } from '../studio/studioState';
import {
  addLesson,
  deleteLesson,
  draftHandout,
  editLesson,
  generateCourseWeeks,
} from './courseActions';
import { emptyCourseLesson } from './courseLesson';
import { generateLessonContent } from './generateLessonContent';

/**
 * Collects what would have been alerted. It is emptied in place before each test, because the stub
 * pushes into this same array.
 */
const messages: string[] = [];
beforeEach(() => {
  messages.length = 0;
  vi.stubGlobal('alert', (text: string) => messages.push(text));
});
// Also takes away the fetch that a test has stubbed, so the next one does not get its answers.
afterEach(() => void vi.unstubAllGlobals());

/**
 * Adding puts the lesson at the end, so the last one is the one to name. The empty id only
 * satisfies the type, as there is a lesson by then.
 */
function studioWithLessons(...titles: string[]) {
  const studio = createStudio();
  for (const title of titles) {
    addLesson(studio);
    editLesson(studio, studio.get().lessons.at(-1)?.id ?? '', { title });
  }
  return studio;
}

// The lesson "Mine" counts as written, so the second call takes the path that begins another
// course. Without a subject the first call must alert and leave that lesson alone.
test('a course is outlined week by week, once it has a subject', async () => {
  const studio = studioWithLessons('Mine');
  await generateCourseWeeks(studio);
  expect(messages).toEqual(['Please select a topic or Bible book first.']);
  expect(studio.get().lessons).toHaveLength(1);
  studio.set({ topic: 'Prayer', numWeeks: 4 });
  await generateCourseWeeks(studio);
  expect(
    studio
      .get()
      .lessons.map(({ title }) => title)
      .join(),
  ).toBe('Prayer - Week 1,Prayer - Week 2,Prayer - Week 3,Prayer - Week 4');
});

// While lessons are unsaved, choosing the card again returns to them, and the 4 weeks set in
// between have no effect yet. Once the work is marked as saved the same call begins anew, with 4
// lessons and an empty name.
test('the card of the courses brings back unsaved lessons, and else begins a course', () => {
  const studio = createStudio();
  startClassType(studio, 'weeklyCourse');
  expect(studio.get().lessons).toHaveLength(13);
  studio.set({ curriculumName: 'Acts', mode: 'selector', numWeeks: 4 });
  const { lessons } = studio.get();
  startClassType(studio, 'weeklyCourse');
  expect(studio.get()).toMatchObject({ curriculumName: 'Acts', mode: 'builder', lessons });
  markSaved(studio, unsavedWork(studio));
  startClassType(studio, 'weeklyCourse');
  expect(studio.get().lessons).toHaveLength(4);
  expect(studio.get().curriculumName).toBe('');
});

// The middle lesson is taken, so that putting it back at either end would fail.
test('a deleted lesson comes back to its place', () => {
  const studio = studioWithLessons('One', 'Two', 'Three');
  const { lessons } = studio.get();
  const bringBack = deleteLesson(studio, lessons[1]?.id ?? '');
  expect(studio.get().lessons).toEqual([lessons[0], lessons[2]]);
  bringBack();
  expect(studio.get().lessons).toEqual(lessons);
});

// The answers are held back, which lets the test delete lessons between the question and the
// answer.
test('a drafted lesson lands in the lesson that was asked for, or nowhere', async () => {
  const answers: ((answer: object) => void)[] = [];
  const ask = vi.fn(() => new Promise((resolve) => answers.push(resolve)));
  vi.stubGlobal('fetch', ask);
  const studio = studioWithLessons('One', 'Two', 'Three');
  const [one, two, three] = studio.get().lessons;
  if (!one || !two || !three) throw new Error('no lessons');
  // Not awaited, so both run at once; the count has to be 2 as soon as the calls return.
  const requests = [two, three].map((lesson) => generateLessonContent(studio, lesson));
  expect(studio.get().runningRequests).toBe(2);
  // Both resolvers must be in the list before it is looped over, or a request would stay
  // unanswered and Promise.all would never settle.
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2));
  deleteLesson(studio, one.id);
  deleteLesson(studio, three.id);
  for (const answer of answers) {
    answer(Response.json({ success: true, content: 'Text', scriptures: ['Acts 2', 'Acts 3'] }));
  }
  await Promise.all(requests);
  expect(studio.get().runningRequests).toBe(0);
  // Deleting the first lesson moves "Two" from index 1 to 0, so this holds only if the answer
  // finds its lesson by id and not by place. The answer for "Three" has nowhere to go and must not
  // bring it back.
  expect(studio.get().lessons).toEqual([
    { ...two, content: 'Text', questions: 'Based on: Acts 2, Acts 3' },
  ]);
  // The mock is declared without parameters, so its recorded arguments need a cast before they can
  // be read.
  const [, request] = ask.mock.calls[0] as unknown as [string, { body: string }];
  expect(JSON.parse(request.body).input).toBe(
    'Create a Bible class lesson on "Two" based on relevant scriptures',
  );
});

test('what a teacher has written comes back after a drafted lesson took its place', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, content: 'Drafted' }));
  const studio = studioWithLessons('One');
  const content = () => studio.get().lessons[0]?.content;
  const draft = () =>
    generateLessonContent(studio, studio.get().lessons[0] ?? emptyCourseLesson(1));
  editLesson(studio, studio.get().lessons[0]?.id ?? '', { content: 'An evening of work' });
  await draft();
  expect(content()).toBe('Drafted');
  // The latest step is the one offered by the draft just made; awaiting it covers steps that
  // finish later.
  await doneSteps.get().steps.at(-1)?.bringBack();
  expect(content()).toBe('An evening of work');
});

// The content is missing, is not a string, or comes with a failure.
test.each([{ success: true }, { success: true, content: 5 }, { success: false, content: 'Text' }])(
  'the answer %o changes nothing',
  async (answer) => {
    vi.stubGlobal('fetch', async () => Response.json(answer));
    const studio = studioWithLessons('One');
    const { lessons } = studio.get();
    await generateLessonContent(studio, lessons[0] ?? emptyCourseLesson(1));
    // Compares identity: even an equal copy of the lessons would fail here.
    expect(studio.get().lessons).toBe(lessons);
    expect(messages).toEqual([]);
  },
);

// A rejected fetch and a 503 answer must end in the same message, with the count of running
// requests back at 0.
test.each([
  ['cannot be reached', () => Promise.reject(new Error('offline'))],
  ['has no language model', async () => Response.json({}, { status: 503 })],
])('a service that %s is reported', async (_, fetch) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.stubGlobal('fetch', fetch);
  const studio = studioWithLessons('One');
  await generateLessonContent(studio, studio.get().lessons[0] ?? emptyCourseLesson(1));
  expect(messages).toEqual(['Could not connect to AI. Make sure the API is running.']);
  expect(studio.get().runningRequests).toBe(0);
});

// Each section begins with its own line break and the parts are joined by another, which gives one
// blank line between them. Empty fields leave no heading, so an empty lesson drafts to the notes
// alone.
test('a handout is drafted from what the lesson holds', () => {
  const lesson = { ...emptyCourseLesson(1), title: 'Grace', content: 'A gift' };
  expect(draftHandout(lesson)).toBe('Grace\n\nLesson\nA gift\n\nNotes\n\n\n\n');
  expect(draftHandout(emptyCourseLesson(1))).toBe('\nNotes\n\n\n\n');
});

test('a drafted handout prints its title, scripture and verse once, and what was changed', () => {
  const lesson = {
    ...emptyCourseLesson(1),
    title: 'Grace',
    scripture: 'Ephesians 2',
    memoryVerse: 'By grace are ye saved',
    content: 'A gift',
  };
  const studio = createStudio();
  const print = (handout: string) => {
    studio.set({ ageGroup: 'teen', lessons: [{ ...lesson, handout }] });
    // Cuts off everything up to the body, so that words in the head of the page are not counted.
    // The s flag lets the dot run across line breaks.
    return curriculumPrintHtml('handout', studio.get()).replace(/^.*<body>/s, '');
  };
  const draft = draftHandout(lesson);
  // Splitting at a word gives two pieces exactly when it occurs once.
  for (const word of ['Grace', 'Ephesians 2', 'By grace', 'Memory Verse', 'A gift'])
    expect(print(draft).split(word)).toHaveLength(2);
  expect(print(draft).match(/class="lines"/g)).toHaveLength(8);
  // The line no longer equals the one made from the lesson, so it is the teacher's and has to be
  // printed.
  expect(print(draft.replace('Ephesians 2', 'Ephesians 2:8'))).toContain(
    'Scripture: Ephesians 2:8',
  );
  const own = print(draft.replace('Grace', 'For the youngest'));
  for (const word of ['For the youngest', 'Ephesians 2', 'By grace', 'Memory Verse', 'A gift'])
    expect(own.split(word)).toHaveLength(2);
});

test('a drafted handout follows its lesson, and what the teacher has written in it stays', () => {
  const studio = studioWithLessons('Grace');
  const lesson = () => studio.get().lessons[0] ?? emptyCourseLesson(1);
  const edit = (changes: object) => editLesson(studio, lesson().id, changes);
  edit({ scripture: 'Ephesians 2', content: 'A gift' });
  // From here on the handout equals the draft of its lesson, which is the state in which all its
  // lines follow.
  edit({ handout: draftHandout(lesson()) });
  edit({ title: 'Saved by grace', content: 'A free gift' });
  expect(lesson().handout).toBe(draftHandout(lesson()));

  edit({ handout: `${lesson().handout}Bring a friend` });
  // Writes as a teacher types, one character per edit, so "Titus 3:5" takes 9 edits. Each merge
  // starts from the result of the one before, and a half-typed line left behind by any of them
  // would show up in the end.
  const write = (field: string, text: string) => {
    for (let end = 1; end <= text.length; end += 1) edit({ [field]: text.slice(0, end) });
  };
  write('memoryVerse', 'Titus 3:5');
  write('questions', 'Why?\nFor whom?');
  write('title', 'Mercy');
  edit({ content: 'Another lesson' });
  const draft = draftHandout(lesson());
  expect(lesson().handout).toBe(`${draft}Bring a friend`);

  // Rewords one question and removes the lesson section, heading included. Afterwards the new
  // third question must arrive, the reworded one must stay, and the changed content must not bring
  // the section back.
  edit({ handout: draft.replace('Why?', 'Why, do you think?').replace(/\nLesson\n.*\n/, '') });
  write('questions', 'Why?\nFor whom?\nSince when?');
  write('content', 'A gift\nof God');
  expect(lesson().handout).toBe(
    'Mercy\nScripture: Ephesians 2\n\nMemory Verse\nTitus 3:5\n\nQuestions to Discuss\nWhy, do you think?\nFor whom?\nSince when?\n\nNotes\n\n\n\n',
  );
  // Shares no line with the draft, so there is nothing in it to update.
  edit({ handout: 'My own words' });
  edit({ title: 'Peace', questions: 'With whom?' });
  expect(lesson().handout).toBe('My own words');
});

test('ready-made objectives go with the passage and its handout, and a teacher’s own stay', async () => {
  const studio = createStudio();
  studio.set({ book: 'Ruth', numWeeks: 4 });
  await generateCourseWeeks(studio);
  const lesson = () => studio.get().lessons[0] ?? emptyCourseLesson(1);
  const edit = (changes: object) => editLesson(studio, lesson().id, changes);
  const about = () =>
    lesson().objectives.replace('Students will understand key concepts from ', '');
  edit({ handout: draftHandout(lesson()) });
  // A cited passage names the subject, but the book of the course wins if it is among those cited:
  // "Deut 25:5-10; Ruth 4" gives Ruth although Deuteronomy comes first. A book name alone works
  // too, and with no scripture the book of the course is used.
  for (const [scripture, subject] of [
    ['Esther 4:1-17', 'Esther'],
    ['Deut 25:5-10; Ruth 4', 'Ruth'],
    ['Jonah', 'Jonah'],
    ['', 'Ruth'],
  ] as const) {
    edit({ scripture });
    expect(about()).toBe(subject);
    expect(lesson().handout).toBe(draftHandout(lesson()));
  }
  // Setting the book does not touch the lessons; the objectives follow at the next edit of a title
  // or scripture.
  studio.set({ book: 'Esther' });
  edit({ title: 'For such a time as this' });
  expect(about()).toBe('Esther');
  // A topic goes before any cited book, so "Luke 11" still gives Prayer.
  studio.set({ book: '', topic: 'Prayer' });
  edit({ scripture: 'Luke 11' });
  expect(about()).toBe('Prayer');
  // No longer one of the ready-made sentences, so the change of scripture that follows leaves it
  // alone.
  edit({ objectives: 'To pray as Esther fasted' });
  edit({ scripture: 'Esther 4' });
  expect(lesson().objectives).toBe('To pray as Esther fasted');
});

test('the printed course shows what was typed, and handouts to the young only', () => {
  const studio = studioWithLessons('<b>One</b>', 'Two');
  editLesson(studio, studio.get().lessons[1]?.id ?? '', { handout: 'Draw an ark' });
  // No age group was chosen, so the studio's own default applies, which is Adults.
  const full = curriculumPrintHtml('full', studio.get());
  expect(full).toContain(
    '<h1>Bible Curriculum</h1><div class="meta">Adults (35-60) · 2 lessons</div>',
  );
  expect(full).toContain('Lesson 1: &lt;b&gt;One&lt;/b&gt;');
  expect(full.match(/class="lesson( first)?"/g)).toEqual([
    'class="lesson first"',
    'class="lesson"',
  ]);
  expect(curriculumPrintHtml('teacher', studio.get())).not.toContain('Draw an ark');
  studio.set({ ageGroup: 'teen' });
  expect(curriculumPrintHtml('teacher', studio.get())).toContain('Draw an ark');
  // The last argument is the index of the lesson, from 0. The first lesson has no handout and gets
  // eight lines; the second has its own text and gets none.
  expect(curriculumPrintHtml('handout', studio.get(), 0).match(/class="lines"/g)).toHaveLength(8);
  expect(curriculumPrintHtml('handout', studio.get(), 1)).not.toContain('class="lines"');
});

// A generated outline counts as unwritten although it has a title and objectives. Content in the
// second lesson is enough to set it apart from its neighbours.
test('lessons that nobody has written yet are printed without a page of their own', async () => {
  const studio = createStudio();
  studio.set({ book: 'Luke', numWeeks: 3, ageGroup: 'teen' });
  await generateCourseWeeks(studio);
  editLesson(studio, studio.get().lessons[1]?.id ?? '', { content: 'A father ran.' });
  for (const type of ['full', 'teacher'] as const)
    expect(curriculumPrintHtml(type, studio.get()).match(/<h2[^<]*/g)).toEqual([
      '<h2 class="unwritten">Lesson 1: Luke - Week 1',
      '<h2>Lesson 2: Luke - Week 2',
      '<h2 class="unwritten">Lesson 3: Luke - Week 3',
    ]);
});

// Colons and slashes become hyphens, and a blank name falls back to a fixed one that depends on
// the type. The index counts from 0 but the file name from 1, so 2 gives Lesson_3.
test('a PDF has a name that every system takes', () => {
  expect(pdfFileName('full', 'Fall: Acts/Romans')).toBe('Fall- Acts-Romans.pdf');
  expect(pdfFileName('teacher', '')).toBe('Bible Curriculum_TeacherGuide.pdf');
  expect(pdfFileName('all-handouts', ' ')).toBe('curriculum_AllHandouts.pdf');
  expect(pdfFileName('handout', 'Fall', 2)).toBe('Lesson_3_Handout.pdf');
});
