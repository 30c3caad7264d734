/*
 * Runs resolveConflict on a table of rows: the key, this device's version, the other's and their
 * base, then the merged value and the texts put aside that are expected.
 */
import { expect, test } from 'vitest';
import { resolveConflict } from './conflicts';

/**
 * The day follows a fixed zero, so only 1 to 9 gives a valid date.
 */
const note = (id: string, text: string, day = 1) => ({
  id,
  text,
  updatedAt: `2026-01-0${day}T00:00:00.000Z`,
});
const list = (...notes: object[]) => JSON.stringify(notes);
const [a, b] = [note('a', 'old'), note('b', 'other')];
/**
 * Both edits are newer than day 1 of the base. Where they meet, day 3 wins and the list with day 2
 * is put aside.
 */
const [earlier, later] = [note('a', 'earlier', 2), note('a', 'later', 3)];

test.each([
  [
    'of two plain texts the other device’s is put aside',
    'qm_prefs',
    'mine',
    'theirs',
    'base',
    'mine',
    ['theirs'],
  ],
  ['one that was only written again gives way', 'qm_prefs', 'base', 'theirs', 'base', 'theirs', []],
  [
    'a merge that loses no word puts nothing aside',
    'qm_tags',
    list(later),
    list(a, b),
    list(a),
    list(later, b),
    [],
  ],
  [
    'the older of two edits is put aside',
    'qm_tags',
    list(earlier),
    list(later),
    list(a),
    list(later),
    [list(earlier)],
  ],
  ['a cleared list keeps only what is new', 'qm_tags', null, list(a, b), list(a), list(b), []],
  [
    'a removed record with new words comes back',
    'qm_tags',
    null,
    '{"id":"a","n":2}',
    '{"id":"a"}',
    '{"id":"a","n":2}',
    [],
  ],
  ['a damaged version is put aside', 'qm_tags', '[{"id', list(b), null, list(b), ['[{"id']],
])('%s', (_, key, mine, theirs, base, value, aside) => {
  expect(resolveConflict(key, { mine, theirs, base })).toEqual({ value, aside });
});
