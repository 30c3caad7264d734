import { kvStore } from './kvStore';
import { setAsideEntry } from './setAside';

/**
 * Two windows may have one draft open. Before a window writes over it, or drops it, this sets aside
 * what the other has made of it since: `known` is what this window last read or wrote.
 */
export function keepOthersDraft(key: string, draft?: object, known?: object): void {
  if (draft && JSON.stringify(draft) !== JSON.stringify(known))
    kvStore.setItems(setAsideEntry(key, JSON.stringify(draft)));
}
