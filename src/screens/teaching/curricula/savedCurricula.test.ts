/*
 * Takes classes through the whole studio: typed on a page, kept as unsaved work, saved to My
 * Study, opened again, and joined with what another tab or device has written. A studio from
 * createStudio plays one tab or one device, and since all of them use one store, two studios in a
 * test meet only there. The clock is faked and moved by hand, because dated titles and the order
 * of the lists depend on it. A stubbed confirm answers whether a retitled class is another one.
 */
import { on } from '@contract/events';
import { beforeEach, expect, test, vi } from 'vitest';
import { doneSteps } from '@/kit/offerUndo';
import { importBackup } from '@/screens/study/myStudy/documents/backup';
import {
  bringBack,
  earlierVersions,
  textOfVersion,
  versionsToShow,
  worksWithoutDocument,
} from '@/shared/documents/versions';
import { joinedEntries, writeRecords } from '@/store/conflicts';
import { kvStore } from '@/store/kvStore';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  putMyStudyItem,
  removeMyStudyItem,
} from '@/store/study/myStudy';
import { listSetAside } from '@/store/sync/bringBack';
import {
  addLesson,
  deleteLesson,
  editLesson,
  generateCourseWeeks,
  toggleLesson,
} from '../courses/courseActions';
import { emptyCourseLesson } from '../courses/courseLesson';
import {
  fillFromTitle,
  socraticFromTopic,
  standardFromTopic,
  withHead,
} from '../lessons/fillLesson';
import {
  EMPTY_QUESTION,
  EMPTY_SOCRATIC_LESSON,
  EMPTY_STANDARD_LESSON,
  type LessonBook,
} from '../lessons/lesson';
import { removeBook } from '../lessons/removeBook';
import { TOPIC_STARTERS } from '../lessons/topicStarters';
import { WEEKLY_COURSE } from '../studio/classTypes';
import {
  backToSelector,
  clearPage,
  createStudio,
  hasUnsaved,
  idOf,
  type Studio,
  type StudioMode,
  type StudioWork,
  startClassType,
  unsavedWork,
} from '../studio/studioState';
import { workOfClass } from '../studio/writtenClass';
import { carryOverClassCreator } from './carryOver';
import { localDate } from './curriculumLabels';
import { followSaved } from './followSaved';
import { bringWorkBack, followWork, saveWork } from './keptWork';
import { offerUndoOnPage } from './offerUndoOnPage';
import { loadCurriculum, returnToPlace, studioPlace } from './openCurriculum';
import { exportCurriculumJson, saveCurriculum, quickSave as savePage } from './saveCurriculum';
import { listCurricula } from './savedCurricula';
import { forgetUnsaved, listUnsaved, showUnsaved } from './unsavedClasses';

/**
 * Puts the given work on the page and then saves that page. With the default {} it saves what
 * already stands there. The promise has to be awaited, since both the question about a new name
 * and the message come before it resolves.
 */
const quickSave = (
  studio: Studio,
  type: 'standardBibleClass' | 'socraticBibleClass',
  work: Partial<StudioWork> = {},
) => {
  studio.set(work);
  return savePage(studio, type);
};

/**
 * Without a Z or an offset this is read as local time, so the day is 1 October in whatever time
 * zone the tests run. `today` is that day as it appears in the dated titles below.
 */
const NOW = '2026-10-01T12:00:00';
const today = localDate(NOW);
const messages: string[] = [];
beforeEach(() => {
  // Only Date is faked. Timers stay real, so awaited saves and dynamic imports go on by
  // themselves. Setting `now` here also takes back a clock that the test before has moved by days.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(NOW) });
  messages.length = 0;
  vi.stubGlobal('alert', (text: string) => messages.push(text));
  // False means that the new title belongs to the same class. Tests that want the old class kept
  // beside the new one stub true instead.
  vi.stubGlobal('confirm', () => false);
  // The store outlives a single test. A document left over would change the titles that the next
  // test gets, and unsaved text left over would be put on a page by bringWorkBack.
  for (const { id } of listCurricula()) removeMyStudyItem(id);
  for (const { id } of listUnsaved()) forgetUnsaved(id);
});

const standardLesson = { ...EMPTY_STANDARD_LESSON, title: 'Baptism', outline: 'I. Acts 2' };
/**
 * Each call makes a studio of its own, so a second call saves like somebody who has never opened
 * the first document.
 */
const saveStandard = () => quickSave(createStudio(), 'standardBibleClass', { standardLesson });

test('a lesson is saved under its title, and opens complete', async () => {
  // This save has no title and ends at the check in quickSave, with an alert and no document. The
  // next two come from separate studios with the same title and text and must end in one document,
  // which is why `others` is empty after three messages.
  await quickSave(createStudio(), 'standardBibleClass', {});
  await saveStandard();
  await saveStandard();
  expect(messages).toEqual([
    'Please enter a title before saving.',
    'Saved successfully!',
    'Saved successfully!',
  ]);
  const [item, ...others] = listCurricula();
  if (!item) throw new Error('not saved');
  expect(others).toEqual([]);
  const studio = createStudio();
  await loadCurriculum(studio, item);
  expect(studio.get()).toMatchObject({ mode: 'standardBibleClass', standardLesson });
});

test('a text that was written in My Study is no class, and a class stays one under another category', async () => {
  await saveStandard();
  const [saved] = listCurricula();
  if (!saved) throw new Error('not saved');
  // The class is moved to 'notes' and a plain text is put under 'curriculum', so a list that went
  // by the category alone would give exactly the wrong one.
  putMyStudyItem({ ...saved, category: 'notes' });
  const item = { id: 'titus', title: 'Titus', body: '<p>Chapter 1</p>', tags: [] };
  putMyStudyItem({ ...item, category: 'curriculum', createdAt: NOW, updatedAt: NOW });
  expect(listCurricula().map(({ id }) => id)).toEqual([saved.id]);
  // listCurricula does not list this document, so the clean-up in beforeEach would not find it.
  removeMyStudyItem('titus');
});

test('what was written in a class is also known where it was saved without some fields', () => {
  // The body has no scripture, outline or books. workOfClass must do without them and still find
  // the teacher's own aim.
  const body = JSON.stringify({ standardLesson: { title: 'Grace', objectives: 'My own aim' } });
  expect(workOfClass({ title: 'Grace', body }).text).toContain('My own aim');
});

test('a book that is removed from a lesson can come back, with its quotation', async () => {
  const studio = createStudio();
  const [grace, prayer] = ['Grace', 'Prayer'].map((title) => {
    return { bookId: '1', title, author: '', quote: `On ${title}` };
  }) as [LessonBook, LessonBook];
  studio.set({ socraticLesson: { ...EMPTY_SOCRATIC_LESSON, books: [grace, prayer] } });
  // The first of two books is removed, so the check after the undo covers its place as well:
  // putting it at the end would give Prayer, Grace.
  removeBook(studio, 'socraticLesson', grace);
  expect(studio.get().socraticLesson.books).toEqual([prayer]);
  // doneSteps is shared by all tests and may still have older steps. The last one is the one just
  // offered.
  await doneSteps.get().steps.at(-1)?.bringBack();
  expect(studio.get().socraticLesson.books).toEqual([grace, prayer]);
});

test('what is brought back after another class was opened comes into its own class', async () => {
  const saveCourse = async (curriculumName: string) => {
    const lessons = [{ ...emptyCourseLesson(1), title: `On ${curriculumName}` }];
    const studio = createStudio();
    studio.set({ mode: 'builder', curriculumName, lessons });
    await saveCurriculum(studio);
  };
  await saveCourse('Ruth');
  await saveCourse('Jonah');
  const [ruth, jonah] = ['Ruth', 'Jonah'].map((name) =>
    listCurricula().find(({ title }) => title === name),
  );
  if (!ruth || !jonah) throw new Error('not saved');
  const studio = createStudio();
  await loadCurriculum(studio, ruth);
  const [lesson] = studio.get().lessons;
  // deleteLesson runs while the arguments are evaluated, and gives back the function that restores
  // the lesson. offerUndoOnPage then notes the id of Ruth, which is on the page at this moment.
  offerUndoOnPage(studio, 'courseOrigin', 'Lesson deleted', deleteLesson(studio, lesson?.id ?? ''));
  await loadCurriculum(studio, jonah);
  // Jonah is on the page by now. showClass sees another id, finds Ruth in My Study and loads it
  // before the lesson is put back, so the lesson cannot land in Jonah. The load after this checks
  // that Jonah has only its own.
  await doneSteps.get().steps.at(-1)?.bringBack();
  expect(studio.get()).toMatchObject({ curriculumName: 'Ruth', lessons: [{ title: 'On Ruth' }] });
  await loadCurriculum(studio, jonah);
  expect(studio.get().lessons).toMatchObject([{ title: 'On Jonah' }]);
});

test('the tag of a class is the name of its type, also where its id was saved', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  expect(item.tags).toEqual(['Standard Bible Class']);
  // The type goes in as an id, next to a tag of the teacher's own. Read again, the id has become
  // the name, and the other tag is as it was.
  putMyStudyItem({ ...item, tags: ['standardBibleClass', 'myOwn'] });
  expect(getMyStudyItem(item.id)?.tags).toEqual(['Standard Bible Class', 'myOwn']);
});

