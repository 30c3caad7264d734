/*
 * Checks the preferences from the stored record through the provider and back. Each test writes
 * the record before it mounts the provider, since mounting fills in the missing fields and saves
 * them.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { BiblePreferencesProvider, getPreferredVersion, useBiblePreferences } from './preferences';

const KEY = 'qm_bible_preferences';
const DEFAULTS = { preferredTranslation: 'KJV', showVerseNumbers: true, fontSize: 'medium' };

const start = () => renderHook(useBiblePreferences, { wrapper: BiblePreferencesProvider }).result;

// Broken JSON counts as no record. The unknown name "constructor", which every plain object
// inherits, stays in the record, but the version falls back to KJV.
test.each([
  [null, 'KJV', 'KJV'],
  ['{oops', 'KJV', 'KJV'],
  ['{"preferredTranslation":"bsb"}', 'bsb', 'BSB'],
  ['{"preferredTranslation":"constructor"}', 'constructor', 'KJV'],
])('a stored %s is laid over the defaults', (stored, preferredTranslation, version) => {
  kvStore.setItems([[KEY, stored]]);
  expect(start().current).toMatchObject({ ...DEFAULTS, preferredTranslation });
  expect(kvStore.getJSON(KEY, null)).toEqual({ ...DEFAULTS, preferredTranslation });
  expect(getPreferredVersion()).toBe(version);
});

// All three setters come from the same render, so each has to build on the newest record and not
// on the one it was made with. The font family has no default, yet it survives.
test('changes are saved, each leaving the other fields alone', () => {
  kvStore.setJSON(KEY, { fontFamily: 'sans' });
  const { current } = start();
  act(() => {
    current.setPreferredTranslation('ASV');
    current.toggleVerseNumbers();
    current.setFontSize('large');
  });
  expect(kvStore.getJSON(KEY, null)).toEqual({
    preferredTranslation: 'ASV',
    showVerseNumbers: false,
    fontSize: 'large',
    fontFamily: 'sans',
  });
});
