/*
 * Keeps one stored list of picked search results, which callers can read, extend, shorten, empty,
 * watch or write out as text. Edits go through one helper, which runs them on the stored list
 * inside an update and stamps the time when they yield another array. Reads pass through a
 * normalizer, so the rest can rely on a list of items with text fields.
 */
import type { NavData } from '@contract/navigation';
import { newRecordId } from '@/utils/ids';
import { recordsWith } from '../fields';
import { storedValue } from '../storedValue';

/** What the user gathers from the searches of a verse. */
interface StudyCollection {
  items: StudyCollectionItem[];
  updatedAt: string | null;
}

export interface StudyCollectionItem {
  id: string;
  /** Of the result that was picked. */
  sourceId: string;
  kind: string;
  /** Where it came from: "note", "library". */
  source: string;
  title: string;
  snippet: string;
  /** Stored: the shell checks its key, and the screen its data. */
  nav: { module: string; data?: NavData | null } | null;
  addedAt: string;
}

/** A search result that can be picked. */
export type StudyResult = Pick<StudyCollectionItem, 'nav'> & {
  id: string;
  ref?: string;
} & Partial<Pick<StudyCollectionItem, 'kind' | 'source' | 'title' | 'snippet'>>;

const KEY = 'qm_study_collection';
const EVENT = 'qm-study-collection-changed';

const stored = storedValue(KEY, {
  fallback: { items: [], updatedAt: null },
  event: EVENT,
  // Without this, a stored text such as {"items":3} would break the array calls below; it reads as
  // an empty list instead.
  normalize: (collection: StudyCollection) => ({
    ...collection,
    items: recordsWith(collection.items, { kind: '', source: '', title: '', snippet: '' }),
  }),
});

export const studyCollection = {
  KEY,
  EVENT,
  getCollection: stored.get,
  getItems: () => stored.get().items,
  subscribe: stored.subscribe,

  /** The same result is taken once. */
  addItem(result?: StudyResult | null): StudyCollection {
    if (!result?.id) return stored.get();
    const { id: sourceId, kind = 'result', source = '', snippet = '', nav = null } = result;
    const title = result.title || result.ref || 'Untitled';
    const addedAt = new Date().toISOString();
    const item = { id: newRecordId('sc_'), sourceId, kind, source, title, snippet, nav, addedAt };
    // Giving back the very same array tells change that nothing happened, so a duplicate leaves
    // updatedAt alone and keeps the first item's own id and addedAt.
    return change((items) =>
      items.some((other) => other.sourceId === sourceId && other.kind === kind)
        ? items
        : [...items, item],
    );
  },

  // Takes the item's own id, not its sourceId. The filter makes a new array even when no id
  // matches, so updatedAt moves then too.
  removeItem: (id: string) => change((items) => items.filter((item) => item.id !== id)),

  clearCollection: () => change(() => []),

  toPlainText({ items } = stored.get()): string {
    return items
      .map(({ title, source, snippet }, at) => {
        const heading = `${at + 1}. ${title}${source ? ` (${source})` : ''}`;
        return snippet ? `${heading}\n   ${snippet}` : heading;
      })
      .join('\n');
  },
};

/**
 * Edits must give a new array for a change and never alter the one they get, since identity alone
 * decides whether there was one.
 */
function change(edit: (items: StudyCollectionItem[]) => StudyCollectionItem[]): StudyCollection {
  return stored.update((collection) => {
    const items = edit(collection.items);
    if (items === collection.items) return collection;
    return { ...collection, items, updatedAt: new Date().toISOString() };
  });
}
