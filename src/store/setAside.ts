import { rowOf } from '@contract/storedKeys';
import type { Entry } from './createKvStore';

/**
 * Keeps a text that a newer one has overtaken, unless its key holds no work of the user. The number
 * tells apart what is set aside in one moment.
 */
export function setAsideEntry(key: string, text: string | null, number = 0): Entry[] {
  const row = rowOf(key);
  if (!text || (row && !row.label)) return [];
  return [[`qm_set_aside:${key}:${Date.now().toString(36)}-${number.toString(36)}`, text]];
}
