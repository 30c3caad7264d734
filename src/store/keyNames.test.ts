/*
 * Checks how names in file form are turned back into record keys, and which names must stay as
 * they are. Registered prefixes live in the module, so they last from one test to the next.
 */
import { STORED_KEYS } from '@contract/storedKeys';
import { expect, test } from 'vitest';
import { canonicalKey, registerKeyPrefix } from './keyNames';
import { followAllCollections } from './syncedCollection';

test.each([
  ['qm_study_sheet_sh_x', 'qm_study_sheet:sh_x'],
  ['qm_study_sheets', 'qm_study_sheets'],
  ['qm_morph_saved_ids', 'qm_morph_saved_ids'],
  ['qm_study_sheet:sh_x', 'qm_study_sheet:sh_x'],
  ['qm_tags', 'qm_tags'],
])('%s is the key %s', (name, key) => {
  expect(canonicalKey(name)).toBe(key);
});

test('a registered prefix is found again in names of the file form', () => {
  // Before its prefix is registered the name comes back unchanged, so this line has to precede the
  // registration.
  expect(canonicalKey('qm_writing_docs_d1')).toBe('qm_writing_docs_d1');
  registerKeyPrefix('qm_writing_docs:', ['qm_writing_docs_ids']);
  expect(canonicalKey('qm_writing_docs_d1')).toBe('qm_writing_docs:d1');
  expect(canonicalKey('qm_writing_docs_ids')).toBe('qm_writing_docs_ids');
});

test('no synced key passes for a record of a collection', () => {
  followAllCollections();
  const names = Object.keys(STORED_KEYS.account);
  // Filtering instead of counting makes a failure name the keys that were mistaken for records.
  expect(names.filter((name) => canonicalKey(name) !== name)).toEqual([]);
});