test.each([true, false])(
  '"Generate All" begins another course, and leaves the one on the page as it stood (saved: %s)',
  async (isSaved) => {
    const studio = createStudio();
    startClassType(studio, WEEKLY_COURSE.id);
    const write = (curriculumName: string, ...texts: string[]) =>
      studio.set({ curriculumName, lessons: inLessons(texts) });
    write('Fall', DANIEL[0] ?? '');
    await saveCurriculum(studio);
    vi.setSystemTime(new Date('2026-10-05T12:00:00'));
    write('Fall quarter', ...DANIEL);
    if (isSaved) await saveCurriculum(studio);
    const id = idOf('courseOrigin', studio.get());
    const saved = listCurricula();
    // Topic and number of weeks are meant for the course to be generated, but they are typed on
    // the page of the old one. `before` is taken after them, so the undo has to bring them back
    // too.
    studio.set({ topic: 'Prayer', numWeeks: 4 });
    saveWork(studio);
    showUnsaved(studio, id ?? '');
    const before = studio.get();

    await generateCourseWeeks(studio);
    saveWork(studio);
    // One of these is the generated course. The old one is listed beside it only where it had text
    // that was not saved: 2 when isSaved is false, 1 when it is true.
    expect(listUnsaved()).toHaveLength(isSaved ? 1 : 2);
    expect(idOf('courseOrigin', studio.get())).not.toBe(id);
    expect(studio.get().lessons.map(({ title }) => title)).toContain('Prayer - Week 4');
    expect(listCurricula()).toEqual(saved);
    // With the selector open, the undo has to show the old course and also open the builder page
    // again.
    backToSelector(studio);
    await doneSteps.get().steps.at(-1)?.bringBack();
    const { curriculumName, lessons, topic, numWeeks } = before;
    expect(studio.get()).toMatchObject({
      mode: 'builder',
      curriculumName,
      lessons,
      topic,
      numWeeks,
    });
    expect(idOf('courseOrigin', studio.get())).toBe(id);
    saveWork(studio);
    expect(listUnsaved()).toMatchObject([{ id }]);

    // Generated a second time, and now saved. The old document has the text of its last save: all
    // three texts, and so DANIEL[2], if it was saved again on 5 October, otherwise DANIEL[0] from
    // the first save. The new one takes over the name with a 2 behind it.
    await generateCourseWeeks(studio);
    expect(await saveCurriculum(studio)).toBe(true);
    const [old, next] = [id, idOf('courseOrigin', studio.get())].map((it) =>
      getMyStudyItem(it ?? ''),
    );
    expect(old?.body).toContain(isSaved ? DANIEL[2] : DANIEL[0]);
    expect(next).toMatchObject({
      title: 'Fall quarter 2',
      body: expect.stringContaining('Week 4'),
    });
    expect(listUnsaved()).toHaveLength(isSaved ? 0 : 1);
  },
);

test('classes of one title say how they begin, and the latest saved stands first', async () => {
  const tabs = ['Naomi goes home.', 'Boaz redeems.'].map((description) => {
    const studio = createStudio();
    startClassType(studio, WEEKLY_COURSE.id);
    studio.set({ curriculumName: 'Ruth', description });
    saveWork(studio);
    return studio;
  });
  // This gives the beginning only where a time is noted as well, so one comparison checks both.
  const beginnings = listUnsaved().map(({ beginning, writtenAt }) => writtenAt && beginning);
  expect(beginnings.sort()).toEqual(['Boaz redeems.', 'Naomi goes home.']);
  // The first tab saves twice: Ruth 0 on 5 October, then the other tab Ruth 1 on the 6th, then the
  // first again Ruth 2 on the 7th. Month 9 is October, since months count from 0. Ruth 0 and Ruth
  // 2 are one document, so two titles are left.
  for (const [at, studio] of [...tabs, tabs[0] as Studio].entries()) {
    vi.setSystemTime(new Date(2026, 9, 5 + at));
    studio.set({ curriculumName: `Ruth ${at}` });
    await saveCurriculum(studio);
  }
  expect(listCurricula().map(({ title }) => title)).toEqual(['Ruth 2', 'Ruth 1']);
});

test('what was saved last stays when the next is written over it at once, and not what had stood for days', async () => {
  const studio = createStudio();
  startClassType(studio, WEEKLY_COURSE.id);
  const save = (curriculumName: string, texts: string[]) => {
    studio.set({ curriculumName, lessons: inLessons(texts) });
    return saveCurriculum(studio);
  };
  // Fall has two texts and stands for four days. Then it is retitled with a third text, and Ezra
  // is written over it with no time between. Only the second save had DANIEL[2], so finding it
  // proves that this state has stayed and not the one of 1 October.
  await save('Fall', DANIEL.slice(0, 2));
  vi.setSystemTime(new Date('2026-10-05T12:00:00'));
  await save('Daniel in the fall', DANIEL);
  await save('Ezra', EZRA);
  const saved = Object.fromEntries(listCurricula().map(({ title, body }) => [title, body]));
  expect(Object.keys(saved).sort()).toEqual(['Daniel in the fall', 'Ezra']);
  expect(saved['Daniel in the fall']).toContain(DANIEL[2]);
});

test('an earlier version of a class is brought back under a name of its own', async () => {
  const studio = createStudio();
  startClassType(studio, WEEKLY_COURSE.id);
  for (const description of ['On Daniel.', 'On Ezra.']) {
    studio.set({ curriculumName: 'Fall', description });
    await saveCurriculum(studio);
  }
  // Versions are found by the key of the record in the store, which is the prefix and the id of
  // the document. The text on Daniel was replaced in that document by the one on Ezra, and must
  // come back beside it, not in its place.
  const [version] = earlierVersions(MY_STUDY_PREFIX + idOf('courseOrigin', studio.get()));
  if (version) bringBack(version);
  const titles = listCurricula().map(({ title }) => title);
  expect(titles.sort()).toEqual(['Fall', 'Fall (earlier copy)']);
});

test('what was not saved waits when a saved class takes its place, and changes nothing in My Study', async () => {
  const studio = createStudio();
  // All the courses get this same lesson, so it cannot tell them apart. Only name and topic
  // differ.
  const written = [{ ...emptyCourseLesson(1), content: 'Moses strikes the rock.' }];
  for (const curriculumName of ['Acts', 'Exodus']) {
    startClassType(studio, WEEKLY_COURSE.id);
    studio.set({ curriculumName, topic: curriculumName, lessons: written });
    await saveCurriculum(studio);
  }
  const saved = listCurricula();
  const open = async (name: string) => {
    const item = saved.find(({ title }) => title === name);
    if (item) await loadCurriculum(studio, item);
    return studio.get();
  };
  // By mistake.
  await generateCourseWeeks(studio);
  // The generated weeks were on the page that had shown Exodus. When Exodus is opened further down
  // it must have the written lesson, so these weeks may not be kept as unsaved text of Exodus.
  await open('Acts');
  startClassType(studio, WEEKLY_COURSE.id);
  studio.set({ curriculumName: 'Prayer', lessons: written });
  const prayer = () => listUnsaved().find(({ title }) => title === 'Prayer');
  const bringBack = () => studio.set({ description: 'Brought back' });
  saveWork(studio);
  offerUndoOnPage(studio, 'courseOrigin', 'Lesson deleted', bringBack);
  expect((await open('Exodus')).lessons).toEqual(written);
  expect(listCurricula()).toEqual(saved);

  expect(prayer()).toBeDefined();
  // Prayer was never saved, so showClass does not find it in My Study and goes through readUnsaved
  // and openUnsaved instead. That touches the page alone, and the saved list is compared once
  // more.
  await doneSteps.get().steps.at(-1)?.bringBack();
  expect(studio.get()).toMatchObject({ curriculumName: 'Prayer', description: 'Brought back' });
  expect(listCurricula()).toEqual(saved);
});

test('classes of one title keep the names that tell them apart', async () => {
  await saveStandard();
  const other = { socraticLesson: { ...EMPTY_SOCRATIC_LESSON, title: 'Baptism' } };
  await quickSave(createStudio(), 'socraticBibleClass', other);
  const names = () => listCurricula().map(({ title, curriculumType: type }) => [type, title]);
  const before = names();
  // Each class is opened and saved again as it is. If a save gave out the distinguishing names
  // anew, a title would change with each round, so the names are compared after every one.
  for (const item of listCurricula()) {
    const studio = createStudio();
    await loadCurriculum(studio, item);
    const type = studio.get().mode as 'standardBibleClass' | 'socraticBibleClass';
    const { standardLesson, socraticLesson } = studio.get();
    await quickSave(studio, type, { standardLesson, socraticLesson });
    expect(names()).toEqual(before);
  }
  // Both were typed as Baptism, so a size of 2 means that one of them was given another title.
  expect(new Set(before.map(([, title]) => title)).size).toBe(2);
});

test('a saved class stays when two others are typed over it, evening by evening, and only the last is saved', async () => {
  vi.stubGlobal('confirm', () => true);
  const classes = [
    ['Corban', 'Mark 7:9-13', '1. Honour thy father'],
    ['Washing of Pots', 'Mark 7:1-8', '1. The tradition of the elders'],
    ['Be Opened', 'Mark 7:31-37', '1. He sighed'],
  ] as const;
  const studio = createStudio();
  studio.set({ mode: 'standardBibleClass' });
  const objectives = 'Each one reads a verse aloud and tells it in his own words.';
  // The objectives are the same on all evenings, while title, passage and outline change. Evening
  // 1 is only kept by saveWork and never saved, yet it must be in My Study once evening 2 is typed
  // over it. Month 2 is March.
  for (const [evening, [title, scripture, outline]] of classes.entries()) {
    vi.setSystemTime(new Date(2027, 2, 1 + evening, 20));
    studio.set({ standardLesson: { ...standardLesson, objectives, title, scripture, outline } });
    saveWork(studio);
    vi.setSystemTime(Date.now() + 60_000);
    if (evening !== 1) await savePage(studio, 'standardBibleClass');
  }
  const titles = listCurricula().map(({ title }) => title);
  expect(titles.sort()).toEqual(classes.map(([title]) => title).sort());
});

