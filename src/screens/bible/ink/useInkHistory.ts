import { useState } from 'react';
import { changeInk, type InkChange, type InkItem, type PlacedInk } from '@/store/ink';
import { countStep } from '@/utils/undoHistory';
import { keyOfRow, rowsOnView } from './inkAnchor';

/** What one gesture has changed, and the chapter that was on view. */
interface Step extends InkChange {
  key: string;
}

/** Ink beside all verses has no key. It lasts only while the user draws. */
export const NO_VERSE = { key: '', verse: '' };

export interface InkHistory {
  /** The ink beside all verses. */
  loose: readonly InkItem[];
  canUndo: boolean;
  change(step: Step): void;
  undo(): void;
  /** Drops what belongs to no verse; the rest can still be undone. */
  endDrawing(): void;
}

export function useInkHistory(): InkHistory {
  const [loose, setLoose] = useState<readonly InkItem[]>([]);
  const [steps, setSteps] = useState<readonly Step[]>([]);

  function apply({ added, removed }: InkChange): void {
    const stored = { added: added.filter(isStored), removed: removed.filter(isStored) };
    if (stored.added.length + stored.removed.length > 0) changeInk(stored);
    const gone = new Set(removed.map(({ item }) => item.id));
    const isLoose = (placed: PlacedInk) => !isStored(placed);
    setLoose((now) => [
      ...now.filter(({ id }) => !gone.has(id)),
      ...added.filter(isLoose).map(({ item }) => item),
    ]);
  }

  return {
    loose,
    canUndo: steps.length > 0,
    change(step) {
      countStep();
      apply(step);
      setSteps((now) => [...now, step]);
    },
    undo() {
      // A stroke of a chapter that has gone from view must not vanish unseen.
      const keys = new Set(['', ...rowsOnView().map(keyOfRow)]);
      const last = steps.findLast(({ key }) => keys.has(key));
      if (!last) return;
      apply({ added: last.removed, removed: last.added });
      setSteps(steps.filter((step) => step !== last));
    },
    endDrawing() {
      setLoose([]);
      setSteps((now) =>
        now
          .map((step) => ({
            ...step,
            added: step.added.filter(isStored),
            removed: step.removed.filter(isStored),
          }))
          .filter(({ added, removed }) => added.length + removed.length > 0),
      );
    },
  };
}

function isStored({ key }: PlacedInk): boolean {
  return key !== '';
}
