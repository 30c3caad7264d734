import type { TimelineLayer } from '@contract/timeline';
import { useEffect, useMemo, useState } from 'react';
import { useStored } from '@/store/storedValue';
import {
  type EntriesByLayer,
  layerEdits,
  layersOn,
  loadEntries,
  loadLayers,
  mergeLayers,
} from './layers';

/** The layers, undefined while their list loads and null when it can't be had, with their entries. */
export function useLayers() {
  const on = useStored(layersOn);
  const edits = useStored(layerEdits);
  const [layers, setLayers] = useState<TimelineLayer[] | null>();
  const [entries, setEntries] = useState<EntriesByLayer>({});

  useEffect(() => {
    let isCurrent = true;
    loadLayers().then((found) => {
      if (isCurrent) setLayers(found);
    });
    return () => {
      isCurrent = false;
    };
  }, []);

  // Each switch also asks again for a layer that could not be loaded.
  useEffect(() => {
    for (const layer of layers ?? []) {
      if (!on.includes(layer.id)) continue;
      loadEntries(layer).then((found) => {
        if (found)
          setEntries((all) => (all[layer.id] === found ? all : { ...all, [layer.id]: found }));
      });
    }
  }, [layers, on]);

  const shown = useMemo(
    () => mergeLayers(layers ?? [], on, entries, edits),
    [layers, on, entries, edits],
  );
  return { layers, on, shown };
}
