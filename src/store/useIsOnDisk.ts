import { on } from '@contract/events';
import { useEffect, useState } from 'react';
import { kvStore } from './kvStore';

/**
 * False while the disk refuses what was written, in whichever window. The store has it all the same, so
 * whoever shows "Saved" asks here too, or `kvStore.isOnDisk()` for a message that passes by.
 */
export function useIsOnDisk(): boolean {
  const [isOnDisk, setOnDisk] = useState(kvStore.isOnDisk);
  useEffect(() => {
    const update = () => setOnDisk(kvStore.isOnDisk());
    const stops = [on('qm-disk-changed', update), on('qm-store-refused', update)];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);
  return isOnDisk;
}
