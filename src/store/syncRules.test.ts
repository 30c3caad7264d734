/*
 * Checks how synced values are merged, judged and repaired, by the key that they are stored under.
 * The first table runs three-way merges through `syncRuleFor`, the next two cover `isDamaged` and
 * `soundText`. The rest builds ink long enough to be judged in parts and compares that with the
 * judgement in one go. Sound long texts are remembered across tests, so the order of calls and the
 * choice of texts matter there.
 */
import { runGeneratorSync } from '@core/steps';
import { expect, test, vi } from 'vitest';
import { isDamaged, isDamagedInSteps, soundText, syncRuleFor } from './syncRules';

const [a, b, c] = [{ id: 'a' }, { id: 'b' }, { id: 'c' }];
const stroke = (id: string) => ({
  id,
  t: 's',
  p: [
    [0, 0],
    [0, 0],
    [1, 1],
  ],
});
const verse = (ref: string) => ({ ref, text: '…', version: 'KJV' });
/**
 * The two lists run side by side: the detail at an index belongs to the point at the same index.
 */
const draft = (mainPoints: string[], mainPointDetails: string[]) => ({
  mainPoints,
  mainPointDetails,
});
/**
 * Two picks with different ids still count as one item, for the rule goes by source and kind.
 */
const picked = (id: string) => ({ id, sourceId: 's', kind: 'note' });

// A row holds the key, the base, this device's value, the other one's and the merged value. The
// base decides what a gap means: in the first row stroke `a` is in the base and gone here, so it
// was removed and stays away, while `b` is new. Without a base, as in the second row, nothing
// counts as removed and both sides are joined.
test.each([
  [
    'qm_bible_ink',
    { 'John|3': { 16: [stroke('a')] } },
    {},
    { 'John|3': { 16: [stroke('a'), stroke('b')] } },
    { 'John|3': { 16: [stroke('b')] } },
  ],
  [
    'qm_verse_points',
    undefined,
    { 'John:3:16': { 1: 'love' } },
    { 'John:3:16': { 4: 'life' } },
    { 'John:3:16': { 1: 'love', 4: 'life' } },
  ],
  [
    'qm_verse_points',
    { 'John:3:16': { 1: 'love' } },
    {},
    { 'John:3:16': { 1: 'love', 2: 'life' } },
    { 'John:3:16': { 2: 'life' } },
  ],
  ['qm_verse_points_on', undefined, 0, 1, 0],
  [
    'qm_verse_history',
    [],
    [{ query: 'x', at: 1 }],
    [
      { query: 'y', at: 3 },
      { query: 'x', at: 2 },
    ],
    [
      { query: 'y', at: 3 },
      { query: 'x', at: 2 },
    ],
  ],
  [
    'qm_sermon_draft',
    draft(['a', 'b'], ['', '']),
    draft(['a', 'b', 'c'], ['', '', 'on c']),
    draft(['A', 'b'], ['on A', '']),
    draft(['A', 'b', 'c'], ['on A', '', 'on c']),
  ],
  // A point takes its details along.
  [
    'qm_sermon_draft',
    draft(['a', 'b', 'c'], ['on a', 'on b', 'on c']),
    draft(['b', 'c'], ['on b', 'on c']),
    draft(['a', 'b', 'c', 'd'], ['on a', 'on b', 'more on c', 'on d']),
    draft(['b', 'c', 'd'], ['on b', 'more on c', 'on d']),
  ],
  // The other device went on with the old sermon.
  [
    'qm_sermon_draft',
    { sermonTitle: 'Hope', introduction: 'Once' },
    { sermonTitle: 'Grace', introduction: 'Hear' },
    { sermonTitle: 'Hope', introduction: 'Once more', conclusion: 'Wait' },
    { sermonTitle: 'Grace', introduction: 'Hear' },
  ],
  [
    'qm_sermon_draft',
    {},
    { sermonTitle: 'Grace', introduction: 'Hear' },
    { sermonTitle: 'Hope', conclusion: 'Wait' },
    { sermonTitle: 'Grace', introduction: 'Hear' },
  ],
  [
    'qm_custom_timelines',
    [{ id: 't', title: 'old', entries: [a] }],
    [{ id: 't', title: 'old', entries: [a, b] }],
    [{ id: 't', title: 'new', entries: [a, c] }],
    [{ id: 't', title: 'new', entries: [a, c, b] }],
  ],
  [
    'qm_library_notes',
    { p: [{ id: 'n', text: 'old', created: 1 }] },
    { p: [{ id: 'n', text: 'earlier', created: 1, edited: 2 }] },
    { p: [{ id: 'n', text: 'later', created: 1, edited: 3 }] },
    { p: [{ id: 'n', text: 'earlier<br>later', created: 1, edited: 3 }] },
  ],
  [
    'quillmeridian_memorization_custom_lists',
    undefined,
    { list: { verses: [verse('John 3:16')] } },
    { list: { verses: [verse('Acts 2:38')] } },
    { list: { verses: [verse('Acts 2:38'), verse('John 3:16')] } },
  ],
  [
    'quillmeridian_memorization_progress',
    { v: { attempts: 1, lastScore: 10 } },
    { v: { attempts: 2, lastScore: 50 } },
    { v: { attempts: 6, lastScore: 95 } },
    { v: { attempts: 6, lastScore: 95 } },
  ],
  [
    'qm_study_collection',
    { items: [] },
    { items: [picked('1')] },
    { items: [picked('2')] },
    { items: [picked('1')] },
  ],
  ['qm_writing_doc_ids', ['a'], ['b', 'a'], ['c'], ['b', 'c']],
  [
    'qm_writing_doc:a',
    a,
    { ...a, mine: 1, updatedAt: 1 },
    { ...a, updatedAt: 2 },
    { ...a, updatedAt: 2 },
  ],
])('%s is merged by its own rule', (key, base, mine, theirs, expected) => {
  const [mineText, theirText] = [JSON.stringify(mine), JSON.stringify(theirs)];
  // Both sides have to pass as sound first, so that a misshapen row fails here and not as a
  // puzzling merge.
  expect([isDamaged(key, mineText), isDamaged(key, theirText)]).toEqual([false, false]);
  // An `undefined` base stays `undefined` through `JSON.stringify`, so the rule gets none. A merge
  // that gives nothing ends as '' below, which does not parse and fails the test.
  const merged = syncRuleFor(key)?.merge(mineText, theirText, JSON.stringify(base));
  expect(JSON.parse(merged ?? '')).toEqual(expected);
});