test('a saved class over which the next one was typed is corrected as itself', async () => {
  vi.stubGlobal('confirm', () => true);
  const studio = createStudio();
  studio.set({ mode: 'standardBibleClass' });
  // Types one field at a time, with a saveWork and three seconds after each. So the page passes
  // through mixtures, such as the title of the second class over the passage and outline of the
  // first, and is saved only after the last field.
  const write = async (day: number, texts: Partial<typeof standardLesson>) => {
    vi.setSystemTime(new Date(2027, 1, day, 10));
    for (const text of Object.entries(texts)) {
      const lesson = { ...studio.get().standardLesson, ...Object.fromEntries([text]) };
      studio.set({ standardLesson: lesson });
      saveWork(studio);
      vi.setSystemTime(Date.now() + 3000);
    }
    await savePage(studio, 'standardBibleClass');
  };
  const jotham = {
    title: 'Jotham on the Hill',
    scripture: 'Judges 9:7-21',
    objectives: 'Retell the parable without the book.',
    outline: '1. Olive, fig and vine',
  };
  const wind = {
    title: 'The South Wind Blew Softly',
    scripture: 'Acts 27:9-13',
    objectives: 'Learn when not to trust fair weather.',
    outline: '1. The fast was past',
  };
  await write(8, jotham);
  await write(10, wind);
  const old = listCurricula().find(({ title }) => title === jotham.title);
  if (!old) throw new Error('not there');
  await loadCurriculum(studio, old);
  const better = { objectives: 'Retell the parable without the book, in four sentences.' };
  // Only the objectives change in the class that was opened. Its document must take the correction
  // and move to the front as the one saved last, with the other class unchanged behind it and no
  // third.
  await write(15, better);
  expect(studio.get().standardLesson).toMatchObject({ ...jotham, ...better });
  const lessons = listCurricula().map(({ body }) => JSON.parse(body).standardLesson);
  expect(lessons).toMatchObject([{ ...jotham, ...better }, wind]);
});

test('a class on one reference stays one under a better title, with a better first line', async () => {
  vi.stubGlobal('confirm', () => false);
  const studio = createStudio();
  studio.set({ mode: 'standardBibleClass' });
  const lesson = {
    ...standardLesson,
    scripture: 'Judges 9:22-57',
    objectives: 'Tell who fell, and why.',
  };
  // From the first evening to the second the title changes, and from the second to the third the
  // title and the first line of the outline. Passage, aim and last line stay the same throughout.
  const evenings = [
    { title: 'Wednesday class', outline: 'The men of Shechem dealt falsely.\nThe tower burned.' },
    {
      title: 'How Abimelech Ended',
      outline: 'The men of Shechem dealt falsely.\nThe tower burned.',
    },
    { title: 'A Piece of a Millstone', outline: 'A woman stood upon the wall.\nThe tower burned.' },
  ];
  for (const [at, texts] of evenings.entries()) {
    // The days are 8, 17 and 18 March, so both a gap of nine days and one of a single day are
    // covered.
    vi.setSystemTime(new Date(2027, 2, [8, 17, 18][at], 20));
    studio.set({ standardLesson: { ...lesson, ...texts } });
    saveWork(studio);
    vi.setSystemTime(Date.now() + 60_000);
    await savePage(studio, 'standardBibleClass');
  }
  expect(listCurricula().map(({ title }) => title)).toEqual(['A Piece of a Millstone']);
});

test.each(['on the page', 'from another tab'])(
  'a saved class opens as it is named, though another was begun over it (%s)',
  async (where) => {
    vi.stubGlobal('confirm', () => true);
    await saveStandard();
    const [item] = listCurricula();
    if (!item) throw new Error('not saved');
    const studio = createStudio();
    await loadCurriculum(studio, item);
    vi.setSystemTime(new Date('2026-10-08T12:00:00'));
    // Title and passage change while the outline stays, so this could be the old class corrected
    // or another one. The stubbed confirm says that it is another.
    studio.set({ standardLesson: { ...standardLesson, title: 'Prayer', scripture: 'Luke 11' } });
    backToSelector(studio);
    saveWork(studio);
    // In the first case the studio is the one in which Prayer was typed. In the second a fresh one
    // knows of it only from the store. Both must show Baptism as it was saved, with Prayer as the
    // only unsaved class and the document unchanged.
    const opened = where === 'on the page' ? studio : createStudio();
    await loadCurriculum(opened, item);
    expect(opened.get()).toMatchObject({ mode: 'standardBibleClass', standardLesson });
    saveWork(opened);
    expect(listUnsaved()).toMatchObject([{ title: 'Prayer' }]);
    expect(listCurricula()).toMatchObject([item]);
  },
);

test('a class with unsaved changes opens with them', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  const studio = createStudio();
  await loadCurriculum(studio, item);
  const changed = { ...standardLesson, scripture: 'Acts 8:26-40' };
  studio.set({ standardLesson: changed });
  backToSelector(studio);
  // The page has the id of this item and unsaved text, so loadCurriculum only opens the page
  // again. Setting the saved body would lose the passage that was just typed.
  await loadCurriculum(studio, item);
  expect(studio.get()).toMatchObject({ mode: 'standardBibleClass', standardLesson: changed });
});

test('what was not saved is there when the studio opens again, and what was saved is not', async () => {
  const studio = createStudio();
  // Plays a restart: a new studio gets the unsaved work from the store and the place at which the
  // old one was. bringWorkBack fills pages and opens none, so the mode is still 'selector' in the
  // first check.
  const reopened = () => {
    const next = createStudio();
    bringWorkBack(next, studioPlace(studio.get()));
    return next;
  };
  startClassType(studio, 'weeklyCourse');
  const written = studio.get().lessons.with(0, { ...emptyCourseLesson(1), title: 'The promise' });
  studio.set({ standardLesson, curriculumName: 'Acts', topic: 'Acts', lessons: written });
  saveWork(studio);
  const { curriculumName, lessons, ...state } = reopened().get();
  expect([curriculumName, lessons]).toEqual(['Acts', written]);
  expect(state).toMatchObject({ mode: 'selector', standardLesson });

  // Saving the lesson must take it out of the unsaved work and leave the course there. The course
  // is saved next, and then an empty one is begun. There is nothing in that to keep, so the last
  // restart finds no unsaved work at all.
  await quickSave(studio, 'standardBibleClass', { standardLesson });
  saveWork(studio);
  expect(reopened().get()).toMatchObject({
    standardLesson: EMPTY_STANDARD_LESSON,
    curriculumName: 'Acts',
  });
  expect(await saveCurriculum(studio)).toBe(true);
  saveWork(studio);
  expect(unsavedWork(reopened())).not.toHaveProperty('lessons');
  startClassType(studio, 'weeklyCourse');
  expect(studio.get()).toMatchObject({ curriculumName: '', topic: '' });
  saveWork(studio);
  expect(unsavedWork(reopened())).toEqual({});
});

test('a restart opens the class that was open, unless it was deleted since', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  const studio = createStudio();
  await loadCurriculum(studio, item);
  const place = studioPlace(studio.get());
  // `written` is set before returnToPlace, as unsaved work would be on the page already. Without
  // it the document is loaded. With it hasUnsaved is true, the loading is skipped, and the outline
  // typed here stays.
  const reopened = async (written: object = {}) => {
    const next = createStudio();
    next.set(written);
    await returnToPlace(next, place);
    return next.get();
  };
  const mine = { ...standardLesson, outline: 'Not saved yet' };
  const page = { mode: 'standardBibleClass' };
  expect(await reopened()).toMatchObject({ ...page, standardLesson });
  expect(await reopened({ standardLesson: mine })).toMatchObject({ ...page, standardLesson: mine });
  // Without its document the saved class cannot be shown, and the selector stays open. Unsaved
  // text does not need the document, so with it the page opens all the same.
  removeMyStudyItem(item.id);
  expect(await reopened()).toMatchObject({ mode: 'selector' });
  expect(await reopened({ standardLesson: mine })).toMatchObject({ ...page, standardLesson: mine });
});

test('two tabs with one unsaved lesson go on with the same words, and lose none of others', () => {
  // The whole store is emptied here, since anything that an earlier test had set aside would turn
  // up in listSetAside below.
  kvStore.clearAll();
  const openTab = () => {
    const studio = createStudio();
    bringWorkBack(studio);
    const write = (outline: string) => {
      studio.set({ standardLesson: { ...studio.get().standardLesson, outline } });
      saveWork(studio);
    };
    return { studio, write, outline: () => studio.get().standardLesson.outline };
  };
  // `early` opens before anything is written, so it has no lesson on its page. `second` opens
  // after the first word and goes on with the same unsaved lesson.
  const [first, early] = [openTab(), openTab()];
  first.write('one');
  const second = openTab();
  const stops = [first, second, early].map(({ studio }) => followWork(studio));
  second.write('one two');
  // The text is read from the page of the first tab, which must have taken over the word of the
  // second by now. It types 'one two three'; without the joining it would type 'one three'.
  first.write(`${first.outline()} three`);
  expect([first, second, early].map((tab) => tab.outline())).toEqual([
    'one two three',
    'one two three',
    '',
  ]);

  early.studio.set({ socraticLesson: { ...EMPTY_SOCRATIC_LESSON, title: 'Mercy' } });
  saveWork(early.studio);
  expect(openTab().studio.get()).toMatchObject({
    standardLesson: { outline: 'one two three' },
    socraticLesson: { title: 'Mercy' },
  });
  // There is no lesson on this page yet, so this begins one of its own. It must not run into the
  // lesson of the other two tabs.
  early.write('another lesson');
  expect(listSetAside()).toEqual([]);
  expect(first.outline()).toBe('one two three');
  // The subscriptions are on the shared store. Left in place, they would have these studios answer
  // to what later tests write.
  for (const stop of stops) stop();
});

