import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import type { ChapterRecords } from '@/store/chapterRecords';
import { highlightStore } from '@/store/highlights';
import { kvStore } from '@/store/kvStore';
import { afterPaint } from '@/utils/afterPaint';
import { wordMarkStore } from '../marks/wordMarks';
import { storeChanged } from './settings';

export type Layer = 'xrefs' | 'notes' | 'basis' | 'highlights' | 'marks';

/** The layers that the study-tools button counts: those that are off until they are asked for. */
const COUNTED: readonly Layer[] = ['xrefs', 'basis'];

/** The switches that the device remembers. Highlights and marks keep theirs with their records. */
const KEYS: Partial<Record<Layer, string>> = {
  notes: 'qm_notes_panel_on',
  basis: 'qm_basis_layer_on',
};

/** Two layers were once on for everybody; what was stored before this mark counts for nothing. */
const RESET_KEY = 'qm_layers_reset_v1';

export function layersOnCount(layers: Record<Layer, boolean>): number {
  return COUNTED.filter((layer) => layers[layer]).length;
}

/** The switches, and the records that the user has laid over one chapter. */
export function useLayers(scope: string) {
  const [switches, setSwitches] = useState(storedSwitches);
  const highlights = useChapterRecords(highlightStore, scope);
  const wordMarks = useChapterRecords(wordMarkStore, scope);

  useEffect(() => afterPaint(resetOnce), []);

  function setLayer(layer: Layer, on: boolean): void {
    if (layer === 'highlights') highlightStore.setEnabled(on);
    else if (layer === 'marks') wordMarkStore.setEnabled(on);
    else setSwitches((now) => ({ ...now, [layer]: on }));
    if (KEYS[layer]) kvStore.setItem(KEYS[layer], on ? '1' : '0');
  }

  return {
    layers: { ...switches, highlights: highlights.enabled, marks: wordMarks.enabled },
    highlights: highlights.records,
    wordMarks: wordMarks.records,
    setLayer,
  };
}

function storedSwitches() {
  return {
    xrefs: false,
    notes: kvStore.getItem('qm_notes_panel_on') !== '0',
    basis: kvStore.getItem(RESET_KEY) === '1' && kvStore.getItem('qm_basis_layer_on') === '1',
  };
}

function resetOnce(): void {
  if (kvStore.getItem(RESET_KEY) === '1') return;
  storeChanged({ qm_basis_layer_on: '0', qm_diff_layer_on: '0', [RESET_KEY]: '1' });
}

function useChapterRecords<T>(store: ChapterRecords<T>, scope: string) {
  const { enabled, scopes } = useSyncExternalStore(store.subscribe, store.read);
  const stored = scopes[scope];
  const records = useMemo(() => stored?.filter(store.isSound) ?? [], [store, stored]);
  return { enabled, records };
}
