/*
 * Makes, changes and describes reading plans in the store. A new plan's chapters or units are
 * divided into groups, each group becomes a labelled reading, and addPlan puts the result first in
 * the list. Later changes go through changePlans, which builds new arrays and objects rather than
 * altering the stored ones. A reading keeps no list of its chapters: when a plan is divided again,
 * readChapters recovers them from the label. The label format written by toDivisions and
 * rangeLabel and the parsing there must therefore change together.
 */
import { readPassages } from '@core/search/passages';
import { type Edit, withEdit } from '@/store/edits';
import {
  type DivisionMode,
  type PlanDivision,
  type PlanScope,
  type ReadingPlan,
  readingPlans,
} from '@/store/readingPlans';
import { newRecordId, randomLetters } from '@/utils/ids';
import { divide, rangeLabel, scopeChapters } from './division';
import { READING_PLAN_PRESETS } from './presets';

/** Far more than any book has, and few enough to draw and to store. */
const MOST_UNITS = 20_000;

interface Division {
  divisionMode: DivisionMode;
  /** How many days, or how much in one reading. Without it there is a usual number. */
  targetUnits?: number;
}

interface NewBiblePlan extends Division {
  title?: string;
  scope: PlanScope;
}

interface NewLibraryPlan extends Division {
  title?: string;
  bookId: string;
  bookTitle: string;
  totalUnits: number;
  /** "chapter", "page" … */
  unitName?: string;
}

export function createBiblePlan(plan: NewBiblePlan): ReadingPlan {
  const { title, scope, divisionMode, targetUnits } = plan;
  // With || a 0 or NaN from an empty or unreadable field takes the usual number too. A negative
  // number passes, and the division raises it to 1.
  const count = targetUnits || (divisionMode === 'calendar' ? 30 : 3);
  const groups = divide(scopeChapters(scope), divisionMode, count);
  return addPlan({
    title: title || 'Bible reading plan',
    source: { kind: 'bible', scope },
    divisionMode,
    divisions: toDivisions(divisionMode, groups.map(rangeLabel)),
  });
}

export function createLibraryPlan(plan: NewLibraryPlan): ReadingPlan {
  const { title, bookId, bookTitle, divisionMode, totalUnits, targetUnits, unitName } = plan;
  // NaN and negative totals become 0 and give a plan without readings; fractions are cut off. The
  // upper limit has to apply before the array is built, as its length comes straight from what was
  // typed.
  const unitCount = Math.min(Math.max(Math.floor(totalUnits) || 0, 0), MOST_UNITS);
  const units = Array.from({ length: unitCount }, (_, at) => at + 1);
  const count = targetUnits || (divisionMode === 'calendar' ? 7 : 10);
  const ranges = divide(units, divisionMode, count).map(
    (group) => `${unitName || 'section'}s ${group[0]}–${group.at(-1)}`,
  );
  return addPlan({
    title: title || `${bookTitle || 'Book'} reading plan`,
    source: { kind: 'library', bookId, bookTitle },
    divisionMode,
    divisions: toDivisions(divisionMode, ranges),
  });
}

export function startPresetPlan(presetId: string): ReadingPlan | undefined {
  const preset = READING_PLAN_PRESETS.find(({ id }) => id === presetId);
  if (!preset) return undefined;
  const { title, scope, days } = preset;
  return createBiblePlan({ title, scope, divisionMode: 'calendar', targetUnits: days });
}

/**
 * Only a Bible plan can be divided again. The chapters that were read stay read. The plan is the one that
 * was edited: it comes back if it was deleted meanwhile. Gives what brings the readings from before back.
 */
export function updatePlan(
  edited: ReadingPlan,
  title: Edit<{ title: string }>,
  readings?: number,
): () => void {
  const planId = edited.id;
  // A deleted plan returns as it was when editing began, at the top of the list. This must come
  // before the lines below, which find the plan by id.
  changePlans((plans) => (plans.some(({ id }) => id === planId) ? plans : [edited, ...plans]));
  // Taken after the plan is surely in the list and before it is divided, so it holds exactly the
  // readings that the returned function restores.
  const before = readingsOf(planId);
  changePlan(planId, (plan) => {
    const updatedAt = new Date().toISOString();
    const renamed = { ...withEdit(readingPlans.key, plan, title), updatedAt };
    // No number, or 0, means a new name and nothing else. A library plan stops here as well,
    // because its source does not hold the number of units.
    if (!readings || plan.source.kind !== 'bible') return renamed;
    const chapters = scopeChapters(plan.source.scope);
    // Collected from the old readings, which the new ones are about to replace.
    const read = readChapters(plan, chapters);
    // The number counts days here whatever the plan's mode. A chunk plan keeps its mode and its
    // "Session" labels.
    const groups = divide(chapters, 'calendar', readings);
    const divisions = toDivisions(plan.divisionMode, groups.map(rangeLabel)).map((division, at) => {
      const known = (groups[at] ?? []).filter((chapter) => read.has(chapter));
      // Groups are never empty, so a match in length means that every chapter was read. With five
      // chapters a day and Genesis 1 to 6 read, day 1 is done, and day 2 is left open with Genesis
      // 6 in its read list.
      if (known.length === groups[at]?.length) return { ...division, done: true };
      return known.length > 0 ? { ...division, read: known } : division;
    });
    return { ...renamed, divisions };
  });
  // If the plan has been deleted by then, no id matches and nothing changes. The title is not
  // taken back.
  return () => changeDivisions(planId, () => before);
}

