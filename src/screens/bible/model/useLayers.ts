/*
 * Holds which layers lie over one chapter in a tab, and gives that chapter's highlights and word
 * marks with them. Those two take their switch from the shared record stores; the other switches
 * are state of the hook, first read from storage. `setLayer` changes a switch and stores it where
 * it has a stored value, while `showLayer` changes it in this tab only. After the first paint some
 * layers are once set to off in storage, and until a flag notes this they are read as off.
 */
import { on } from '@contract/events';
import { useEffect, useEffectEvent, useMemo, useState, useSyncExternalStore } from 'react';
import type { ChapterRecords } from '@/store/chapterRecords';
import { highlightStore } from '@/store/highlights';
import { isPhoneApp } from '@/store/platform';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { wordMarkStore } from '@/store/wordMarks';
import { afterPaint } from '@/utils/afterPaint';
import { storeChanged } from './settings';

export const LAYER_NAMES = {
  xrefs: 'Cross-Refs',
  notes: 'Notes',
  margins: 'Margins',
  points: '20 Points',
  ceni: 'CENI',
  debates: 'Debates',
  otInNt: 'OT in NT',
  manuscripts: 'Manuscript evidence (NT)',
  basis: 'Text basis (TR · critical · Masoretic)',
  differences: 'Differences between versions',
  highlights: 'Highlights',
  marks: 'Marks (circles, underlines, arrows)',
};

export type Layer = keyof typeof LAYER_NAMES;

/** The layers that the study-tools button counts: those that are off until they are asked for. */
const COUNTED: readonly Layer[] = [
  'xrefs',
  'margins',
  'points',
  'ceni',
  'debates',
  'otInNt',
  'manuscripts',
  'basis',
  'differences',
];

/**
 * Where nothing has been stored yet, the notes are the one layer here that starts switched on.
 */
const notesLayer = storedValue('qm_notes_panel_on', { fallback: true });
const otInNtLayer = storedValue('qm_ot_in_nt_on', { fallback: false });
const manuscriptsLayer = storedValue('qm_ms_layer_on', { fallback: false });
const marginsLayer = storedValue('qm_margin_notes_on', { fallback: false });
const pointsLayer = storedValue('qm_verse_points_on', { fallback: false });
const basisLayer = storedValue('qm_basis_layer_on', { fallback: false });
const differencesLayer = storedValue('qm_diff_layer_on', { fallback: false });

/** What a new tab starts with. Highlights and marks keep their switches with their records. */
const STORED: Partial<Record<Layer, StoredValue<boolean>>> = {
  notes: notesLayer,
  otInNt: otInNtLayer,
  manuscripts: manuscriptsLayer,
  margins: marginsLayer,
  points: pointsLayer,
  basis: basisLayer,
  differences: differencesLayer,
};

/** These layers were once on for everybody; what was stored before the marks counts for nothing. */
const wasReset = storedValue('qm_layers_reset_v1', { fallback: false });
/**
 * A flag of its own, so that the manuscripts are still reset where `wasReset` was already set.
 */
const wereManuscriptsReset = storedValue('qm_ms_layer_reset_v1', { fallback: false });

/**
 * Notes, highlights and marks are left out: with notes, margins and points on, the count is 2.
 */
export function layersOnCount(layers: Record<Layer, boolean>): number {
  return COUNTED.filter((layer) => layers[layer]).length;
}

/**
 * The switches, and the records that the user has laid over one chapter. Each new request for the
 * margin notes shows them.
 */
export function useLayers(scope: string, marginNotesFor?: object) {
  const [switches, setSwitches] = useState(storedSwitches);
  const highlights = useChapterRecords(highlightStore, scope);
  const wordMarks = useChapterRecords(wordMarkStore, scope);

  useEffect(() => afterPaint(resetOnce), []);

  const [shownFor, setShownFor] = useState<object>();
  // Set while rendering, so React renders again before it paints. `shownFor` is compared by
  // identity: the same request does not open the margins again after the user has switched them
  // off, but a new object does.
  if (marginNotesFor && marginNotesFor !== shownFor) {
    setShownFor(marginNotesFor);
    showLayer('margins');
  }

  function setLayer(layer: Layer, isOn: boolean): void {
    if (layer === 'highlights') highlightStore.setEnabled(isOn);
    else if (layer === 'marks') wordMarkStore.setEnabled(isOn);
    else setSwitches((now) => ({ ...now, [layer]: isOn }));
    // Cross-references, CENI and debates have no entry in `STORED`, so a new tab starts without
    // them.
    STORED[layer]?.set(isOn);
  }

  const showManuscripts = useEffectEvent(() => setLayer('manuscripts', true));
  useEffect(() => on('qm-ms-layer-on', () => showManuscripts()), []);
  function showLayer(layer: Layer): void {
    setSwitches((now) => ({ ...now, [layer]: true }));
  }

  return {
    layers: { ...switches, highlights: highlights.enabled, marks: wordMarks.enabled },
    highlights: highlights.records,
    wordMarks: wordMarks.records,
    setLayer,
    showLayer,
  };
}

/**
 * Read once for each mount: a switch that another tab stores later does not change this one.
 */
function storedSwitches() {
  return {
    xrefs: false,
    ceni: false,
    debates: false,
    notes: notesLayer.get(),
    otInNt: otInNtLayer.get(),
    manuscripts: wereManuscriptsReset.get() && manuscriptsLayer.get(),
    margins: marginsLayer.get(),
    points: pointsLayer.get(),
    basis: wasReset.get() && basisLayer.get(),
    differences: wasReset.get() && differencesLayer.get() && !isPhoneApp(),
  };
}

/**
 * The flag goes out in the same call as the zeros. Without it, each start would wipe what the user
 * has chosen since. Once both flags are set, the object is empty.
 */
function resetOnce(): void {
  storeChanged({
    ...(!wasReset.get() && {
      [basisLayer.key]: '0',
      [differencesLayer.key]: '0',
      [wasReset.key]: '1',
    }),
    ...(!wereManuscriptsReset.get() && {
      [manuscriptsLayer.key]: '0',
      [wereManuscriptsReset.key]: '1',
    }),
  });
}

/**
 * The records come even while `enabled` is false, so the caller must heed the switch. The memo
 * keeps one array until the chapter's list changes, where `filter` would make a new one at each
 * render.
 */
function useChapterRecords<T>(store: ChapterRecords<T>, scope: string) {
  const { enabled, scopes } = useSyncExternalStore(store.subscribe, store.read);
  const stored = scopes[scope];
  const records = useMemo(() => stored?.filter(store.isSound) ?? [], [store, stored]);
  return { enabled, records };
}
