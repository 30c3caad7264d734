import { useSelected } from '@/utils/observable';
import { type Done, doneSteps } from './offerUndo';
import { UndoNotice } from './UndoNotice';

/** The offer to take back the latest step, and then the one before it. */
export function UndoOffer() {
  const steps = useSelected(doneSteps, (it) => it.steps);
  const latest = steps.at(-1);
  if (!latest) return null;

  function undo({ bringBack }: Done): void {
    doneSteps.set({ steps: steps.slice(0, -1) });
    bringBack();
  }

  /** The notice of a step that was undone has given way to that of the step before. */
  function close(done: Done): void {
    if (doneSteps.get().steps.at(-1) === done) doneSteps.set({ steps: [] });
  }

  return (
    <UndoNotice
      key={steps.length}
      isKept
      message={latest.message}
      testid={latest.testid}
      shownMs={latest.shownMs}
      onUndo={() => undo(latest)}
      onClose={() => close(latest)}
    />
  );
}