/** Those of the plan's chapters that stand in a reading that is done, or were read before it was made. */
function readChapters({ divisions }: ReadingPlan, chapters: string[]): Set<string> {
  const read = divisions.flatMap(({ label, done, read }) => {
    // An open reading counts only for the chapters noted on it by an earlier division.
    if (!done) return read ?? [];
    // "Day 13: Genesis 49 – Job 2" gives "Genesis 49" and "Job 2". A reading of one chapter has no
    // dash, so the last is the same as the first.
    const [first = '', last = first] = label.replace(/^(Day|Session) \d+: /, '').split(' – ');
    const [start, end] = [chapters.indexOf(first), chapters.indexOf(last)];
    // The slice follows the order of the plan's scope, so the range above can cross from one book
    // to the next; the + 1 takes in the last chapter. A label that does not start with a known
    // chapter was typed by hand and is parsed as such.
    return start < 0 ? typedChapters(label) : chapters.slice(start, end + 1);
  });
  return new Set(read);
}

/** "John 1-3", as readers write it themselves. */
function typedChapters(label: string): string[] {
  const passages = readPassages(label) ?? [];
  // A passage with a verse is part of a chapter, so it does not mark the chapter as read.
  const chapters = passages.filter(({ verse }) => verse === undefined);
  return chapters.map(({ book, chapter }) => `${book} ${chapter}`);
}

export function nextReading({ divisions }: ReadingPlan): PlanDivision | undefined {
  // The first gap in the list, even when later readings are done already.
  return divisions.find(({ done }) => !done);
}

export function deletePlan(planId: string): void {
  changePlans((plans) => plans.filter(({ id }) => id !== planId));
}

export function togglePlanDivision(planId: string, divisionId: string): void {
  changeDivisions(planId, (divisions) =>
    divisions.map((it) => (it.id === divisionId ? { ...it, done: !it.done } : it)),
  );
}

export function removePlanDivision(planId: string, divisionId: string): void {
  // The others keep their labels, so the day numbers can have a gap afterwards.
  changeDivisions(planId, (divisions) => divisions.filter(({ id }) => id !== divisionId));
}

export function addPlanDivision(planId: string, label: string): void {
  changeDivisions(planId, (divisions) => [
    ...divisions,
    newDivision(label || `Reading ${divisions.length + 1}`),
  ]);
}

export function planProgress({ divisions }: ReadingPlan) {
  const total = divisions.length;
  const done = divisions.filter((division) => division.done).length;
  // The test avoids 0 / 0, which would give NaN. The percentage is rounded to a whole number: 3 of
  // 25 is 12, and 1 of 298 is 0.
  return { done, total, pct: total > 0 ? Math.round((done / total) * 100) : 0 };
}

export function planSourceLabel({ source, divisionMode }: ReadingPlan): string {
  if (source.kind !== 'bible') return source.bookTitle || 'Library book';
  // Its readings may be anywhere.
  if (divisionMode === 'manual') return 'Bible';
  const { scope } = source;
  switch (scope.type) {
    case 'whole':
      return 'Whole Bible';
    case 'testament':
      return scope.which === 'ot' ? 'Old Testament' : 'New Testament';
    case 'book':
      return scope.book;
    // Covers a chosen list of books, which has no short name.
    default:
      return 'Bible';
  }
}

function addPlan(parts: Omit<ReadingPlan, 'id' | 'createdAt'>): ReadingPlan {
  const id = `${newRecordId('rp_', 0)}_${randomLetters(4)}`;
  const plan = { id, createdAt: new Date().toISOString(), ...parts };
  // Newest first; the screen shows the plans in this order.
  changePlans((plans) => [plan, ...plans]);
  return plan;
}

function readingsOf(planId: string): PlanDivision[] {
  return readingPlans.get().plans.find(({ id }) => id === planId)?.divisions ?? [];
}

function changePlans(change: (plans: ReadingPlan[]) => ReadingPlan[]): void {
  // The spread keeps whatever else is stored beside the plans.
  readingPlans.update((stored) => ({ ...stored, plans: change(stored.plans) }));
}

function changePlan(planId: string, change: (plan: ReadingPlan) => ReadingPlan): void {
  // An id that is not in the list leaves every plan as it is, without an error.
  changePlans((plans) => plans.map((plan) => (plan.id === planId ? change(plan) : plan)));
}

function changeDivisions(
  planId: string,
  change: (divisions: PlanDivision[]) => PlanDivision[],
): void {
  changePlan(planId, (plan) => ({ ...plan, divisions: change(plan.divisions) }));
}

function toDivisions(mode: DivisionMode, ranges: string[]): PlanDivision[] {
  // Manual falls under "Session" as well, which shows when such a plan is divided. Both words are
  // in the pattern that readChapters strips, so a third would have to be added there.
  const word = mode === 'calendar' ? 'Day' : 'Session';
  return ranges.map((range, at) => newDivision(`${word} ${at + 1}: ${range}`));
}

function newDivision(label: string): PlanDivision {
  // Readings are found by this id and not by their label, so two with the same text can be ticked
  // and deleted apart.
  return { id: `d_${randomLetters(6)}`, label, done: false };
}