test('after a restart each tab has its own unsaved course, and another tab can go on with any', async () => {
  const openTab = (place?: object) => {
    const studio = createStudio();
    bringWorkBack(studio, place);
    return studio;
  };
  const write = (studio: Studio, changes: Partial<StudioWork>) => {
    studio.set(changes);
    saveWork(studio);
  };
  // Two of these get courses that are never saved, and the third a saved one with an unsaved
  // description. Their writes alternate, so the latest unsaved course is the right one for only
  // one of the tabs.
  const [men, women, saved] = [openTab(), openTab(), openTab()];
  for (const tab of [men, women, saved]) startClassType(tab, WEEKLY_COURSE.id);
  saved.set({ curriculumName: 'Kings' });
  await saveCurriculum(saved);
  write(men, { curriculumName: 'Men of Acts' });
  write(women, { curriculumName: 'Women of Acts' });
  write(men, { description: 'Peter and Paul' });
  write(saved, { description: 'From Saul on' });
  expect(listSetAside()).toEqual([]);

  // Each new tab is given the place of an old one. bringWorkBack then takes savedId for the page
  // that was open; without a place all three would get the latest unsaved course.
  const tabs = [men, women, saved].map((tab) => openTab(studioPlace(tab.get())));
  const shown = () => tabs.map((tab) => [tab.get().curriculumName, tab.get().description]);
  const own = [
    ['Men of Acts', 'Peter and Paul'],
    ['Women of Acts', ''],
    ['Kings', 'From Saul on'],
  ];
  expect(shown()).toEqual(own);
  const stops = tabs.map(followWork);
  const [menAgain, womenAgain, savedAgain] = tabs as [Studio, Studio, Studio];
  write(womenAgain, { description: 'Lydia' });
  expect(shown()).toEqual(own.with(1, ['Women of Acts', 'Lydia']));

  const unsaved = () => listUnsaved().map(({ title }) => title);
  expect(unsaved().sort()).toEqual(['Kings', 'Men of Acts', 'Women of Acts']);
  await saveCurriculum(savedAgain);
  // One tab takes over the course of another, while its own waits in the store and is still listed
  // afterwards. From here two tabs write in one unsaved text, so the new description appears in
  // both, and one save leaves neither with anything unsaved.
  showUnsaved(menAgain, idOf('courseOrigin', womenAgain.get()) ?? '');
  write(menAgain, { description: 'Lydia and Dorcas' });
  expect(womenAgain.get().description).toBe('Lydia and Dorcas');
  expect(unsaved().sort()).toEqual(['Men of Acts', 'Women of Acts']);

  await saveCurriculum(womenAgain);
  expect([menAgain, womenAgain].map(unsavedWork)).toEqual([{}, {}]);
  for (const stop of stops) stop();
});

test('a page does not read anew what it has written itself: a book may be half chosen there', () => {
  const studio = createStudio();
  startClassType(studio, WEEKLY_COURSE.id);
  const stop = followWork(studio);
  studio.set({ curriculumName: 'Acts', lessons: [{ ...emptyCourseLesson(1), content: 'Peter.' }] });
  // toBe below compares the array itself and not its content. joinWork leaves the page alone when
  // the stored text is its own; reading it back would put a new array here.
  const { lessons } = studio.get();
  saveWork(studio);
  expect(studio.get().lessons).toBe(lessons);
  stop();
});

test('what an earlier version has kept of unsaved classes stays', () => {
  const lessons = [{ ...emptyCourseLesson(1), title: 'The wall' }];
  const newIds = { courseOrigin: 'wall' };
  const old = { type: null, curriculumName: 'Nehemiah', lessons, standardLesson, newIds };
  kvStore.setItem('qm_curriculum_unsaved', JSON.stringify(old));
  // This first studio moves the single old record into records for each class and removes the old
  // key. So the second studio finds the work only if the move has reached the store.
  bringWorkBack(createStudio());
  const studio = createStudio();
  bringWorkBack(studio);
  expect(studio.get()).toMatchObject({ curriculumName: 'Nehemiah', lessons, standardLesson });
  // The course keeps the id that the old record had for it. There was none for the lesson, so {}
  // stands in its place, which matches any object.
  expect(listUnsaved()).toMatchObject([{}, { id: 'wall', page: 'builder', title: 'Nehemiah' }]);
});

test('work that was not opened from a class of its name stands beside it', async () => {
  const lastYear = createStudio();
  startClassType(lastYear, 'weeklyCourse');
  lastYear.set({ curriculumName: 'Fall', description: 'Acts and Romans' });
  await saveCurriculum(lastYear);
  const [first] = listCurricula();

  // Begun on an empty page, under a name already in use. Its first save must leave last year's
  // course as it is, apart from a date behind the title, and its second must go into the same new
  // document. With the lesson that is called Fall too, that makes three.
  const thisYear = createStudio();
  startClassType(thisYear, 'weeklyCourse');
  thisYear.set({ curriculumName: 'Fall', description: 'Kings' });
  await saveCurriculum(thisYear);
  thisYear.set({ description: 'Kings and prophets' });
  await saveCurriculum(thisYear);
  const lesson = { standardLesson: { ...standardLesson, title: 'Fall' } };
  await quickSave(createStudio(), 'standardBibleClass', lesson);

  const saved = listCurricula().map(({ id, title, body }) => ({ id, title, ...JSON.parse(body) }));
  expect(saved).toHaveLength(3);
  expect(saved.find(({ id }) => id === first?.id)).toMatchObject({
    title: `Fall (${today})`,
    description: 'Acts and Romans',
  });
  expect(saved.map(({ description }) => description)).toContain('Kings and prophets');
});

test('a class whose document was deleted is unsaved work again', async () => {
  const studio = createStudio();
  startClassType(studio, 'weeklyCourse');
  studio.set({ curriculumName: 'Acts', description: 'The first church.' });
  await saveCurriculum(studio);
  expect(hasUnsaved(studio, 'builder')).toBe(false);
  // Nothing is typed between the two checks. The answer changes because the page now has text that
  // is in no document.
  for (const { id } of listCurricula()) removeMyStudyItem(id);
  expect(hasUnsaved(studio, 'builder')).toBe(true);
});

test('a class with a better title is the same one, and with other words another, which is told', async () => {
  const told = vi.fn();
  // The notice that an old class stays beside the new one comes as this event and not through
  // alert, so it is collected here.
  const stop = on('qm-link-toast', (toast) => told(toast?.message));
  const studio = createStudio();
  startClassType(studio, 'weeklyCourse');
  const titles = async (curriculumName: string, description = 'Paul writes to Rome.') => {
    studio.set({ curriculumName, description });
    await saveCurriculum(studio);
    return listCurricula().map(({ title }) => title);
  };
  // Fall and Fall quarter have the same description and are one document. Spring has other words
  // and becomes another, although confirm answers false. Exactly one toast is expected for the
  // three saves.
  expect(await titles('Fall')).toEqual(['Fall']);
  expect(await titles('Fall quarter')).toEqual(['Fall quarter']);
  const spring = await titles('Spring', 'Moses strikes the rock.');
  expect(spring.sort()).toEqual(['Fall quarter', 'Spring']);
  stop();
  const message = '“Fall quarter” stays in My Study as it was, beside this one.';
  expect(told.mock.calls).toEqual([[message]]);

  // Next year's has nearly the same words.
  vi.stubGlobal('confirm', () => true);
  const all = await titles('Spring 2028', 'Moses strikes the rock again.');
  // sort changes the array itself, so `all` is in order from here on and can be compared with the
  // sorted list below.
  expect(all.sort()).toEqual(['Fall quarter', 'Spring', 'Spring 2028']);
  // Escape presses the last button, and nothing is written over for that.
  const invoke = async (_: string, { buttons }: { buttons: string[] }) => buttons.length - 1;
  // With a host, the question goes through invoke, which is given the buttons and answers with an
  // index. The last button counts as no answer: settleNewName gives false, and saveCurriculum
  // stops before anything is stored in My Study.
  vi.stubGlobal('quillmeridianHost', { invoke });
  const unanswered = await titles('Spring 2029', 'Moses strikes the rock again.');
  vi.stubGlobal('quillmeridianHost', undefined);
  expect(unanswered.sort()).toEqual(all);
  // The title goes back to that of the saved document, so this save goes into it and adds no
  // fourth.
  expect(await titles('Spring 2028')).toHaveLength(3);
});

test('a lesson with a line of one’s own among the ready-made ones is the same under a new title', () => {
  const studio = createStudio();
  // The ready-made text is filled in anew for each title and then kept by saveWork. If that took
  // the result for another class, it would file the old one in My Study, which the last check
  // rules out.
  const rename = (title: string) => {
    const lesson = fillFromTitle(withHead(studio.get().standardLesson, { title }));
    studio.set({ standardLesson: lesson });
    saveWork(studio);
    return lesson;
  };
  const lesson = rename('Patience in Trials');
  studio.set({
    standardLesson: { ...lesson, questions: `${lesson.questions}\nWho is tried here?` },
  });
  saveWork(studio);
  expect(rename('Count It All Joy!').questions).toContain('Who is tried here?');
  expect(listCurricula()).toEqual([]);
});

