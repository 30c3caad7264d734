import { kvStore } from './kvStore';
import { lostWords } from './lostWords';
import { setAsideEntry } from './setAside';

/**
 * Two windows may have one draft open. Before a window writes over it, or drops it, this sets aside
 * what the other has made of it since: `known` is what this window last read or wrote.
 */
export function keepOthersDraft(key: string, draft?: object, known?: object): void {
  if (draft && JSON.stringify(draft) !== JSON.stringify(known))
    kvStore.setItems(setAsideEntry(key, JSON.stringify(draft)));
}

/** For a draft that was saved or given up: what another window has set aside of it is missed by nobody. */
export function forgetSetAside(key: string, draft: object): void {
  const text = JSON.stringify(draft);
  const aside = kvStore.keys().filter((other) => other.startsWith(`qm_set_aside:${key}:`));
  const ended = aside.filter((it) => lostWords(kvStore.getItem(it) ?? '', text).length === 0);
  for (const it of ended) kvStore.removeItem(it);
}
