import { groupBy } from '@core/groupBy';
import { plural } from '@core/text/plural';
import { FROM_BIBLE, type MemoryList, type MemoryVerse, memoryLists } from '@/store/memoryLists';
import { BUILTIN_MEMORY_LISTS } from './builtInLists';
import { forgetProgress } from './progress';

type ListsById = Record<string, MemoryList>;

/** The built-in lists and then the user's own. */
export function withBuiltIn(own: ListsById): ListsById {
  return { ...BUILTIN_MEMORY_LISTS, ...own };
}

export function byCategory(lists: ListsById): [category: string, [id: string, MemoryList][]][] {
  return [...groupBy(Object.entries(lists), ([, { category }]) => category || 'Other')];
}

/** Gives the new list's id. */
export function saveMemoryList(title: string, verses: MemoryVerse[]): string {
  const id = freeId(memoryLists.get(), Date.now());
  memoryLists.update((all) => {
    const list = {
      title,
      description: plural(verses.length, 'verse'),
      icon: '⭐',
      category: 'My Lists',
      isCustom: true,
      verses,
    };
    return { ...all, [id]: list };
  });
  return id;
}

/** The id tells when the list was made. */
function freeId(lists: ListsById, time: number): string {
  const id = `custom-${time.toString(36)}`;
  return id in lists ? freeId(lists, time + 1) : id;
}

export function deleteMemoryList(listId: string): void {
  memoryLists.update(({ [listId]: _deleted, ...others }) => others);
  // The next verse from the Bible starts this list anew.
  if (listId === FROM_BIBLE) forgetProgress(listId);
}
