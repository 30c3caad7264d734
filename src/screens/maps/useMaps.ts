import { useState } from 'react';
import type { BibleMap, MapCategory } from './bibleMaps';

/** The chosen category, and the map in the viewer, which steps through those of all categories. */
export function useMaps(categories: MapCategory[]) {
  const [categoryId, setCategoryId] = useState('old-testament');
  const [map, setMap] = useState<BibleMap | null>(null);
  const category = categories.find(({ id }) => id === categoryId) as MapCategory;
  const viewer = {
    open: !!map,
    map,
    maps: categories.flatMap(({ maps }) => maps),
    onNavigate: setMap,
    onClose: () => setMap(null),
  };
  return { category, setCategoryId, openMap: setMap, viewer };
}
