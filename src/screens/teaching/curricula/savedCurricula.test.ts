import { beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { getMyStudyItem, putMyStudyItem, removeMyStudyItem } from '@/store/study/myStudy';
import { listSetAside } from '@/store/sync/bringBack';
import { EMPTY_SOCRATIC_LESSON, EMPTY_STANDARD_LESSON } from '../lessons/lesson';
import { createStudio, startClassType, unsavedWork } from '../studio/studioState';
import { carryOverClassCreator } from './carryOver';
import { keepWorkOf } from './keptWork';
import { listCurricula, loadCurriculum, quickSave, saveCurriculum } from './savedCurricula';

const messages: string[] = [];
beforeEach(() => {
  messages.length = 0;
  vi.stubGlobal('alert', (text: string) => messages.push(text));
  for (const { id } of listCurricula()) removeMyStudyItem(id);
});

const standardLesson = { ...EMPTY_STANDARD_LESSON, title: 'Baptism', outline: 'I. Acts 2' };
const saveStandard = () =>
  quickSave(createStudio(), 'standardBibleClass', 'Baptism', { standardLesson });

test('a lesson is saved under its title, and opens complete', async () => {
  await quickSave(createStudio(), 'standardBibleClass', ' ', {});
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

test('a saved class takes the place of unsaved work only when the user agrees', async () => {
  await saveStandard();
  const [item] = listCurricula();
  if (!item) throw new Error('not saved');
  const studio = createStudio();
  const confirm = vi.fn(() => false);
  vi.stubGlobal('confirm', confirm);
  const mine = { ...EMPTY_STANDARD_LESSON, outline: 'An hour of work' };
  studio.set({ standardLesson: mine, curriculumName: 'Acts' });
  await loadCurriculum(studio, item);
  expect(studio.get()).toMatchObject({ mode: 'selector', standardLesson: mine });
  confirm.mockReturnValue(true);
  await loadCurriculum(studio, item);
  expect(studio.get()).toMatchObject({ standardLesson, curriculumName: 'Acts' });
  await loadCurriculum(studio, item);
  expect(confirm).toHaveBeenCalledTimes(2);
});

test('what was not saved is there when the studio opens again, and what was saved is not', async () => {
  const reopened = () => {
    const studio = createStudio();
    keepWorkOf(studio).bringBack();
    return studio;
  };
  const studio = createStudio();
  const kept = keepWorkOf(studio);
  startClassType(studio, 'weeklyCourse');
  studio.set({ standardLesson, curriculumName: 'Acts' });
  kept.save();
  const { curriculumName, lessons, ...state } = reopened().get();
  expect([curriculumName, lessons.length]).toEqual(['Acts', 13]);
  expect(state).toMatchObject({ mode: 'selector', standardLesson });

  await quickSave(studio, 'standardBibleClass', 'Baptism', { standardLesson });
  kept.save();
  expect(reopened().get()).toMatchObject({
    standardLesson: EMPTY_STANDARD_LESSON,
    curriculumName: 'Acts',
  });
  expect(await saveCurriculum(studio)).toBe(true);
  kept.save();
  expect(unsavedWork(reopened())).toEqual({});
});

test('two tabs with one unsaved lesson go on with the same words, and lose none of others', () => {
  kvStore.clearAll();
  const openTab = () => {
    const studio = createStudio();
    const kept = keepWorkOf(studio);
    kept.bringBack();
    const write = (outline: string) => {
      studio.set({ standardLesson: { ...studio.get().standardLesson, outline } });
      kept.save();
    };
    return { studio, kept, write, outline: () => studio.get().standardLesson.outline };
  };
  const [first, early] = [openTab(), openTab()];
  first.write('one');
  const second = openTab();
  const stops = [first, second, early].map(({ kept }) => kept.follow());
  second.write('one two');
  first.write(`${first.outline()} three`);
  expect([first, second, early].map((tab) => tab.outline())).toEqual([
    'one two three',
    'one two three',
    '',
  ]);

  early.studio.set({ socraticLesson: { ...EMPTY_SOCRATIC_LESSON, title: 'Mercy' } });
  early.kept.save();
  expect(openTab().studio.get()).toMatchObject({
    standardLesson: { outline: 'one two three' },
    socraticLesson: { title: 'Mercy' },
  });
  early.write('another lesson');
  expect(listSetAside().map(({ text }) => text)).toEqual(['one two three']);
  expect(first.outline()).toBe('one two three');
  for (const stop of stops) stop();
});

test('a lesson of another kind with the same title is kept as a copy', async () => {
  const socraticLesson = { ...EMPTY_SOCRATIC_LESSON, scripture: 'Romans 6' };
  await quickSave(createStudio(), 'socraticBibleClass', 'Baptism', { socraticLesson });
  const [first] = listCurricula();
  await saveStandard();
  const saved = listCurricula();
  expect(saved).toHaveLength(2);
  expect(saved.find(({ id }) => id === first?.id)).toMatchObject({
    createdAt: first?.createdAt,
    curriculumType: 'standardBibleClass',
  });
  expect(saved.find(({ title }) => title === 'Baptism (earlier copy)')?.body).toBe(first?.body);
});

test('a save that did not reach the store is called a failure', async () => {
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

test('a week of the character course opens at its age group, or else for children', async () => {
  const studio = createStudio();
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
  await open({});
  expect(studio.get().selectedDifficulty?.id).toBe('elementary');
});

test('lessons of the older builder are carried over once, and a deleted one stays deleted', async () => {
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
  expect(await carryOverClassCreator()).toBe(3);
  expect(await carryOverClassCreator()).toBe(0);
  expect(getMyStudyItem('bcc-current')?.title).toBe('Grace (unsaved draft)');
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
  const record = JSON.parse(kvStore.getItem('quillmeridian_bible_class_creator') ?? '');
  expect(record).toMatchObject({ other: 1, migratedToCurriculumStudio: expect.any(String) });

  removeMyStudyItem('bcc-9');
  expect(await carryOverClassCreator()).toBe(0);
  expect(getMyStudyItem('bcc-9')).toBeNull();
});
