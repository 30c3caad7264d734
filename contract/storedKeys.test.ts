/*
 * Two tests compare written-out lists with the prefixes for the sync and the keys that a sign-out
 * leaves. The others go through the table of stored keys and through rowOf, so that a key's name,
 * its row and the functions that tell whose data it is agree.
 */
import { expect, test } from 'vitest';
import { ACCOUNT_DEVICE_KEYS, isAccountDataKey, needsOwner } from './accountData';
import { rowOf, STORED_KEYS } from './storedKeys';
import { isSyncedKey, SYNCED_KEY_PREFIXES } from './syncedKeys';

test('the account service and older versions know these prefixes, in this order', () => {
  // These are the account rows with isPrefix, so a new synced key takes a name under one of them
  // instead of adding a prefix.
  expect(SYNCED_KEY_PREFIXES).toEqual([
    'qm_verse',
    'qm_verse_points',
    'qm_study',
    'qm_tags',
    'qm_library_tags',
    'qm_prefs',
    'qm_bible_prefs',
    'qm_collections',
    'qm_library_collections',
    'qm_library_assignments',
    'qm_citation',
    'qm_highlights',
    'qm_bible_ink',
    'qm_margin_notes',
    'qm_library_notes',
    'qm_dialectical_notes',
    'qm_library_bookmarks',
    'qm_library_hits_off',
    'qm_writing_doc',
    'qm.sermonPlanner',
    'qm_sermon_draft',
    'qm_sermon_custom_workflows',
    'quillmeridian_my_study',
    'quillmeridian_bible_class_creator',
    'quillmeridian_illustrations',
    'qm_custom_timelines',
    'qm_timeline_event_edits',
    'quillMeridianAddToMemory',
    'quillmeridian_memorization_custom_lists',
    'quillmeridian_memorization_progress',
    'qm_morph_saved',
    'qm_web_bookmarks',
  ]);
});

test('a sign-out leaves these where they are, also in the profiles of earlier versions', () => {
  // The check runs one way: more keys may join ACCOUNT_DEVICE_KEYS without a mention here, but
  // none of these may leave it.
  const keys = `
    qm_auth_session qm_device_name qm_data_owner
    qm_show_ads qm_bible_night qm_bible_font_size
    qm_bible_font_size_set qm_bible_translation qm_bible_preferences
    qm_margin_width qm_lib_tag_gutter qm_library_view
    qm_graph_theme qm_greek_parsing qm_extra_cols
    qm_mem_version quillmeridian_memorization_version quillmeridian_xml_library
    qm_crash_guard qm_ms_layer_reset_v1 qm_fresh_signin
    qm_layers_reset_v1 qm_sidebar_rail
  `;
  expect(
    keys
      .trim()
      .split(/\s+/)
      .filter((key) => !ACCOUNT_DEVICE_KEYS.includes(key)),
  ).toEqual([]);
});

test('only the names of synced rows begin with a synced prefix', () => {
  const { account, owner, device } = STORED_KEYS;
  // A collection's list of ids follows the account too, so its name must pass as well:
  // qm_study_sheets does so through qm_study.
  const rows = Object.entries(account).flatMap(([name, row]) =>
    'indexKey' in row ? [name, row.indexKey] : [name],
  );
  expect(rows.filter((name) => !isSyncedKey(name))).toEqual([]);
  expect(Object.keys({ ...owner, ...device }).filter(isSyncedKey)).toEqual([]);
});

// With no row of its own, qm_verse_of_a_later_version falls to the longest prefix that fits,
// qm_verse. A text set aside from qm_tags follows the owner, because its key begins with
// qm_set_aside: and not with qm_tags.
test.each([
  ['qm_highlights', 'account', true],
  ['qm_study_sheet:sh_x', 'account', true],
  ['qm_verse_of_a_later_version', 'account', true],
  ['qm_note_drafts', 'owner', true],
  ['qm_sheets_local_ids', 'owner', true],
  ['qm_set_aside:qm_tags:m1-0', 'owner', true],
  ['qm_auth_session', 'device', false],
  ['qm_bible_preferences', 'device', false],
  ['qm_kv_seeded:anna@example.org', 'device', true],
  ['readerFontSize', 'device', false],
  ['Theme', undefined, false],
])('%s follows the %s, and only a page with its data writes it: %s', (key, follows, isGuarded) => {
  expect([rowOf(key)?.follows, needsOwner(key)]).toEqual([follows, isGuarded]);
  // The two answers part at the qm_kv_seeded: key, which needs the owner but is not account data.
  expect(isAccountDataKey(key)).toBe(follows === 'account' || follows === 'owner');
});
