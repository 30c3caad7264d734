import type { GuidedSearch } from '@contract/morphologySearch';
import { isPlainObject } from '@core/isPlainObject';
import { withFields } from '@/store/fields';
import { createSyncedCollection } from '@/store/syncedCollection';
import { newRecordId } from '@/utils/ids';

export interface SavedMorphSearch {
  id: string;
  title: string;
  g: GuidedSearch;
  savedAt: string;
}

const MOST_SAVED = 30;

const searches = createSyncedCollection<SavedMorphSearch>('qm_morph_saved:', {
  normalize: (saved) => withFields(saved, { title: '', savedAt: '' }),
});

export const { subscribe: subscribeSavedSearches } = searches;

/** The newest first. */
export function listSavedSearches(): SavedMorphSearch[] {
  const isSound = ({ g }: SavedMorphSearch) => isPlainObject(g);
  return searches
    .list()
    .filter(isSound)
    .sort((a, b) => b.savedAt.localeCompare(a.savedAt));
}

/** Takes the place of an earlier one of the same title. */
export function saveSearch(title: string, g: GuidedSearch): SavedMorphSearch[] {
  const earlier = searches.list().filter((saved) => saved.title === title);
  for (const { id } of earlier) searches.remove(id);
  const { seedStrong, ...search } = g;
  const savedAt = new Date().toISOString();
  searches.put({ id: newRecordId('m', 4), title, g: search, savedAt });
  for (const { id } of listSavedSearches().slice(MOST_SAVED)) searches.remove(id);
  return listSavedSearches();
}

export function removeSavedSearch(id: string): SavedMorphSearch[] {
  searches.remove(id);
  return listSavedSearches();
}
