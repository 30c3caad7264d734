/*
 * Joins the stored collections and assignments with the catalog into a list with counts, and
 * offers functions to save and remove. Both stored values are read through useStored, so a change
 * comes back as a new list. Ids deleted on this screen live in its state and are passed to each
 * change, since a deleted built-in would otherwise be added again.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { useMemo, useState } from 'react';
import { offerUndo } from '@/kit/offerUndo';
import type { Edit } from '@/store/edits';
import { useStored } from '@/store/storedValue';
import { undoable } from '@/store/undoable';
import {
  type CollectionFields,
  deleteCollection,
  saveCollection,
  storedAssignments,
  storedCollections,
  withBuiltIns,
  withoutLostCollections,
} from './collections';
import { countByCollection } from './shownBooks';

export type Collections = ReturnType<typeof useCollections>;

export function useCollections(catalog: readonly CatalogBook[]) {
  const stored = useStored(storedCollections);
  const placed = useStored(storedAssignments);
  // Books of a lost collection count as uncategorized here; the stored assignment isn't rewritten.
  const assignments = useMemo(() => withoutLostCollections(placed, stored), [placed, stored]);
  const [deleted, setDeleted] = useState<string[]>([]);
  const list = useMemo(() => {
    const counts = countByCollection(catalog, assignments);
    return withBuiltIns(stored, deleted).map((it) => ({ ...it, count: counts.get(it.id) ?? 0 }));
  }, [catalog, assignments, stored, deleted]);

  return {
    list,
    assignments,
    has: (id: string) => list.some((it) => it.id === id),
    save: (edit: Edit<CollectionFields>, id?: string) => saveCollection(edit, id, deleted),
    remove(id: string) {
      const takeBack = undoable(() => deleteCollection(id, deleted));
      setDeleted([...deleted, id]);
      offerUndo('Collection deleted', () => {
        takeBack();
        // Without this, a built-in that the stored list lacks would stay hidden after the undo.
        setDeleted((now) => now.filter((it) => it !== id));
      });
    },
  };
}
