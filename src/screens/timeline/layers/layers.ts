/** Sets of dated entries, each cited to a book, that the user lays over the Timeline. */
import {
  TIMELINE_LAYERS_FILE,
  type TimelineLayer,
  type TimelineLayerEntry,
  type TimelineLayerFile,
} from '@contract/timeline';
import { oncePer } from '@core/oncePer';
import { ownValue } from '@core/ownValue';
import { contentLoader } from '@/store/contentLoader';
import { type Edit, withEdit } from '@/store/edits';
import { type StoredValue, storedValue } from '@/store/storedValue';

export interface LayerEdit {
  title: string;
  summary: string;
  userNotes: string;
}

export type ShownEntry = TimelineLayerEntry & { userNotes?: string; edited?: boolean };

export const LAYER_CATEGORY_LABELS: Record<string, string> = {
  bible: 'Bible',
  church: 'Church history',
  world: 'World',
  restoration: 'Restoration',
  forerunner: 'Forerunner',
  person: 'Person',
  event: 'Event',
  debate: 'Debate',
  journal: 'Journal',
};

const LAYER_COLORS: Record<string, string> = {
  'bible-chronology': '#4B0082',
  'church-history': '#8A5A22',
  'bible-text': '#2E6B3E',
  // Of a content store that has them.
  veltor: '#8A5A22',
  forerunners: '#2E6B3E',
  thinkers: '#4B0082',
};

export function layerColor(layerId: string): string {
  return ownValue(LAYER_COLORS, layerId) ?? '#555';
}

/** In the order in which they were switched on. */
export const layersOn = storedValue('qm_timeline_layer_on', { fallback: [] });

type LayerEdits = Record<string, Partial<LayerEdit>>;

/** What the user has changed, by the id of the entry. It stays on this device. */
export const layerEdits: StoredValue<LayerEdits> = storedValue('qm_timeline_layer_edits', {
  fallback: {},
});

export function switchLayer(id: string): void {
  layersOn.update((on) => (on.includes(id) ? on.filter((other) => other !== id) : [...on, id]));
}

export function saveLayerEdit(entryId: string, edit: Edit<LayerEdit>): void {
  if (Object.keys(edit.typed).length === 0) return;
  layerEdits.update((edits) => {
    const before = ownValue(edits, entryId) ?? {};
    return { ...edits, [entryId]: withEdit(layerEdits.key, before, edit) };
  });
}

export function resetLayerEdit(entryId: string): void {
  layerEdits.update(({ [entryId]: _reset, ...others }) => others);
}

const { find: loadLayerList } = contentLoader({
  read: ({ layers }: { layers?: TimelineLayer[] }) => layers,
});
const { find: loadLayerFile } = contentLoader({
  read: ({ entries }: Partial<TimelineLayerFile>) => (Array.isArray(entries) ? entries : null),
});

/** Null when it cannot be had: the next call asks again. */
export const loadLayers = () => loadLayerList(TIMELINE_LAYERS_FILE);
export const loadEntries = ({ file }: TimelineLayer) => loadLayerFile(file);

export type EntriesByLayer = Record<string, TimelineLayerEntry[]>;

/** Of all layers that are on, with the user's changes, the earliest first. */
export function mergeLayers(
  layers: TimelineLayer[],
  on: string[],
  entries: EntriesByLayer,
  edits: LayerEdits,
): ShownEntry[] {
  return layers
    .filter(({ id }) => on.includes(id))
    .flatMap(({ id }) => entries[id] ?? [])
    .map((entry) => {
      const edit = ownValue(edits, entry.id);
      return edit ? { ...entry, ...edit, edited: true } : entry;
    })
    .sort((a, b) => a.year - b.year);
}

export function searchEntries(
  entries: ShownEntry[],
  query: string,
  isDisputedOnly: boolean,
): ShownEntry[] {
  const wanted = query.trim().toLowerCase();
  return entries.filter(
    (entry) => (!isDisputedOnly || entry.disputed) && searchedText(entry).includes(wanted),
  );
}

const searchedText = oncePer((entry: ShownEntry) => {
  const { title, summary, yearLabel, people = [], userNotes = '' } = entry;
  return [title, summary, yearLabel, people.join(' '), userNotes].join(' ').toLowerCase();
});

/** In all layers, also in those that are off. */
export async function searchLayers(query: string): Promise<ShownEntry[]> {
  const layers = (await loadLayers()) ?? [];
  const entries = await Promise.all(
    layers.map(async (layer) => [layer.id, (await loadEntries(layer)) ?? []] as const),
  );
  const ids = layers.map(({ id }) => id);
  const all = mergeLayers(layers, ids, Object.fromEntries(entries), layerEdits.get());
  return searchEntries(all, query, false);
}
