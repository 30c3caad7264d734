/*
 * Pins down how two versions of a stored JSON value become one, with the help of the base they
 * both came from. The cases cover lists, nested records, plain slots, tombstones and damaged text,
 * first for `mergeByRecord` and then for `newerRecord` on single records.
 */
import { expect, test } from 'vitest';
import { type Merge, mergeByRecord, newerRecord } from './merges';

const [a, b, c] = [{ id: 'a' }, { id: 'b' }, { id: 'c' }];
/**
 * The day is one digit, so that the dates compare as text. The tombstone is from day 2: an edit of
 * day 1 is older than it, and one of day 3 newer.
 */
const edited = (text: string, day: number) => ({ ...a, text, updatedAt: `2026-01-0${day}` });
const tombstone = { ...a, deleted: true, deletedAt: '2026-01-02' };

/**
 * The merge takes mine, theirs, base, whereas the rows of the large table begin with the base. An
 * undefined base stays undefined through `JSON.stringify`.
 */
function merged(merge: Merge, mine: unknown, theirs: unknown, base: unknown): unknown {
  return JSON.parse(merge(JSON.stringify(mine), JSON.stringify(theirs), JSON.stringify(base)));
}

// A row reads: base, mine, theirs, result. The base tells a deletion from an addition: with [a, b]
// as base, a list without a has deleted it, but without a base a is merely missing from one side
// and is kept. It also outranks the dates: where mine still equals the base of day 3, their edit
// of day 1 wins as the only change. Repeating numbers go by position: from [1, 2, 3], my first 2
// and their last 2 give [2, 2, 2].
test.each([
  ['what both added is kept', [a], [a, b], [a, c], [a, c, b]],
  ['without a base nothing counts as deleted', undefined, [a], [b], [b, a]],
  ['my deletion holds', [a, b], [b], [a, b, c], [b, c]],
  ['their deletion holds', [a, b], [a, b, c], [b], [b, c]],
  ['new words outlive a deletion', [a], [], [edited('new', 1)], [edited('new', 1)]],
  ['their newer edit wins', [a], [edited('old', 1)], [edited('new', 2)], [edited('new', 2)]],
  ['my newer edit wins', [a], [edited('new', 2)], [edited('old', 1)], [edited('new', 2)]],
  [
    'a clock that is behind loses no edit',
    [edited('x', 3)],
    [edited('x', 3), b],
    [edited('y', 1)],
    [edited('y', 1), b],
  ],
  ['my new order holds', [a, b], [b, a], [a, b, c], [b, a, c]],
  [
    'what was put at the front stays there',
    ['a', 'b'],
    ['c', 'a', 'b'],
    ['d', 'b'],
    ['c', 'd', 'b'],
  ],
  ['a list that was emptied and left out', { j: [a] }, {}, { j: [a, b] }, { j: [b] }],
  [
    'a switch beside the records',
    { enabled: true, scopes: { j: [a] } },
    { enabled: true, scopes: { j: [a], r: [b] } },
    { enabled: false, scopes: {} },
    { enabled: false, scopes: { r: [b] } },
  ],
  [
    'one record with lists in it',
    { id: 's', title: 'old', items: [a], updated: '2026-01-01' },
    { id: 's', title: 'mine', items: [a, b], updated: '2026-01-02' },
    { id: 's', title: 'theirs', items: [c], updated: '2026-01-03' },
    { id: 's', title: 'theirs', items: [c, b], updated: '2026-01-03' },
  ],
  ['slots keep their places', undefined, ['a', '', '', ''], ['', '', '', 'd'], ['a', '', '', 'd']],
  [
    'so do slots that both began empty',
    ['', '', ''],
    ['a', '', '', 'x'],
    ['', 'a', ''],
    ['a', 'a', '', 'x'],
  ],
  ['numbers may repeat', [1, 2, 3], [2, 2, 3], [1, 2, 2], [2, 2, 2]],
  [
    'points may repeat',
    [
      [0, 0],
      [0, 0],
    ],
    [
      [0, 0],
      [0, 0],
      [1, 1],
    ],
    [
      [5, 5],
      [0, 0],
    ],
    [
      [5, 5],
      [0, 0],
      [1, 1],
    ],
  ],
  [
    'a removed slot takes no other with it',
    ['a', 'b', ''],
    ['b', ''],
    ['A', 'b', ''],
    ['b', '', 'A'],
  ],
  ['a tombstone is never mixed with a record', a, edited('x', 3), tombstone, edited('x', 3)],
])('%s', (_, base, mine, theirs, expected) => {
  expect(merged(mergeByRecord(), mine, theirs, base)).toEqual(expected);
});

test('a store names its records and has the last word', () => {
  // These entries have no id, so the query identifies them, and `normalize` shapes the merged
  // list: newest first, two at most.
  const merge = mergeByRecord<{ at: number }[]>({
    idOf: (entry) => entry.query,
    normalize: (entries) => entries.sort((one, other) => other.at - one.at).slice(0, 2),
  });
  const entry = (query: string, at: number) => ({ query, at });
  const [mine, theirs] = [
    [entry('x', 2), entry('y', 1)],
    [entry('x', 4), entry('z', 3)],
  ];
  // Of the two x entries the one at 4 stays. With z at 3 the list is full, and y at 1 falls off.
  expect(merged(merge, mine, theirs, undefined)).toEqual(theirs);
});

test.each([mergeByRecord(), newerRecord])('a damaged version gives way', (merge) => {
  const sound = JSON.stringify(a);
  // The text that breaks off is tried on either side, and no base is given to fall back on.
  expect([merge('{"id', sound), merge(sound, '{"id')]).toEqual([sound, sound]);
});

// Here a row reads: mine, theirs, result. The first two swap sides with the same outcome, so the
// date decides and not the side.
test.each([
  [edited('x', 1), tombstone, tombstone],
  [tombstone, edited('x', 1), tombstone],
  [tombstone, edited('x', 3), edited('x', 3)],
])('of a record and its tombstone the later one holds', (mine, theirs, expected) => {
  expect(merged(newerRecord, mine, theirs, undefined)).toEqual(expected);
});
