/** The plans that Reading Plans changes, and My Study lists. They stay on this device. */
import { recordsWith } from './fields';
import { kvStore } from './kvStore';
import { storedValue } from './storedValue';

/** What of the Bible a plan covers; "books" are read in the order given. */
export type PlanScope =
  | { type: 'whole' }
  | { type: 'testament'; which: 'ot' | 'nt' }
  | { type: 'book'; book: string }
  | { type: 'books'; books: string[] };

export type DivisionMode = 'calendar' | 'chunk' | 'manual';

export type PlanSource =
  | { kind: 'bible'; scope: PlanScope }
  /** The id, as text, is empty where no book was chosen. */
  | { kind: 'library'; bookId: string; bookTitle: string };

/** One reading. */
export interface PlanDivision {
  id: string;
  /** "Day 1: Genesis 1 – Genesis 4" */
  label: string;
  done: boolean;
  /** Those of its chapters that were read when the plan was divided otherwise. */
  read?: string[];
}

export interface ReadingPlan {
  id: string;
  title: string;
  createdAt: string;
  updatedAt?: string;
  source: PlanSource;
  divisionMode: DivisionMode;
  divisions: PlanDivision[];
}

const KEY = 'qm_reading_plans';

kvStore.migrateKeysFromLocalStorage([KEY]);

/** The newest first. */
export const readingPlans = storedValue(KEY, {
  fallback: { plans: [] },
  normalize: (stored: { plans: ReadingPlan[] }) => ({
    plans: recordsWith(stored.plans, { title: '', source: {} as PlanSource, divisions: [] }).map(
      (plan) => ({ ...plan, divisions: recordsWith(plan.divisions, { label: '' }) }),
    ),
  }),
  event: 'qm-reading-plans-changed',
});
