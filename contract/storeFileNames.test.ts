/*
 * Fixed pairs hold known keys to their files in both directions. Then awkward pieces are joined
 * into thousands of keys, whose names are compared together for clashes and singly for length,
 * characters and the way back to the key.
 */
import { expect, test } from 'vitest';
import {
  fileNameForKey,
  isHashedFileName,
  isStoreFileName,
  keyFromFileName,
} from './storeFileNames';

// If RECORD_PREFIXES did not list qm_morph_saved_ids, its file would read back as
// qm_morph_saved:ids.
test.each([
  ['qm_highlights', 'qm_highlights.json'],
  ['qm.sermonPlanner', 'qm.sermonPlanner.json'],
  ['quillMeridianBibleTarget', 'quillMeridianBibleTarget.json'],
  ['qm_study_sheet:sh_x', 'qm_study_sheet_sh_x.json'],
  ['qm_morph_saved_ids', 'qm_morph_saved_ids.json'],
  ['qm_kv_seeded:anna_b@example.org', 'qm_kv_seeded_anna_b_example.org.json'],
  ['qm_sync_base:qm_study_sheet:sh_x:value', 'qm_sync_base_qm_study_sheet_sh_x_value.json'],
  ['qm_set_aside:qm.sermonPlanner:m1-0', 'qm_set_aside_qm.sermonPlanner_m1-0.json'],
])('%s keeps its file, %s', (key, file) => {
  expect([fileNameForKey(key), keyFromFileName(file)]).toEqual([file, key]);
});

test('no two keys share a file, whatever the disk takes for the same name', () => {
  // The last two differ by case alone, so qm.sermonplanner becomes %71m.sermonplanner.json.
  const starts = [
    '',
    'qm_tags',
    'qm_web_bookmarks',
    'qm_kv_seeded',
    'qm.sermonPlanner',
    'qm.sermonplanner',
  ];
  // Each λ escapes to six characters: 1800 in all, far over the 246 of a stem, which forces a
  // hash.
  const long = 'λ'.repeat(300);
  const parts = [
    '',
    ':',
    '_',
    '@',
    'a',
    'A',
    '%41',
    '~',
    'ids',
    'χάρις',
    'λόγος',
    '\u00e9',
    'e\u0301',
    '/..',
    '\ud83d',
    long,
  ];
  const keys = new Set(
    starts.flatMap((start) =>
      parts.flatMap((a) => parts.flatMap((b) => parts.map((c) => start + a + b + c))),
    ),
  );
  const all = [...keys].flatMap((key) => [key, `qm_sync_base:${key}:value`]);
  const files = all.map(fileNameForKey);

  expect(new Set(files.map((file) => file.normalize().toLowerCase())).size).toBe(all.length);
  expect(files.filter((file) => !isStoreFileName(file) || `${file}.tmp`.length > 255)).toEqual([]);
  // A hashed name no longer holds its whole key, so it is excused.
  const readsBack = (file: string, i: number) =>
    isHashedFileName(file) || keyFromFileName(file) === all[i];
  expect(files.filter((file, i) => !readsBack(file, i))).toEqual([]);
});
