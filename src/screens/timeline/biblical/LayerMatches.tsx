/*
 * Counts the layer entries that match the search and offers a button that turns their layers on
 * and passes the query to `onShow`.
 */
import { Button } from '@mui/material';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { layersOn, searchLayers } from '../layers/layers';

interface Props {
  query: string;
  onShow(query: string): void;
}

/** How much the layers have for a search, and the way there. */
export function LayerMatches({ query, onShow }: Props) {
  // The memo keeps one search per query, so a mere re-render does not start another.
  const found = useSettled(useMemo(() => searchLayers(query), [query]));
  if (!found?.length) return null;

  function show(): void {
    // The Set keeps a layer from being listed twice: with `a` on and matches in `b`, `b` and `a`,
    // the result is `a`, `b`. Layers already on stay on.
    layersOn.update((on) => [...new Set([...on, ...(found ?? []).map(({ layer }) => layer)])]);
    onShow(query);
  }
  return (
    <Button size="small" data-testid="tl-in-layers" onClick={show}>
      {found.length} in the layers
    </Button>
  );
}