// A schema judges the shape: '[]' is sound JSON but no value for `qm_margin_notes`. For a synced
// key without a schema, a text that starts like JSON must parse, and another one must only not be
// blank or hold a null character.
test.each([
  ['qm_margin_notes', '[]', true],
  ['qm_margin_notes', '{"John:3":"words"}', true],
  ['qm_margin_notes', '{}', false],
  ['qm_margin_notes_on', '1', false],
  ['qm_margin_notes_of_a_later_kind', '[]', false],
  ['qm_highlights', '{}', true],
  ['qm_study_sheets', '[1,2]', true],
  ['quillmeridian_my_study:a', '{"title":"no id"}', true],
  ['qm_prefs', '', true],
  ['qm_prefs', '\0\0\0', true],
  ['qm_prefs', '{"cut', true],
  ['qm_prefs', 'plain', false],
])('%s holding %j is damaged: %s', (key, text, expected) => {
  expect(isDamaged(key, text)).toBe(expected);
});

// Odd entries go one by one, also inside a chapter: verse 2 is dropped and verse 1 stays. Where
// nothing sound is left the answer is null, not an empty object or list.
test.each([
  ['qm_margin_notes', { 'John:3': [{ id: 'a' }], 'John:4': 5 }, { 'John:3': [{ id: 'a' }] }],
  [
    'qm_bible_ink',
    { 'kjv|John|3': { 1: [{ id: 'a' }], 2: 'x' }, odd: [] },
    { 'kjv|John|3': { 1: [{ id: 'a' }] } },
  ],
  [
    'qm_highlights',
    { enabled: false, scopes: { a: [], b: null } },
    { enabled: false, scopes: { a: [] } },
  ],
  ['qm_margin_notes', { 'John:4': 5 }, null],
  ['qm_study_sheets', [1, 2], null],
])('of a damaged %s its sound part is left', (key, damaged, left) => {
  expect(isDamaged(key, JSON.stringify(damaged))).toBe(true);
  // The `&&` keeps null as it is; `JSON.stringify` would make the text "null" of it.
  expect(soundText(key, JSON.stringify(damaged))).toEqual(left && JSON.stringify(left));
});

/**
 * With a stroke in each of the 9000 chapters this gives about 620,000 characters, far beyond the
 * 100,000 from which a text is judged in parts.
 */
const inkOfYears = (item: object) =>
  JSON.stringify(
    Object.fromEntries(Array.from({ length: 9000 }, (_, n) => [`kjv|Psalms|${n}`, { 1: [item] }])),
  );
const longInk = inkOfYears(stroke('a'));

// Objects inside a stroke hold the same `},"` that marks a cut, so a part may fail to parse
// although the text is sound; the look at the whole then decides. The text that ends behind a
// chapter still closes with a brace, but its last part lacks one. In the replacements `$&` puts
// the found key back behind the odd entry.
test.each([
  ['that is sound', longInk, false],
  ['with objects in its strokes', inkOfYears({ box: {}, id: 'a' }), false],
  ['with an odd chapter', longInk.replace('"kjv|Psalms|7000"', '"odd":[],$&'), true],
  ['with a hole', longInk.replace('"kjv|Psalms|7000"', '\0\0'), true],
  ['cut off', longInk.slice(0, -1), true],
  ['cut off behind a chapter', longInk.slice(0, longInk.lastIndexOf(',"kjv')), true],
  ['with a comma too many', `${longInk.slice(0, -1)},}`, true],
  ['with a second text behind it', `${longInk}{}`, true],
])('long ink %s is judged in steps as it is at once', (_, text, expected) => {
  expect(runGeneratorSync(isDamagedInSteps('qm_bible_ink', text))).toBe(expected);
  // For a sound text this answer comes from memory, for a damaged one from another look at the
  // whole.
  expect(isDamaged('qm_bible_ink', text)).toBe(expected);
});

test('long ink is not parsed as a whole, nor a second time', () => {
  const parse = vi.spyOn(JSON, 'parse');
  // Strokes named `b` make a text that no test above has left in memory. A remembered one would
  // not be parsed at all, and the lengths below would prove nothing.
  const text = inkOfYears(stroke('b'));
  runGeneratorSync(isDamagedInSteps('qm_bible_ink', text));
  // Taken before the next call, since the spy's own list goes on growing. An equal count
  // afterwards shows that `isDamaged` parsed nothing.
  const lengths = parse.mock.calls.map(([part]) => part.length);
  expect(isDamaged('qm_bible_ink', text)).toBe(false);
  expect(parse).toHaveBeenCalledTimes(lengths.length);
  // A part is a little over 100,000 characters long, and a quarter of the text is about 155,000.
  expect(Math.max(...lengths)).toBeLessThan(text.length / 4);
  parse.mockRestore();
});
