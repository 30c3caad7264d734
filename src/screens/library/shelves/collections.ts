/** Each change reads its key afresh: another panel, window or device may have changed it. */
import type { CatalogBook } from '@contract/libraryCatalog';
import {
  ALL_BOOKS,
  DEFAULT_COLLECTIONS,
  guessCollection,
  type LibraryCollection,
  UNCATEGORIZED,
} from '@core/books/collections';
import { type Edit, withEdit } from '@/store/edits';
import { recordsWith } from '@/store/fields';
import { kvStore } from '@/store/kvStore';
import { storedValue } from '@/store/storedValue';

/** The collection of each book that was placed by hand. */
export type Assignments = Record<string, string>;

const NEW_COLLECTION = { id: '', name: '', icon: '', color: '#4B0082' };

export const storedCollections = storedValue('qm_library_collections', {
  fallback: [],
  normalize: (all: LibraryCollection[]): LibraryCollection[] =>
    recordsWith(all, NEW_COLLECTION).filter(({ id, name }) => id && name),
});

export const storedAssignments = storedValue('qm_library_assignments', {
  fallback: {},
  normalize: (all: Assignments) =>
    Object.fromEntries(Object.entries(all).filter(([, id]) => typeof id === 'string')),
});

kvStore.migrateKeysFromLocalStorage([storedCollections.key, storedAssignments.key]);

/** A built-in collection that was deleted stays away only from the screen that deleted it. */
export function withBuiltIns(stored: LibraryCollection[], deleted: readonly string[] = []) {
  const known = new Set([...stored.map(({ id }) => id), ...deleted]);
  return [...stored, ...DEFAULT_COLLECTIONS.filter(({ id }) => !known.has(id))];
}

export function shelfKeyOf({ id, title }: Partial<CatalogBook>): string {
  return String(id ?? title);
}

export function collectionOf(book: CatalogBook, assignments: Assignments): string {
  return assignments[shelfKeyOf(book)] || guessCollection(book);
}

export function assignBook(bookKey: string, collectionId: string): void {
  if (collectionId === ALL_BOOKS) return;
  storedAssignments.update((now) => ({ ...now, [bookKey]: collectionId }));
}

export type CollectionFields = Pick<LibraryCollection, 'name' | 'icon'>;

/** Without an id it is a new one. One that was deleted while it was edited comes back. */
export function saveCollection(
  edit: Edit<CollectionFields>,
  id?: string,
  deleted?: readonly string[],
): string {
  let savedId = id ?? '';
  storedCollections.update((stored) => {
    const list = withBuiltIns(stored, deleted);
    const before = list.find((it) => it.id === id);
    const edited = withEdit(storedCollections.key, before ?? NEW_COLLECTION, edit);
    const saved = { ...edited, name: edited.name.trim() };
    if (before) return list.map((it) => (it === before ? saved : it));
    savedId = id ?? freeId(saved.name, list);
    return [...list, { ...saved, id: savedId }];
  });
  return savedId;
}

function freeId(name: string, list: LibraryCollection[]): string {
  const wanted = name.toLowerCase().replace(/\s+/g, '-');
  let id = wanted;
  for (let n = 2; list.some((it) => it.id === id); n++) id = `${wanted}-${n}`;
  return id;
}

export function canDelete(id: string): boolean {
  return id !== ALL_BOOKS && id !== UNCATEGORIZED;
}

/** Its books become uncategorized. */
export function deleteCollection(id: string, deleted?: readonly string[]): void {
  if (!canDelete(id)) return;
  storedAssignments.update((now) => uncategorize(now, (placed) => placed === id));
  storedCollections.update((stored) => withBuiltIns(stored, deleted).filter((it) => it.id !== id));
}

/** One device may put a book into a collection while another deletes it. */
export function withoutLostCollections(assignments: Assignments, stored: LibraryCollection[]) {
  const known = new Set(withBuiltIns(stored).map(({ id }) => id));
  return uncategorize(assignments, (id) => !known.has(id));
}

function uncategorize(assignments: Assignments, isGone: (id: string) => boolean): Assignments {
  return Object.fromEntries(
    Object.entries(assignments).map(([book, id]) => [book, isGone(id) ? UNCATEGORIZED : id]),
  );
}
