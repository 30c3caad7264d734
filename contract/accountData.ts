import { isSyncedKey } from './syncedKeys';

/**
 * Whose the device's data is: an address in its normal form, `NOBODY` after a sign-out has put it
 * away, or null as long as no account has claimed it.
 */
export type Owner = string | null;
export const NOBODY = '';

export const SESSION_KEY = 'qm_auth_session';
export const OWNER_KEY = 'qm_data_owner';
export const JOURNAL_KEY = 'qm_data_journal';

/** The product's keys that stay with the device when its data passes to another account. */
export const ACCOUNT_DEVICE_KEYS: readonly string[] = [
  SESSION_KEY,
  'qm_device_name',
  OWNER_KEY,
  JOURNAL_KEY,
  'qm_show_ads',
  'qm_bible_night',
  'qm_bible_font_size',
  'qm_bible_font_size_set',
  'qm_bible_translation',
  'qm_bible_preferences',
  'qm_margin_width',
  'qm_lib_tag_gutter',
  'qm_library_view',
  'qm_graph_theme',
  'qm_greek_parsing',
  'qm_extra_cols',
  'qm_mem_version',
  'quillmeridian_memorization_version',
  'quillmeridian_xml_library',
  'qm_crash_guard',
  'qm_ms_layer_reset_v1',
  'qm_fresh_signin',
  'qm_layers_reset_v1',
  'qm_sidebar_rail',
  'qm_recorder_notice_seen',
];

/** These stay too: they carry their account's address in their names. */
const SYNC_MARKER = /^qm_(kv|notes)_(seeded|sync_cursor)/;
const PRODUCT_KEY = /^(qm[_.-]|quillmeridian)/i;

export function isAccountDataKey(key: string): boolean {
  if (isSyncedKey(key)) return true;
  if (!PRODUCT_KEY.test(key) || SYNC_MARKER.test(key)) return false;
  return !ACCOUNT_DEVICE_KEYS.includes(key) && !key.endsWith('_on');
}

/** What only a page that holds the owner's data may write: that data, and how far it is synced. */
export function needsOwner(key: string): boolean {
  return isAccountDataKey(key) || SYNC_MARKER.test(key);
}

export interface HandedOver {
  /** The pages no longer hold the device's data, and must load again. */
  changed: boolean;
  from: Owner;
}

/** What a page's own storage holds for an account, by key. */
export type LocalValues = Record<string, string>;