test('a topic that was picked by mistake leaves no class behind', () => {
  const studio = createStudio();
  // Each topic is laid over the one before, on the standard and on the Socratic page, and kept.
  // All of these words are ready-made, so no round may file the topic before it as a class of the
  // teacher's.
  for (const topic of TOPIC_STARTERS) {
    const { standardLesson, socraticLesson, openingQuestions } = studio.get();
    studio.set({
      standardLesson: fillFromTitle(standardFromTopic(standardLesson, topic)),
      ...socraticFromTopic(socraticLesson, openingQuestions, topic),
    });
    saveWork(studio);
  }
  expect(listCurricula()).toEqual([]);
});

test('a course that was written over is a weekly one, also when its page is closed already', () => {
  const studio = createStudio();
  startClassType(studio, WEEKLY_COURSE.id);
  studio.set({ curriculumName: 'Fall', description: 'Paul writes to Rome.' });
  saveWork(studio);
  studio.set({ curriculumName: 'Spring', description: 'Moses strikes the rock.' });
  // The page is closed before the work is kept, so Fall is filed while the selector is open. Its
  // type has to come from the page that the course belongs to, not from what is open.
  backToSelector(studio);
  saveWork(studio);
  expect(listCurricula()).toMatchObject([{ title: 'Fall', curriculumType: WEEKLY_COURSE.id }]);
});

/**
 * These three sentences and the three on Ezra have none in common, so finding one tells whose text
 * a document has. Tests further up can use them too, because test bodies run only when the whole
 * module has been loaded.
 */
const DANIEL = [
  'Three men stand in the furnace, and a fourth walks with them.',
  'A hand writes on the wall while the king drinks.',
  'He prays at his window, and the lions are hungry.',
];
const EZRA = [
  'Cyrus lets the people go home.',
  'The old men weep aloud at the new foundation, and the young ones shout.',
  'They fast by the river Ahava before the long road.',
];
/**
 * The ids are 0, 1 and 2 by position, so a text that is written over another lands in the lesson
 * with the same id.
 */
const inLessons = (texts: string[]) =>
  texts.map((content, at) => ({ ...emptyCourseLesson(at + 1), id: at, content }));

/**
 * One shape for three kinds of page, so that each scenario below can run on all of them. write and
 * name only give back changes, which the test puts on the page with studio.set, while save runs
 * the real code. It has to stand above the test.each calls that use it, since their tables are
 * built while the module loads.
 */
const PAGES = {
  course: {
    write: (_: StudioWork, texts: string[]) => ({ lessons: inLessons(texts) }),
    name: (_: StudioWork, curriculumName: string) => ({ curriculumName }),
    save: saveCurriculum,
  },
  standard: {
    // Texts that are missing become '', so a shorter list empties the other fields: one text gives
    // an outline without questions or application. The passage is the same for every text and
    // cannot tell two classes apart.
    write: (
      { standardLesson }: StudioWork,
      [outline = '', questions = '', application = '']: string[],
    ) => {
      const lesson = withHead(standardLesson, { scripture: 'Daniel 3:19-25' });
      return { standardLesson: { ...lesson, outline, questions, application } };
    },
    // fillFromTitle runs for every title, so here a new title can change ready-made text as well.
    // With the other two kinds only the name changes.
    name: ({ standardLesson }: StudioWork, title: string) => ({
      standardLesson: fillFromTitle(withHead(standardLesson, { title })),
    }),
    save: (studio: Studio) => {
      const { standardLesson } = studio.get();
      return quickSave(studio, 'standardBibleClass', { standardLesson });
    },
  },
  Socratic: {
    // The list is as long as the texts given, so fewer texts mean fewer questions and not empty
    // ones.
    write: (_: StudioWork, texts: string[]) => ({
      probingQuestions: texts.map((custom) => ({ ...EMPTY_QUESTION, custom })),
    }),
    name: ({ socraticLesson }: StudioWork, title: string) => ({
      socraticLesson: { ...socraticLesson, title },
    }),
    save: (studio: Studio) => {
      const { socraticLesson, openingQuestions, probingQuestions, closingQuestions } = studio.get();
      const questions = { openingQuestions, probingQuestions, closingQuestions };
      const work = { socraticLesson, ...questions };
      return quickSave(studio, 'socraticBibleClass', work);
    },
  },
};

test.each(
  Object.entries(PAGES).flatMap(([kind, page]) =>
    [
      'name first',
      'name saved first',
      'name saved first, keeps both',
      'name last',
      'name last, saved before',
      'name between',
    ].map((order) => ({
      kind,
      order,
      ...page,
    })),
  ),
)(
  'what was written in a $kind class since its save stays in it when the next is written over it, $order',
  async ({ order, write, name, save }) => {
    // Daniel is saved with one text, and the other two are typed later and only kept. In all 18
    // cases, three kinds in six orders, the document must end with all three, though its first
    // save had just one.
    const first = createStudio();
    first.set(name(first.get(), 'Daniel'));
    first.set(write(first.get(), DANIEL.slice(0, 1)));
    await save(first);
    first.set(write(first.get(), DANIEL.slice(0, 2)));
    first.set(write(first.get(), DANIEL));
    saveWork(first);

    const studio = createStudio();
    bringWorkBack(studio);
    const rename = () => {
      // The title passes through these steps as it is typed over, and is empty for a moment. None
      // of the steps may be left behind as a document, so the titles at the end are only Daniel
      // and Ezra.
      for (const title of ['Danie', '', 'E', 'Ezra']) studio.set(name(studio.get(), title));
    };
    if (!order.startsWith('name last') && order !== 'name between') rename();
    vi.stubGlobal('confirm', () => order === 'name saved first, keeps both');
    if (order.startsWith('name saved first')) await save(studio);
    for (const at of [1, 2, 3]) {
      // The texts are replaced one after another. With at = 1 the page has the first of Ezra and
      // the last two of Daniel, with 2 only the last of Daniel is left, and with 3 the slice of
      // DANIEL is empty.
      studio.set(write(studio.get(), [...EZRA.slice(0, at), ...DANIEL.slice(at)]));
      if (order === 'name between' && at === 1) rename();
    }
    // In this order the text on Ezra is saved while the page is still called Daniel, and the name
    // follows. The document called Daniel must have its own three texts at the end all the same,
    // and not the first one on Ezra.
    if (order.endsWith('saved before')) await save(studio);
    if (order.startsWith('name last')) rename();
    await save(studio);

    const saved = Object.fromEntries(listCurricula().map(({ title, body }) => [title, body]));
    expect(Object.keys(saved).sort()).toEqual(['Daniel', 'Ezra']);
    for (const text of DANIEL) expect(saved.Daniel).toContain(text);
    for (const text of EZRA) expect(saved.Ezra).toContain(text);
    expect(saved.Daniel).not.toContain(EZRA[0]);
  },
);

test.each(Object.entries(PAGES))(
  'what was rewritten and saved in a %s class stays in it, and on the page, under the title of another',
  async (_, { write, name, save }) => {
    const studio = createStudio();
    // Both followers listen for the studio that also does the saving, so its own writes come back
    // to it as changes in the store.
    const stops = [followWork(studio), followSaved(studio)];
    studio.set(name(studio.get(), 'Daniel'));
    // Daniel first has the texts on Ezra, and three seconds later those on Daniel. When the page
    // is then saved as another class, both documents must have the later texts. Leaving the first
    // version under the old title would lose what was rewritten.
    for (const texts of [EZRA, DANIEL]) {
      studio.set(write(studio.get(), texts));
      await save(studio);
      vi.setSystemTime(Date.now() + 3000);
    }
    studio.set(name(studio.get(), 'Lions'));
    saveWork(studio);
    vi.stubGlobal('confirm', () => true);
    await save(studio);
    for (const stop of stops) stop();
    expect(JSON.stringify(studio.get())).toContain(DANIEL[0]);
    expect(
      listCurricula()
        .map(({ title }) => title)
        .sort(),
    ).toEqual(['Daniel', 'Lions']);
    for (const { body } of listCurricula()) for (const text of DANIEL) expect(body).toContain(text);
  },
);

test.each(Object.entries(PAGES))(
  'a %s class that is open in several tabs is one text, and a save in any of them has all of it',
  async (_, { write, name, save }) => {
    const [one = '', two = '', three = ''] = DANIEL;
    const writer = createStudio();
    writer.set(name(writer.get(), 'Daniel'));
    // All three places for text are there from the beginning, two of them empty. So each tab can
    // fill a place of its own later, and nothing that is joined touches the same paragraph.
    writer.set(write(writer.get(), [one, '', '']));
    await save(writer);
    const [reader, typist] = [createStudio(), createStudio()];
    for (const item of listCurricula()) {
      await loadCurriculum(reader, item);
      await loadCurriculum(typist, item);
    }
    const tabs = [writer, reader, typist];
    // Two subscriptions for each tab, in the order of the tabs. The first two are therefore those
    // of the writer, which are stopped below.
    const stops = tabs.flatMap((tab) => [followWork(tab), followSaved(tab)]);
    const shown = (tab: Studio) =>
      DANIEL.filter((text) => JSON.stringify(unsavedWork(tab)).includes(text));
    const saved = () => DANIEL.filter((text) => listCurricula()[0]?.body.includes(text));

    // The third text is on the page of the typist alone, as no saveWork follows it. Once the
    // writer's work is kept, writer and reader have two texts, and the typist has those two and
    // its own.
    typist.set(write(typist.get(), [one, '', three]));
    writer.set(write(writer.get(), [one, two, '']));
    saveWork(writer);
    expect(tabs.map(shown)).toEqual([[one, two], [one, two], DANIEL]);
    // The tab of the writer is closed.
    for (const stop of stops.slice(0, 2)) stop();
    // The reader saves without having typed anything. The second text, which the writer had only
    // kept, goes into the document with that. The third is still unsaved with the typist and must
    // not be lost through this save.
    await save(reader);
    expect(saved()).toEqual([one, two]);
    expect([shown(reader), shown(typist)]).toEqual([[], DANIEL]);

    saveWork(typist);
    expect(shown(reader)).toEqual(DANIEL);
    await save(reader);
    expect(saved()).toEqual(DANIEL);
    expect([shown(reader), shown(typist), listUnsaved(), listSetAside()]).toEqual([[], [], [], []]);
    for (const stop of stops) stop();
  },
);

