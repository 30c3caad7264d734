/*
 * Runs the plan functions against the real store and checks the readings, labels and progress that
 * come out. Each test starts from an empty store and looks at the stored plan again after a
 * change, because changes replace the plan object instead of altering it. The expected counts
 * follow from equal groups: the size is rounded up, so there can be fewer readings than days.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { type ReadingPlan, readingPlans } from '@/store/readingPlans';
import { undoable } from '@/store/undoable';
import { READING_PLAN_PRESETS } from './presets';
import {
  addPlanDivision,
  createBiblePlan,
  createLibraryPlan,
  nextReading,
  planProgress,
  removePlanDivision,
  startPresetPlan,
  togglePlanDivision,
  updatePlan,
} from './readingPlans';

/**
 * Has 50 chapters, the number behind the counts below.
 */
const genesis = { type: 'book', book: 'Genesis' } as const;
const tracts = { bookId: '7', bookTitle: 'Tracts', divisionMode: 'calendar' } as const;

/** How many readings, and the last. */
const summary = ({ divisions }: ReadingPlan) => [divisions.length, divisions.at(-1)?.label];
/**
 * An edit that began from the title now in the store. It is built before updatePlan runs, so it
 * reads the title from before the change.
 */
const titled = (title: string) => ({ typed: { title }, read: { title: newest().title } });
/**
 * New plans are put first, so index 0 is the one made last. It has to be called afresh after each
 * change.
 */
const newest = () => readingPlans.get().plans[0] as ReadingPlan;

// The void keeps the hook from returning a value, as vitest would run a returned function as a
// cleanup.
beforeEach(() => void kvStore.clearAll());

test('the ready-made plans', () => {
  const plans = READING_PLAN_PRESETS.map(({ id }) => startPresetPlan(id) as ReadingPlan);
  expect(plans.map(summary)).toEqual([
    [298, 'Day 298: Revelation 22'],
    [233, 'Day 233: Malachi 4'],
    [87, 'Day 87: Revelation 21 – Revelation 22'],
    [46, 'Day 46: Proverbs 31'],
    [30, 'Day 30: John 20 – John 21'],
    [44, 'Day 44: Philemon 1'],
  ]);
  // Four chapters a day: twelve days cover Genesis 1 to 48, and the thirteenth runs over the end
  // of the book into Job.
  expect(plans[0]?.divisions[12]?.label).toBe('Day 13: Genesis 49 – Job 2');
  expect(readingPlans.get().plans.map(({ id }) => id)).toEqual(plans.map(({ id }) => id).reverse());
});

// Without a number, 30 days apply: ceil(50 / 30) = 2 chapters each, so 25 readings. A number of -5
// is raised to one day, which takes all 50 chapters. A chunk of 0 falls back to 3, giving 17
// readings with two chapters in the last. Manual makes none.
test.each([
  ['calendar', undefined, 25, 'Day 25: Genesis 49 – Genesis 50'],
  ['calendar', -5, 1, 'Day 1: Genesis 1 – Genesis 50'],
  ['chunk', 0, 17, 'Session 17: Genesis 49 – Genesis 50'],
  ['manual', 30, 0, undefined],
] as const)('Genesis by %s with %s', (divisionMode, targetUnits, count, last) => {
  expect(summary(createBiblePlan({ scope: genesis, divisionMode, targetUnits }))).toEqual([
    count,
    last,
  ]);
});

// 20 pages in 7 days make ceil(20 / 7) = 3 a day, with two left for the last. An empty unit name
// becomes "section", and a single unit is still written as a range. The huge total is cut to
// 20,000, which two days share equally.
test.each([
  [20, 7, 'page', 7, 'Day 7: pages 19–20'],
  [9, 9, '', 9, 'Day 9: sections 9–9'],
  [0, 7, 'page', 0, undefined],
  [1e12, 2, 'page', 2, 'Day 2: pages 10001–20000'],
])('%i units of a library book in %i days', (totalUnits, targetUnits, unitName, count, last) => {
  const plan = createLibraryPlan({ ...tracts, totalUnits, targetUnits, unitName });
  expect([plan.title, ...summary(plan)]).toEqual(['Tracts reading plan', count, last]);
});

