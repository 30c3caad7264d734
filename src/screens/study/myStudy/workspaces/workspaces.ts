import type { ModuleKey } from '@contract/navigation';
import { isPlainObject } from '@core/isPlainObject';
import { type StoredValue, storedValue } from '@/store/storedValue';

/** The screens that the user had open, by a name. */
export interface Workspace {
  /** The time of saving, in epoch milliseconds. */
  id: number;
  name: string;
  description: string;
  openTabs: string[];
  currentModule: string | null;
  savedAt: string;
  savedAtReadable: string;
}

/** Stays on this device. */
export const workspaces: StoredValue<Workspace[]> = storedValue('quillmeridian_workspaces', {
  fallback: [],
  normalize: (stored) =>
    stored.filter(isPlainObject).flatMap((record) => {
      const openTabs = Array.isArray(record.openTabs) ? record.openTabs.map(String) : [];
      return record.id ? [{ ...record, openTabs } as Workspace] : [];
    }),
});

export function saveWorkspace(
  given: Pick<Workspace, 'name' | 'description' | 'openTabs' | 'currentModule'>,
): void {
  const now = new Date();
  workspaces.update((saved) => {
    // Two that were saved in one millisecond must not be deleted together.
    const id = Math.max(now.getTime(), ...saved.map((other) => Number(other.id) + 1 || 0));
    const times = { savedAt: now.toISOString(), savedAtReadable: now.toLocaleString() };
    return [...saved, { id, ...given, name: given.name.trim(), ...times }];
  });
}

export function deleteWorkspace(id: Workspace['id']): void {
  workspaces.update((saved) => saved.filter((workspace) => workspace.id !== id));
}

/** Each screen once, and not the one that opens them. */
export function screensOf({ openTabs }: Pick<Workspace, 'openTabs'>): ModuleKey[] {
  return [...new Set(openTabs)].filter((key) => key !== 'MY_STUDY') as ModuleKey[];
}
