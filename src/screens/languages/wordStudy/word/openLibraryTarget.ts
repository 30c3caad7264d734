import { emit } from '@contract/events';
import type { LibraryTarget } from '@contract/screens/library';

/** Opens a passage of a book in a new tab. */
export function openLibraryTarget(target: LibraryTarget | null | undefined): void {
  if (!target) return;
  const data = { _alwaysNew: true, _ts: Date.now(), ...target };
  emit('qm-open-in-quadrant', { module: 'LIBRARY', data });
}