test.each(Object.entries(PAGES))(
  'a %s class that was never saved goes into My Study when the next is written over it',
  (_, { write, name }) => {
    const first = createStudio();
    for (const title of ['D', 'Daniel']) first.set(name(first.get(), title));
    // The class grows from one text to three before it is kept. That is still one class, so
    // nothing is filed in My Study.
    for (const at of [1, 2, 3]) first.set(write(first.get(), DANIEL.slice(0, at)));
    saveWork(first);
    expect(listCurricula()).toEqual([]);

    const studio = createStudio();
    bringWorkBack(studio);
    // Title and texts on Ezra are typed with no saveWork between them, so the single one below
    // meets the finished class. It has to file Daniel with all its texts, although nobody ever
    // asked for a save, and leave Ezra unsaved.
    for (const title of ['E', 'Ezra']) studio.set(name(studio.get(), title));
    for (const at of [1, 2, 3])
      studio.set(write(studio.get(), [...EZRA.slice(0, at), ...DANIEL.slice(at)]));
    saveWork(studio);
    expect(listCurricula().map(({ title }) => title)).toEqual(['Daniel']);
    for (const text of DANIEL) expect(listCurricula()[0]?.body).toContain(text);
    expect(JSON.stringify(unsavedWork(studio))).toContain(EZRA[2]);
  },
);

test.each([
  ['title, passage, text', ['title', 'scripture', 'objectives', 'outline']],
  ['text, title, passage', ['objectives', 'outline', 'title', 'scripture']],
  ['passage, title, text', ['scripture', 'title', 'outline', 'objectives']],
  ['passage, text, title', ['scripture', 'objectives', 'outline', 'title']],
])('each day’s class typed over the last one, %s, keeps its own words and passage', (_, order) => {
  const days = ['Ruth 2', 'Joel 1', 'Acts 19', 'Luke 5'].map((scripture, day) => ({
    scripture,
    title: `The ${['field', 'locust', 'vagabonds', 'wineskins'][day]}`,
    objectives: `Learn what ${scripture} says.`,
    outline: `1. Before ${scripture} 2. After it`,
  }));
  const studio = createStudio();
  startClassType(studio, 'standardBibleClass');
  for (const lesson of days) {
    // The work is kept after every field, and half a minute passes. With four fields each later
    // class goes through three mixtures with the one before it, and which ones depends on the
    // order of the case.
    for (const field of order) {
      const { standardLesson } = studio.get();
      const value = lesson[field as keyof typeof lesson];
      studio.set({ standardLesson: { ...standardLesson, [field]: value } });
      saveWork(studio);
      vi.setSystemTime(Date.now() + 30_000);
    }
    vi.setSystemTime(Date.now() + 86_400_000);
  }
  // The latest stands first, so these are the first three days in reverse. The fourth is still on
  // the page, as nothing was written over it.
  const kept = listCurricula().map(({ body }) => JSON.parse(body).standardLesson);
  expect(kept).toMatchObject(days.slice(0, -1).toReversed());
});

test('a class that keeps its title and all but a line stays when the next week’s is saved over it', async () => {
  const outlines = ['Naomi counts the barley', 'A woman bowed together'].map(
    (line) => `1. Hymn and needlework\n2. ${line}\n3. Tea and prayer`,
  );
  const studio = createStudio();
  startClassType(studio, 'standardBibleClass');
  for (const outline of outlines) {
    const objectives = 'Hear what the women of the Bible did with a bad week.';
    // Title, aim and two of the three lines in the outline are the same in both weeks. Only the
    // middle line tells the classes apart, along with the seven days between the saves.
    const lesson = { ...EMPTY_STANDARD_LESSON, title: 'Ladies’ Tuesday', objectives, outline };
    await quickSave(studio, 'standardBibleClass', { standardLesson: lesson });
    vi.setSystemTime(Date.now() + 7 * 86_400_000);
  }
  const kept = listCurricula().map(({ body }) => JSON.parse(body).standardLesson.outline);
  expect(kept).toEqual(outlines.toReversed());
});

test.each(Object.entries(PAGES))(
  'who saves a %s class under a new title, the next day, says whether it is another than the one never saved',
  async (_, { write, name, save }) => {
    const studio = createStudio();
    studio.set(name(studio.get(), 'Daniel'));
    studio.set(write(studio.get(), DANIEL));
    saveWork(studio);
    vi.setSystemTime(Date.now() + 86_400_000);
    studio.set(name(studio.get(), 'Homecoming'));
    // Daniel was kept but never saved, so the old title is known only from the unsaved work, the
    // second source that settleNewName looks at. The yes files Daniel by itself before Homecoming
    // is saved with the same texts.
    vi.stubGlobal('confirm', () => true);
    await save(studio);
    const saved = Object.fromEntries(listCurricula().map(({ title, body }) => [title, body]));
    expect(Object.keys(saved).sort()).toEqual(['Daniel', 'Homecoming']);
    for (const text of DANIEL) expect(saved.Daniel).toContain(text);
  },
);

test.each(Object.entries(PAGES))(
  'a %s class that was never saved is found again when it was emptied and left',
  (_, { write, name }) => {
    const studio = createStudio();
    for (const [title, texts] of [
      ['Daniel', DANIEL],
      ['Daniel', DANIEL.slice(0, 1)],
      ['', []],
    ] as const) {
      studio.set(name(studio.get(), title));
      // Padding with '' and cutting to three means that each step writes all three places. The
      // class is kept in full, then with one text left, then with none.
      studio.set(write(studio.get(), [...texts, '', '', ''].slice(0, 3)));
      saveWork(studio);
    }
    // A class is started on each of the three pages, so the page of the case is left as well,
    // whichever it is.
    for (const type of ['standardBibleClass', 'socraticBibleClass', WEEKLY_COURSE.id])
      startClassType(studio, type);
    saveWork(studio);
    // There was never a document, so the texts can be found only among the versions of works that
    // have none.
    const found = worksWithoutDocument().flatMap(versionsToShow);
    for (const text of DANIEL) expect(found.map(textOfVersion).join()).toContain(text);
  },
);

test.each(
  Object.entries(PAGES).flatMap(([kind, page]) =>
    ['first', 'last'].map((order) => ({ kind, order, ...page })),
  ),
)(
  'each $kind class of a week stays as it was saved, the title $order',
  async ({ order, write, name, save }) => {
    // The sentences of two days differ only in the name, and those of one day only in the name's
    // verb. The four classes are thus very much alike.
    const textsOf = (day: string) =>
      ['sings', 'weeps', 'prays'].map(
        (does) => `${day} ${does}, and all the people who hear it come down to the river.`,
      );
    const days = ['Abel', 'Boaz', 'Cyrus', 'Dinah'];
    const studio = createStudio();
    let texts = ['', '', ''];
    for (const [at, day] of days.entries()) {
      vi.setSystemTime(new Date(2026, 9, 5 + at, 9));
      const rename = () => studio.set(name(studio.get(), day));
      if (order === 'first') rename();
      for (const [part, text] of textsOf(day).entries()) {
        // Each text is typed in two steps, the first letter and then the whole. `texts` goes on
        // from day to day, so the parts that are not reached yet still have the sentences of the
        // day before.
        for (const end of [1, text.length]) {
          texts = texts.with(part, text.slice(0, end));
          studio.set(write(studio.get(), texts));
        }
      }
      if (order === 'last') rename();
      // confirm answers false throughout, so nobody says that Boaz is another class than Abel.
      // Each save has to leave the class of the day before as it was all the same.
      await save(studio);
    }
    const saved = listCurricula().map(({ title, body }) => [title, body] as const);
    expect(saved.map(([title]) => title).sort()).toEqual(days);
    for (const [title, body] of saved)
      for (const text of textsOf(title)) expect(body).toContain(text);
  },
);

test('subjects that were only tried out for a course leave nothing in My Study', async () => {
  const studio = createStudio();
  startClassType(studio, 'weeklyCourse');
  // Every round puts a new subject and name over the weeks of the last one and generates again.
  // None of this text was typed by a teacher, so keeping it may not file a course.
  for (const topic of ['Prayer', 'Grace', 'The Church of the New Testament']) {
    studio.set({ topic, curriculumName: topic });
    await generateCourseWeeks(studio);
    saveWork(studio);
  }
  expect(listCurricula()).toEqual([]);
});

test('a name that is used each year leaves copies that can be told apart', async () => {
  // Each year begins on an empty page and uses the same name. The latest save keeps the plain
  // name, and the document that had it is given the date. All four are saved on one day, so First
  // gets the date alone, and Second and Third get it with 2 and 3.
  for (const description of ['First', 'Second', 'Third', 'Fourth']) {
    const year = createStudio();
    startClassType(year, 'weeklyCourse');
    year.set({ curriculumName: 'Fall', description });
    await saveCurriculum(year);
  }
  const saved = listCurricula().map(({ title, body }) => [title, JSON.parse(body).description]);
  expect(Object.fromEntries(saved)).toEqual({
    Fall: 'Fourth',
    [`Fall (${today})`]: 'First',
    [`Fall (${today}, 2)`]: 'Second',
    [`Fall (${today}, 3)`]: 'Third',
  });
});

