import { rowOf, STORED_KEYS } from './storedKeys';

/**
 * Whose the device's data is: an address in its normal form, `NOBODY` after a sign-out has put it
 * away, or null as long as no account has claimed it.
 */
export type Owner = string | null;
export const NOBODY = '';

export const SESSION_KEY = 'qm_auth_session';
export const OWNER_KEY = 'qm_data_owner';
export const JOURNAL_KEY = 'qm_data_journal';

/** The keys that stay with the device when its data passes to another account. */
export const ACCOUNT_DEVICE_KEYS = Object.keys(STORED_KEYS.device);

const PRODUCT_KEY = /^(qm[_.-]|quillmeridian)/i;

export function isAccountDataKey(key: string): boolean {
  const row = rowOf(key);
  if (row) return row.follows !== 'device';
  // A key of another version: its switches are named so.
  return PRODUCT_KEY.test(key) && !key.endsWith('_on');
}

/** What only a page that holds the owner's data may write: that data, and how far it is synced. */
export function needsOwner(key: string): boolean {
  return isAccountDataKey(key) || rowOf(key)?.isOfAccount === true;
}

export interface HandedOver {
  /** The pages no longer hold the device's data, and must load again. */
  changed: boolean;
  from: Owner;
}

/** What a page's own storage holds for an account, by key. */
export type LocalValues = Record<string, string>;
