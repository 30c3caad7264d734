import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import type { ChapterRecords } from '@/store/chapterRecords';
import { highlightStore } from '@/store/highlights';
import { type StoredValue, storedFlag } from '@/store/storedValue';
import { afterPaint } from '@/utils/afterPaint';
import { wordMarkStore } from '../marks/wordMarks';
import { storeChanged } from './settings';

export type Layer = 'xrefs' | 'notes' | 'ceni' | 'basis' | 'highlights' | 'marks';

/** The layers that the study-tools button counts: those that are off until they are asked for. */
const COUNTED: readonly Layer[] = ['xrefs', 'ceni', 'basis'];

const notesLayer = storedFlag('qm_notes_panel_on', true);
const basisLayer = storedFlag('qm_basis_layer_on');

/** What a new tab starts with. Highlights and marks keep their switches with their records. */
const STORED: Partial<Record<Layer, StoredValue<boolean>>> = {
  notes: notesLayer,
  basis: basisLayer,
};

/** Two layers were once on for everybody; what was stored before this mark counts for nothing. */
const wasReset = storedFlag('qm_layers_reset_v1');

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
    STORED[layer]?.set(on);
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
    ceni: false,
    notes: notesLayer.get(),
    basis: wasReset.get() && basisLayer.get(),
  };
}

function resetOnce(): void {
  if (wasReset.get()) return;
  storeChanged({ [basisLayer.key]: '0', qm_diff_layer_on: '0', [wasReset.key]: '1' });
}

function useChapterRecords<T>(store: ChapterRecords<T>, scope: string) {
  const { enabled, scopes } = useSyncExternalStore(store.subscribe, store.read);
  const stored = scopes[scope];
  const records = useMemo(() => stored?.filter(store.isSound) ?? [], [store, stored]);
  return { enabled, records };
}
