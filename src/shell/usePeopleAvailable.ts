import { on } from '@contract/events';
import { useEffect, useState } from 'react';
import { failedTo } from '@/utils/errorReports';

/** Null until it is known. The index is read in idle time, and again when content has been built. */
export function usePeopleAvailable(): boolean | null {
  const [isAvailable, setAvailable] = useState<boolean | null>(null);

  useEffect(() => {
    const check = () =>
      import('@/shared/library/people/peopleIndex')
        .then(({ checkPeopleAvailable }) => checkPeopleAvailable())
        .catch(failedTo('look for the people', false))
        .then(setAvailable);
    const checkWhenIdle = () => void globalThis.requestIdleCallback?.(check, { timeout: 2000 });
    checkWhenIdle();
    return on('qm-content-changed', checkWhenIdle);
  }, []);

  return isAvailable;
}
