import { storedValue, useStored } from '@/store/storedValue';

const stored = storedValue('qm_ws_depth_open', { fallback: [] });

/** The ids of the sections that are open, in every study. */
export const useOpenSections = () => useStored(stored);

export const setOpenSections = stored.set;

export function toggleSection(id: string): void {
  stored.update((open) => (open.includes(id) ? open.filter((it) => it !== id) : [...open, id]));
}