test('a class that is open on two devices keeps what both have written', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  // Neither studio follows the other at first, so `here` still has the old text on its page when
  // `there` has saved.
  const [here, there] = [createStudio(), createStudio()];
  const write = (studio: typeof here, changes: object) =>
    studio.set({ standardLesson: { ...studio.get().standardLesson, ...changes } });
  const save = (studio: typeof here) =>
    quickSave(studio, 'standardBibleClass', {
      standardLesson: studio.get().standardLesson,
    });
  for (const studio of [here, there]) await loadCurriculum(studio, item);

  write(there, { outline: 'I. Acts 2\nII. Acts 8', application: 'Be baptized' });
  await save(there);
  // Both began with 'I. Acts 2'. The other studio has added a line after it, and this one puts a
  // line before it, so the save can join them into three lines. Application and questions were
  // each changed on one side only and are taken over as they are.
  write(here, { outline: '0. A prayer\nI. Acts 2', questions: 'Why?' });
  await save(here);
  const both = {
    outline: '0. A prayer\nI. Acts 2\nII. Acts 8',
    application: 'Be baptized',
    questions: 'Why?',
  };
  expect(here.get().standardLesson).toMatchObject(both);
  expect(unsavedWork(here)).toEqual({});

  // From here on `there` is told of changes. There is nothing unsaved on its page at first, so
  // followSaved simply shows the new application.
  const stop = followSaved(there);
  write(here, { application: 'Believe first' });
  await save(here);
  expect(there.get().standardLesson).toMatchObject({ ...both, application: 'Believe first' });

  // Now both have unsaved changes, in different fields. When `here` saves, joinSaved adds the new
  // question to the page of `there` and leaves the passage typed there, which counts as unsaved
  // until `there` saves too.
  write(there, { scripture: 'Acts 8' });
  write(here, { questions: 'Why?\nWhen?' });
  await save(here);
  const joined = { scripture: 'Acts 8', questions: 'Why?\nWhen?' };
  expect(there.get().standardLesson).toMatchObject(joined);
  expect(hasUnsaved(there, 'standardBibleClass')).toBe(true);
  await save(there);
  await save(here);
  expect(here.get().standardLesson).toMatchObject(joined);
  stop();
  // The following has stopped, and both change the same line. That cannot be joined, so the later
  // save keeps the title and the earlier text goes into a copy.
  write(there, { application: 'Repent first' });
  await save(there);
  write(here, { application: 'Ask first' });
  await save(here);
  const saved = listCurricula().map(({ title, body }) => [
    title,
    JSON.parse(body).standardLesson.application,
  ]);
  expect(Object.fromEntries(saved)).toEqual({
    Baptism: 'Ask first',
    'Baptism (earlier copy)': 'Repent first',
  });
});

test('what another device saves is joined with what two tabs have not saved yet', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  const tabs = [createStudio(), createStudio()] as const;
  for (const tab of tabs) await loadCurriculum(tab, item);
  const stops = tabs.flatMap((tab) => [followWork(tab), followSaved(tab)]);
  const [first] = tabs;
  first.set({ standardLesson: { ...first.get().standardLesson, questions: 'Why?' } });
  saveWork(first);

  const { standardLesson: old, ...body } = JSON.parse(item.body);
  const changed = { ...body, standardLesson: { ...old, application: 'Be baptized' } };
  // Put straight into the store, as if it came from another device, and based on the document
  // without the question 'Why?'. That question was typed in one tab only, and the other has it
  // from following the unsaved work.
  putMyStudyItem({ ...item, body: JSON.stringify(changed) });
  // Both tabs keep their work after the change. Neither may write its older state over the joined
  // text, and the single save further down must leave nothing unsaved in either.
  for (const tab of tabs) saveWork(tab);
  const joined = { outline: 'I. Acts 2', questions: 'Why?', application: 'Be baptized' };
  for (const tab of tabs) expect(tab.get().standardLesson).toMatchObject(joined);
  const reopened = createStudio();
  bringWorkBack(reopened);
  expect(reopened.get().standardLesson).toMatchObject(joined);

  await quickSave(first, 'standardBibleClass');
  expect(JSON.parse(listCurricula()[0]?.body ?? '').standardLesson).toMatchObject(joined);
  expect([...tabs.map(unsavedWork), listUnsaved(), listSetAside()]).toEqual([{}, {}, [], []]);
  for (const stop of stops) stop();
});

test('a lesson that is deleted elsewhere while it is open stays in its place until the course is saved', async () => {
  const here = createStudio();
  startClassType(here, 'weeklyCourse');
  here.set({ curriculumName: 'Women of Acts' });
  await saveCurriculum(here);
  const there = createStudio();
  for (const item of listCurricula()) await loadCurriculum(there, item);
  const stop = followSaved(here);
  const [first, open, third, ...others] = here.get().lessons.map(({ id }) => id);
  // The second lesson is open here when the second and third are deleted in the other studio.
  // After that save the third is gone from this page, while the second stays in its place and is
  // noted in deletedLessons.
  toggleLesson(here, open ?? '');
  for (const id of [open, third]) deleteLesson(there, id ?? '');
  await saveCurriculum(there);
  const ids = () => here.get().lessons.map(({ id }) => id);
  expect([ids(), here.get().deletedLessons]).toEqual([[first, open, ...others], [open]]);

  // Saving here makes the open lesson part of the course again and empties deletedLessons.
  await saveCurriculum(here);
  expect([ids(), here.get().deletedLessons]).toEqual([[first, open, ...others], []]);
  // Twelve are the first, the open one and ten others. The course began with thirteen, and only
  // the third was lost.
  expect(JSON.parse(listCurricula()[0]?.body ?? '').lessons).toHaveLength(12);
  stop();
});

test('a question that is deleted elsewhere while its class is open can be brought back', async () => {
  // The rows are those that a new studio starts with. They are given the texts 'Why 0?' and 'Why
  // 1?' so that they can be told apart.
  const { openingQuestions: two } = createStudio().get();
  const [first, second] = two.map((row, at) => ({ ...row, custom: `Why ${at}?` }));
  const save = (studio: ReturnType<typeof createStudio>, openingQuestions: object[]) =>
    quickSave(studio, 'socraticBibleClass', {
      socraticLesson: { ...EMPTY_SOCRATIC_LESSON, title: 'Grace' },
      openingQuestions: openingQuestions as typeof two,
    });
  const [here, there] = [createStudio(), createStudio()];
  await save(here, [first ?? {}, second ?? {}]);
  for (const item of listCurricula()) await loadCurriculum(there, item);
  const stop = followSaved(here);
  // Of two questions one is left, and 'Why 0?' is the one missing, so offerLostQuestion finds
  // place 0. The undo must put it back in front and not at the end, which the order in the last
  // check shows.
  await save(there, [second ?? {}]);
  const texts = () => here.get().openingQuestions.map(({ custom }) => custom);
  expect(texts()).toEqual(['Why 1?']);
  await doneSteps.get().steps.at(-1)?.bringBack();
  expect(texts()).toEqual(['Why 0?', 'Why 1?']);
  stop();
});

test('a lesson that is open stays that lesson, whatever a sync brings', async () => {
  const here = createStudio();
  startClassType(here, 'weeklyCourse');
  here.set({ curriculumName: 'Women of Acts' });
  await saveCurriculum(here);
  const [course] = listCurricula();
  if (!course) throw new Error('not saved');
  const key = MY_STUDY_PREFIX + course.id;
  const stop = followSaved(here);
  // A lesson without a title gives an empty list, which flatMap drops, so only titles that were
  // typed are compared.
  const titles = () => here.get().lessons.flatMap(({ title }) => title || []);

  /** Both devices start from what is saved. */
  async function writeOnBoth(write: (studio: typeof here, title: string) => void) {
    // Plays a sync by hand. `there` saves, its record is taken out and the base is put back, and
    // then `here` saves. So both records come from the same base, as on two devices, and
    // joinedEntries is given all three.
    const base = kvStore.getItem(key);
    const there = createStudio();
    const saved = getMyStudyItem(course?.id ?? '');
    if (saved) await loadCurriculum(there, saved);
    write(there, 'Mary');
    await saveCurriculum(there);
    const theirs = kvStore.getItem(key);
    kvStore.setItem(key, base ?? '');
    write(here, 'Lydia');
    await saveCurriculum(here);
    const versions = { mine: kvStore.getItem(key), theirs, base };
    writeRecords(() => joinedEntries(key, versions, { mine: 'this device', theirs: 'the desk' }));
  }

  // Each side adds a lesson of its own. These are two different lessons, so both must stand in the
  // one course.
  await writeOnBoth((studio, title) => {
    addLesson(studio);
    editLesson(studio, studio.get().lessons.at(-1)?.id ?? '', { title, content: `${title} heard` });
  });
  const open = here.get().lessons.find(({ title }) => title === 'Lydia');
  expect(titles().sort()).toEqual(['Lydia', 'Mary']);
  expect(listCurricula()).toHaveLength(1);

  // Now both sides change the text of the same lesson, which cannot be joined. The page keeps its
  // own words and goes on in the copy that has them, so the name on it ends with '(from this
  // device)'.
  await writeOnBoth((studio, title) =>
    editLesson(studio, open?.id ?? '', { content: `${title} is the first to believe` }),
  );
  const now = here.get().lessons.find(({ id }) => id === open?.id);
  expect(now?.content).toBe('Lydia is the first to believe');
  expect(here.get().curriculumName).toBe('Women of Acts (from this device)');
  stop();
});