test('a plan that is divided again keeps the chapters that were read', () => {
  const { id, divisions } = createBiblePlan({ scope: genesis, divisionMode: 'calendar' });
  // Ticks days 1 to 3 of two chapters each, so Genesis 1 to 6 are read.
  for (const division of divisions.slice(0, 3)) togglePlanDivision(id, division.id);
  // 26 days still give two chapters a day, so the same 25 readings come out and three are done.
  updatePlan(newest(), titled('Beginnings'), 26);
  expect([newest().title, planProgress(newest())]).toEqual([
    'Beginnings',
    { done: 3, total: 25, pct: 12 },
  ]);
  // Now five chapters a day: day 1 is wholly read, while day 2 has only Genesis 6 behind it and
  // stays open with that chapter noted.
  updatePlan(newest(), titled('Beginnings'), 10);
  expect(planProgress(newest())).toEqual({ done: 1, total: 10, pct: 10 });
  expect(nextReading(newest())).toMatchObject({
    label: 'Day 2: Genesis 6 – Genesis 10',
    read: ['Genesis 6'],
  });
  // The noted chapter was not lost: Genesis 1 to 5 from the finished day and 6 from the note fill
  // the first three days again.
  updatePlan(newest(), titled('Beginnings'), 25);
  expect(planProgress(newest()).done).toBe(3);
});

test('chapters that the reader has listed are known when a plan is divided', () => {
  const { id } = createBiblePlan({ scope: genesis, divisionMode: 'manual' });
  // Abbreviated and full book names both count; a text that names no passage adds nothing.
  // Chapters 1 to 4 fill two of the 25 days.
  for (const label of ['Gen 1-3', 'Genesis 4', 'A tract']) addPlanDivision(id, label);
  for (const division of newest().divisions) togglePlanDivision(id, division.id);
  updatePlan(newest(), titled('Beginnings'), 25);
  expect(planProgress(newest())).toEqual({ done: 2, total: 25, pct: 8 });
});

test('readings are added to a plan and taken out of it', () => {
  const { id } = createBiblePlan({ scope: genesis, divisionMode: 'manual' });
  addPlanDivision(id, 'John 1-3');
  // The empty label is named by its place when it is added, and keeps the name "Reading 2" after
  // the first one is gone.
  addPlanDivision(id, '');
  removePlanDivision(id, newest().divisions[0]?.id ?? '');
  expect(newest().divisions.map(({ label }) => label)).toEqual(['Reading 2']);
});

test('readings that a teacher has written come back after a slip', () => {
  const { id } = createBiblePlan({ scope: genesis, divisionMode: 'manual' });
  for (const label of ['Genesis 1, and draw it', 'Ask your father']) addPlanDivision(id, label);
  const { divisions } = newest();
  const bringReadingBack = undoable(() => removePlanDivision(id, divisions[0]?.id ?? ''));
  bringReadingBack();
  expect(newest().divisions).toEqual(divisions);
  const bringAllBack = updatePlan(newest(), titled('Homework'), 10);
  expect(newest().divisions).toHaveLength(10);
  // This brings back the readings alone; the new title stays.
  bringAllBack();
  expect(newest()).toMatchObject({ title: 'Homework', divisions });
});

// One value is valid JSON of the wrong shape, the other is cut off. Starting a plan works in both
// cases, and the old text is kept word for word under a key of its own.
test.each(['{"plans":"none"}', '{"plans":[{"id"'])('the damaged value %s is kept', (text) => {
  kvStore.setItem(readingPlans.key, text);
  startPresetPlan('nt');
  expect(readingPlans.get().plans).toHaveLength(1);
  const copies = kvStore.listKeys().keys.filter((key) => key.startsWith('qm_damaged'));
  expect(copies.map((key) => kvStore.getItem(key))).toEqual([text]);
});
