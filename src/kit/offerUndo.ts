import { createObservable } from '@/utils/observable';

export interface Done {
  /** "Note deleted" */
  message: string;
  bringBack(): void;
  testid?: string;
  shownMs?: number;
}

/** What can still be taken back, the latest last. `UndoOffer` draws it. */
export const doneSteps = createObservable<{ steps: readonly Done[] }>({ steps: [] });

/**
 * Offers for a while to take back what was done, wherever the user is by then. Whoever deletes what
 * somebody has made calls this, or asks first.
 */
export function offerUndo(
  message: string,
  bringBack: () => void,
  notice?: Pick<Done, 'testid' | 'shownMs'>,
): void {
  doneSteps.set({ steps: [...doneSteps.get().steps, { message, bringBack, ...notice }] });
}
