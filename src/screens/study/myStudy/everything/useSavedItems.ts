import type { SavedItem } from '@contract/savedItem';
import { useEffect, useRef, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { failedTo } from '@/utils/errorReports';
import { followMyStudy } from '../followMyStudy';
import { collectSavedItems } from './collectSavedItems';

interface SavedItems {
  items: SavedItem[];
  isLoading: boolean;
}

/** Everything that the user has saved, read again whenever the list comes into view. */
export function useSavedItems(loader: typeof collectSavedItems = collectSavedItems): SavedItems {
  const [items, setItems] = useState<SavedItem[]>([]);
  const [isLoading, setLoading] = useState(true);
  /** The items on screen are then replaced by all of the new ones at once. */
  const isWhole = useRef(false);
  const isVisible = useTabVisible();

  useEffect(() => {
    if (!isVisible) return;
    let latest = 0;

    async function load(): Promise<void> {
      latest += 1;
      const own = latest;
      const ifLatest = (step: () => void) => own === latest && step();
      setLoading(true);
      const report = (partial: SavedItem[]) => ifLatest(() => isWhole.current || setItems(partial));
      const all = await loader(report).catch(failedTo('collect what is saved'));
      ifLatest(() => {
        if (all) setItems(all);
        isWhole.current = !!all;
        setLoading(false);
      });
    }
    const stop = followMyStudy(load);
    return () => {
      latest += 1;
      stop();
    };
  }, [isVisible, loader]);

  return { items, isLoading };
}