test('changes that outlived the program are saved in the class that they belong to', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  const studio = createStudio();
  await loadCurriculum(studio, item);
  studio.set({ standardLesson: { ...standardLesson, questions: 'Why?' } });
  saveWork(studio);

  const reopened = createStudio();
  // The new studio has only the store to go by. It must learn from it both the question and the
  // document to which the lesson belongs, or the save would add a second document instead of
  // changing the first.
  bringWorkBack(reopened);
  const lesson = reopened.get().standardLesson;
  await quickSave(reopened, 'standardBibleClass', { standardLesson: lesson });
  const saved = listCurricula();
  expect(saved.map(({ id }) => id)).toEqual([item.id]);
  expect(saved[0]?.body).toContain('Why?');
});

test('after a save its card begins a new lesson, and before it goes on with the old one', async () => {
  const studio = createStudio();
  startClassType(studio, 'standardBibleClass');
  studio.set({ standardLesson });
  // The same card a second time. With unsaved text on the page it changes nothing, and toBe checks
  // that it is the very same object. After the save, the same step gives an empty lesson.
  startClassType(studio, 'standardBibleClass');
  expect(studio.get().standardLesson).toBe(standardLesson);
  await quickSave(studio, 'standardBibleClass', { standardLesson });
  startClassType(studio, 'standardBibleClass');
  expect(studio.get().standardLesson).toEqual(EMPTY_STANDARD_LESSON);

  // This has the title of the saved lesson but was begun on an empty page, so it becomes a
  // document of its own and two are listed.
  const second = { ...standardLesson, outline: 'Another' };
  studio.set({ standardLesson: second });
  await quickSave(studio, 'standardBibleClass', { standardLesson: second });
  expect(listCurricula()).toHaveLength(2);
});

// The three cases are a lesson that was typed, a list that was emptied and two fields of a course.
// clearPage has to put back the starting values, also where these are not empty, as with the
// closing questions.
test.each<[StudioMode, Partial<StudioWork>]>([
  ['standardBibleClass', { standardLesson }],
  ['socraticBibleClass', { closingQuestions: [] }],
  ['builder', { curriculumName: 'Fall', topic: 'Prayer' }],
])('a class that is discarded leaves nothing unsaved on the page %s', (page, work) => {
  const studio = createStudio();
  studio.set(work);
  clearPage(studio, page);
  expect(unsavedWork(studio)).toEqual({});
  expect(studio.get()).not.toMatchObject(work);
});

test('a save that did not reach the store is called a failure', async () => {
  // The store accepts the call, writes nothing and throws nothing, so the failure must be noticed
  // from results and not from an exception. The spy is restored before the check, or a failed
  // check would leave the store without effect for the tests that follow.
  const write = vi.spyOn(kvStore, 'updateItems').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await saveStandard();
  write.mockRestore();
  expect(messages).toEqual(['Failed to save. Please try again.']);
});

test.each([
  'no JSON',
  'null',
  '{"type":"quarterlyClass","lessons":{}}',
  '{"type":"standardBibleClass","standardLesson":{"title":5}}',
])('%s does not open, and changes nothing', async (body) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const studio = createStudio();
  const before = studio.get();
  const now = new Date().toISOString();
  const times = { createdAt: now, updatedAt: now };
  // The item is not in My Study, so loadCurriculum uses the one it was given. It must stop before
  // the first studio.set, and toBe checks that the state is the very same object as before.
  await loadCurriculum(studio, {
    id: 'x',
    category: 'curriculum',
    title: 'X',
    body,
    tags: [],
    ...times,
  });
  expect(messages).toEqual(['Failed to load curriculum data.']);
  expect(studio.get()).toBe(before);
});

async function exportedCourse(studio: Studio): Promise<File> {
  const files: BlobPart[] = [];
  // Every channel but 'file-write' is answered with a path, and the bytes are collected here
  // instead of going to a disk. The stub is taken away at the end, because with a host the
  // questions to the teacher would go to it too.
  vi.stubGlobal('quillmeridianHost', {
    invoke: async (channel: string, { bytes }: { bytes: BlobPart }) =>
      channel === 'file-write' ? files.push(bytes) : '/course.json',
  });
  await exportCurriculumJson(studio);
  vi.stubGlobal('quillmeridianHost', undefined);
  return new File(files, 'course.json');
}

test('an exported course comes back through My Study, once', async () => {
  const studio = createStudio();
  startClassType(studio, WEEKLY_COURSE.id);
  const lessons = [{ ...emptyCourseLesson(1), title: 'The wall', content: 'Neh 4' }];
  studio.set({ curriculumName: 'Nehemiah', book: 'Nehemiah', lessons });
  const file = await exportedCourse(studio);

  expect(await importBackup(file)).toBe('Imported 1 new document(s). 0 duplicates skipped.');
  // The same file a second time. It has no id of a document, so the import must recognise the
  // course by what is in it.
  expect(await importBackup(file)).toBe('Imported 0 new document(s). 1 duplicates skipped.');
  const [item, ...others] = listCurricula();
  if (!item) throw new Error('not imported');
  expect(others).toEqual([]);
  const opened = createStudio();
  await loadCurriculum(opened, item);
  expect(opened.get()).toMatchObject({ curriculumName: 'Nehemiah', book: 'Nehemiah', lessons });
  await saveCurriculum(opened);
  expect(listCurricula()).toHaveLength(1);
});

test('a saved course that is exported and read in again stays as it is, and the only one', async () => {
  const studio = createStudio();
  startClassType(studio, WEEKLY_COURSE.id);
  const lessons = [{ ...emptyCourseLesson(1), title: 'The wall', content: 'Neh 4' }];
  // numWeeks is not among the fields that exportCurriculumJson writes, so the file says less than
  // the document. The import must still take it for the same course and leave the fuller document
  // as it is.
  studio.set({ curriculumName: 'Nehemiah', book: 'Nehemiah', lessons, numWeeks: 13 });
  await saveCurriculum(studio);
  const saved = listCurricula();
  const message = await importBackup(await exportedCourse(studio));
  expect(message).toBe('Imported 0 new document(s). 1 duplicates skipped.');
  expect(listCurricula()).toEqual(saved);
});

test('a week of the character course opens at its age group, or else for children', async () => {
  const studio = createStudio();
  // Each call stores under the same id, so the second document replaces the first, and each is
  // opened in the same studio.
  const open = (body: object) => {
    const item = putMyStudyItem({
      id: 'week',
      category: 'curriculum',
      title: 'Week 5',
      body: JSON.stringify({ type: 'bibleCharacters', week: 5, ...body }),
      tags: [],
      createdAt: '',
      updatedAt: '',
    });
    return item && loadCurriculum(studio, item);
  };
  await open({ difficultyId: 'teen' });
  expect(studio.get()).toMatchObject({
    selectedCharacter: { week: 5 },
    selectedDifficulty: { id: 'teen' },
  });
  // Without a difficultyId there is no age level, and characterWeek falls back to 'elementary',
  // although 'teen' was chosen just before.
  await open({});
  expect(studio.get().selectedDifficulty?.id).toBe('elementary');
});

test('lessons of the older builder are carried over once, and a deleted one stays deleted', async () => {
  // One lesson with a verse, a point with its passage, a question and a quotation from a book. All
  // three entries below use it, and the checks tell them apart by id and title.
  const lesson = {
    memoryVerse: { reference: 'Acts 2:38', text: 'Repent' },
    sections: [
      {
        number: 1,
        title: 'The question',
        teachingBlocks: [
          {
            type: 'point',
            content: 'They asked',
            scripture: { reference: 'Acts 2:37', text: 'What' },
          },
          { type: 'discussion', content: 'Why?' },
          { type: 'quote', content: 'Hear', source: { bookId: 'lost', title: 'A Lost Book' } },
        ],
      },
    ],
  };
  kvStore.setItem(
    'quillmeridian_bible_class_creator',
    JSON.stringify({
      other: 1,
      savedLessons: [
        { id: 7, title: 'One', ageGroup: 'Youth Group', lesson },
        { id: 9, lesson },
      ],
      currentAiLesson: { aiLesson: lesson, aiLessonTitle: 'Grace' },
    }),
  );
  // Two saved lessons and the current draft make 3. The second call must see that the record was
  // carried over already.
  expect(await carryOverClassCreator()).toBe(3);
  expect(await carryOverClassCreator()).toBe(0);
  expect(getMyStudyItem('bcc-current')?.title).toBe('Grace (unsaved draft)');
  // Some parts land in two fields: the question is in the outline and under questions, and the
  // quotation in the outline and as a book. Both passages are joined in scripture, the verse
  // stands under objectives, and 'Youth Group' has become 'teens'.
  expect(JSON.parse(getMyStudyItem('bcc-7')?.body ?? '').standardLesson).toEqual({
    title: 'One',
    scripture: 'Acts 2:38; Acts 2:37',
    audience: 'teens',
    objectives: 'Memory verse: Acts 2:38 "Repent"',
    outline:
      '1. The question\n  - They asked\n      Acts 2:37: What\n  Discuss: Why?\n  Quote: "Hear" (A Lost Book)',
    questions: '1. Why?',
    application: '',
    books: [{ bookId: 'lost', title: 'A Lost Book', author: '', quote: 'Hear' }],
  });
  // The old record is marked and not removed. What else it had, here `other`, must still be there.
  const record = JSON.parse(kvStore.getItem('quillmeridian_bible_class_creator') ?? '');
  expect(record).toMatchObject({ other: 1, migratedToCurriculumStudio: expect.any(String) });

  // A document that the teacher deletes may not return with the next call, which therefore has to
  // go by the mark and not by which documents exist.
  removeMyStudyItem('bcc-9');
  expect(await carryOverClassCreator()).toBe(0);
  expect(getMyStudyItem('bcc-9')).toBeNull();
});
