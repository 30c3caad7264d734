import { createObservable } from '@/utils/observable';

/** The tours of one screen each, by its module key. */
const SCREEN_TOURS = [
  'BIBLE TEXTS',
  'CHAPTER_AND_VERSE',
  'DEBATES',
  'LIBRARY',
  'MEMORIZE',
  'MORPH SEARCH',
  'MY_STUDY',
  'NOTES',
  'ORIGINAL LANGUAGES',
  'READING PLANS',
  'SERMON CREATOR',
  'START_WRITING',
  'STUDY WORKFLOWS',
  'TIMELINE',
  'WORD STUDY',
] as const;

export type ScreenTour = (typeof SCREEN_TOURS)[number];

export interface RunningTour {
  /** "study" leads through the whole work, from the library to a written piece. */
  name: ScreenTour | 'study';
  /** Counts the tours of this page: the same one may be started again. */
  run: number;
  step: number;
  /** What the study tour gathers on. */
  sheetId: string | null;
}

/** The guided tour that leads through this page's screens. */
export const runningTour = createObservable<{ tour: RunningTour | null }>({ tour: null });

export function setTourStep(step: number): void {
  const { tour } = runningTour.get();
  if (tour) runningTour.set({ tour: { ...tour, step } });
}
