/*
 * Measures the teaching screen with a year-long course that is written into the profile before the
 * workbench starts. The first figure runs from a click in the navigation until the list of saved
 * courses is drawn. The second is the median time of a letter typed into one lesson, and depends
 * on the clicks that open the course, the week and the field. Each waits for a quiet machine
 * beforehand.
 */
import { storeFile, writeFiles } from '../e2e/largeProfile';
import { type Figure, figure } from './figures';
import { timeToShow, typingTime } from './typing';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench } from './workbench';

const WEEKS = 52;
const SENTENCE = 'Then they that gladly received his word were baptized. ';

function longCourse() {
  const lessons = Array.from({ length: WEEKS }, (_, n) => ({
    week: n + 1,
    title: `Acts - Week ${n + 1}`,
    scripture: 'Acts 2:41',
    objectives: SENTENCE,
    content: SENTENCE.repeat(40),
    questions: SENTENCE.repeat(4),
  }));
  const time = '2026-01-01T00:00:00.000Z';
  return {
    id: 'course',
    category: 'curriculum',
    title: 'A year in Acts',
    body: JSON.stringify({ type: 'weeklyCourse', book: 'Acts', numWeeks: WEEKS, lessons }),
    createdAt: time,
    updatedAt: time,
    curriculumType: 'weeklyCourse',
  };
}

export async function benchTeaching(): Promise<Figure[]> {
  const profile = newFolder();
  // The list of ids has to name the same id as the course's own key, here `course`.
  writeFiles(profile, [
    storeFile('quillmeridian_my_study:course', longCourse()),
    storeFile('quillmeridian_my_study_ids', ['course']),
  ]);
  const page = await openWorkbench(profile);
  await page.locator('[data-qm-nav="BIBLE TEXTS"]').click();
  await page.evaluate(() => settled());
  await machineIsQuiet();
  const opening = await page.evaluate(timeToShow, [
    '[data-qm-nav="CURRICULUM_STUDIO"]',
    '[data-testid="saved-curricula"]',
  ]);

  await page.getByRole('button', { name: 'A year in Acts' }).click();
  await page.getByRole('button', { name: 'Acts - Week 26' }).click();
  await page.getByLabel('Lesson Content / Outline').click();
  // `typingTime` types wherever the caret is, so this click on the field must be the last one.
  await machineIsQuiet();
  return [
    figure('the Curriculum Studio opened beside the Bible', opening, 'ms'),
    figure('a letter typed in a course of 52 lessons', await typingTime(page), 'ms'),
  ];
}
