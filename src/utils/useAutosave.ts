import { useLayoutEffect, useMemo, useState } from 'react';
import { type Autosave, type AutosaveOptions, createAutosave, type SaveStatus } from './autosave';

const SAVED: SaveStatus = { state: 'saved' };

/**
 * An editor's autosave. It also flushes on unmount, and when `id` changes: the last document's change is
 * then saved by the last document's `save`.
 */
export function useAutosave<T>({
  id,
  restMs,
  save,
}: Omit<AutosaveOptions<T>, 'onStatus'>): Omit<Autosave<T>, 'close'> & { status: SaveStatus } {
  const [statuses, setStatuses] = useState<Record<string, SaveStatus>>({});

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `save` is handed over below.
  const { autosave, latest } = useMemo(() => {
    const latest = { save };
    const autosave = createAutosave<T>({
      id,
      restMs,
      save: (value) => latest.save(value),
      onStatus: (status) => setStatuses((others) => ({ ...others, [id]: status })),
    });
    return { autosave, latest };
  }, [id, restMs]);

  useLayoutEffect(() => {
    latest.save = save;
  });

  // A layout effect ends while the editor's elements are still there for `save` to read.
  useLayoutEffect(() => autosave.close, [autosave]);

  const { schedule, flush, cancel } = autosave;
  return { schedule, flush, cancel, status: statuses[id] ?? SAVED };
}
