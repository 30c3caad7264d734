import { STORED_KEYS } from './storedKeys';

/** Keys that begin with one of these follow the user's account. */
export const SYNCED_KEY_PREFIXES = Object.entries(STORED_KEYS.account)
  .filter(([, row]) => 'isPrefix' in row)
  .map(([name]) => name);

export function isSyncedKey(key: string): boolean {
  return SYNCED_KEY_PREFIXES.some((prefix) => key.startsWith(prefix));
}
