import type { FileFilter } from '@contract/dialogs';
import type { FileEntry } from '@contract/files';
import { hasType } from './fileNames';

interface Order {
  filter?: FileFilter;
  onlyFolders: boolean;
  descending: boolean;
}

/** The entries to show: no hidden ones, files of the chosen kind only, folders first, by name. */
export function visibleEntries<E extends FileEntry>(
  entries: E[],
  { filter, onlyFolders, descending }: Order,
): E[] {
  const isShown = ({ name, isFolder }: E) =>
    !name.startsWith('.') && (isFolder || (!onlyFolders && (!filter || hasType(name, filter))));
  // Made here: the browser's tables of languages are slow to load, and no page start needs them.
  const { compare } = new Intl.Collator(undefined, { numeric: true });
  const byName = (a: E, b: E) => (descending ? compare(b.name, a.name) : compare(a.name, b.name));
  return entries
    .filter(isShown)
    .sort((a, b) => Number(b.isFolder) - Number(a.isFolder) || byName(a, b));
}
