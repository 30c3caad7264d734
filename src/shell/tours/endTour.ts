import { emit } from '@contract/events';
import { runningTour } from '@/kit/tours/runningTour';
import { studyTourRecord } from '@/kit/tours/startTour';
import { returnFromTour } from '@/shared/documents/writing/tourDocument';
import { kvStore } from '@/store/kvStore';
import { saveAll } from '@/store/saveAll';
import { tryTo } from '@/utils/errorReports';

/** The user has finished it, or skips the rest. */
export async function endTour(isFinished: boolean): Promise<void> {
  const { tour } = runningTour.get();
  if (!tour) return;
  runningTour.set({ tour: null });
  if (tour.name !== 'study') {
    const name = tour.name.toLowerCase().replace(/[^a-z]+/g, '_');
    if (isFinished)
      tryTo("save the tour's state", () => kvStore.setItem(`qm_tour_done_${name}`, '1'));
    return;
  }
  if (isFinished)
    tryTo("save the tour's state", () =>
      studyTourRecord.update((record) => ({ ...record, done: true })),
    );
  emit('qm-sheet-insert-close');
  // What was last written in the tour's document tells whether it stays.
  await saveAll();
  returnFromTour();
}
