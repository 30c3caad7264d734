import { on } from '@contract/events';
import { useEffect, useState } from 'react';

/** Null until it is known. The index is read in idle time, and again when content has been built. */
export function usePeopleAvailable(): boolean | null {
  const [isAvailable, setAvailable] = useState<boolean | null>(null);

  useEffect(() => {
    const check = () =>
      import('@/shared/library/people/peopleIndex')
        .then(({ checkPeopleAvailable }) => checkPeopleAvailable())
        .then(setAvailable, () => setAvailable(false));
    const checkWhenIdle = () => void globalThis.requestIdleCallback?.(check, { timeout: 2000 });
    checkWhenIdle();
    return on('qm-content-changed', checkWhenIdle);
  }, []);

  return isAvailable;
}
