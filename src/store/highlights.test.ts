/*
 * Runs the highlights against the real store, emptied before each test, and reads back what was
 * stored after every step. The first tests follow how ranges of words are cut, covered and
 * removed; the later ones put damaged or doubled values into the store directly, and end with a
 * merge of two devices' versions.
 */
import { END_OF_VERSE } from '@core/bible/words';
import { beforeEach, expect, test } from 'vitest';
import { addHighlights, highlightAt, highlightStore, removeHighlights } from './highlights';
import { kvStore } from './kvStore';
import { syncRuleFor } from './syncRules';

const KEY = 'qm_highlights';
const JOHN_3 = 'bible:John:3';

/**
 * Both ends belong to the range, and words count from 0: words(0, 5) colours six.
 */
const words = (startWord: number, endWord: number) => [{ verseNum: 16, startWord, endWord }];
const stored = () => highlightStore.read().scopes[JOHN_3] ?? [];

beforeEach(() => void kvStore.clearAll());

/** The first letters of the colours of a verse's first words. */
const colors = (verse = 16) =>
  Array.from({ length: 8 }, (_, word) => highlightAt(stored(), verse, word)?.color[0] ?? '-').join(
    '',
  );

// Green on 0 to 5 is cut by yellow on 2 to 3 into 0 to 1 and 4 to 5. Removing the yellow does not
// bring the green back, and the two pieces need ids of their own, or removing one would take both.
// The colour asked for is a name that every plain object inherits, so a bare look-up would find
// something.
test('a new colour takes the place of what it covers; an unknown one is yellow', () => {
  addHighlights(JOHN_3, words(0, 5), 'green');
  addHighlights(JOHN_3, words(2, 3), 'constructor');
  expect(colors()).toBe('ggyygg--');
  const [{ id } = { id: '' }] = stored().filter(({ color }) => color === 'yellow');
  removeHighlights(JOHN_3, [id]);
  expect(colors()).toBe('gg--gg--');
  expect(new Set(stored().map(({ id }) => id)).size).toBe(2);
  expect(highlightAt(stored(), 17, 3)).toBeUndefined();
  expect(stored()[0]?.id).toMatch(/^hl_[0-9a-z]{8,}_[0-9a-z]{5}$/);
});

// The verse has four words, 0 to 3. Pink on 1 to 3 reaches the last, so green keeps word 0 alone;
// the open end must not leave a second green piece from word 4 on.
test('nothing is left behind the last word of a verse that was coloured whole', () => {
  const verses = [{ num: 16, text: 'For God so {loved}' }];
  addHighlights(JOHN_3, words(0, END_OF_VERSE), 'green');
  addHighlights(JOHN_3, words(1, 3), 'pink', verses);
  expect(stored().map(({ anchor, color }) => [color, anchor.endWord])).toEqual([
    ['green', 0],
    ['pink', 3],
  ]);
});

// Of two records on the same words the later in the list is seen, here blue. Removing it by its id
// takes the green beneath too, which would otherwise appear in its place.
test('what two devices have coloured on one word goes with the colour that is seen', () => {
  const [first] = words(0, 5);
  const records = ['green', 'blue'].map((color) => ({ id: color, color, anchor: first }));
  kvStore.setJSON(KEY, { scopes: { [JOHN_3]: records } });
  expect(colors()).toBe('bbbbbb--');
  removeHighlights(JOHN_3, ['blue']);
  expect(colors()).toBe('--------');
});

test('a chapter leaves the store with its last highlight, and the switch stays', () => {
  highlightStore.setEnabled(false);
  addHighlights(JOHN_3, words(0, 1), 'pink');
  removeHighlights(
    JOHN_3,
    stored().map(({ id }) => id),
  );
  expect(kvStore.getJSON(KEY, null)).toEqual({ enabled: false, scopes: {} });
});

// The first cannot be parsed; the second can, but has a list where the chapters should be. Both
// read as empty, and the copy must hold the exact text.
test.each([
  ['torn', '{"enabled":true,"scopes":{"bible:Ruth:1":[{"id":"hl_1"'],
  ['of another form', '{"scopes":[{"id":"hl_1"}]}'],
])('a value that is %s is put aside before it is written over', (_, torn) => {
  kvStore.setItem(KEY, torn);
  expect(highlightStore.read()).toEqual({ enabled: true, scopes: {} });
  addHighlights(JOHN_3, words(0, 1), 'blue');
  const copies = kvStore.listKeys().localKeys.filter((key) => key.startsWith(`qm_damaged:${KEY}`));
  expect(copies.map(kvStore.getItem)).toEqual([torn]);
  expect(stored()).toHaveLength(1);
});

// Here the value is sound but for one chapter, so John keeps its highlight and gains a second,
// while the whole text is still copied once.
test('a chapter without a list costs the others nothing, and is copied before it is written over', () => {
  addHighlights(JOHN_3, words(0, 1), 'blue');
  const odd = JSON.stringify({ scopes: { ...highlightStore.read().scopes, 'bible:Ruth:1': 5 } });
  kvStore.setItem(KEY, odd);
  expect(stored()).toHaveLength(1);
  addHighlights(JOHN_3, words(2, 3), 'blue');
  expect(stored()).toHaveLength(2);
  const copies = kvStore.listKeys().localKeys.filter((key) => key.startsWith(`qm_damaged:${KEY}`));
  expect(copies.map(kvStore.getItem)).toEqual([odd]);
});

test('a record that cannot be drawn is passed over and kept', () => {
  kvStore.setJSON(KEY, { scopes: { [JOHN_3]: [{ id: 'odd', anchor: { paragraph: 2 } }] } });
  addHighlights(JOHN_3, words(0, 1), 'blue');
  expect(stored().map(highlightStore.isSound)).toEqual([false, true]);
});

// The base holds blue. One side adds green to it; the other ends with pink alone, so against the
// base it has deleted blue and added pink. Green must survive although that side lacks it, since
// the base never had it.
test('what two devices added and deleted meanwhile all holds', () => {
  addHighlights(JOHN_3, words(0, 1), 'blue');
  const base = kvStore.getItem(KEY) ?? '';
  addHighlights(JOHN_3, words(2, 3), 'green');
  const mine = kvStore.getItem(KEY) ?? '';
  removeHighlights(
    JOHN_3,
    stored().map(({ id }) => id),
  );
  addHighlights(JOHN_3, words(4, 5), 'pink');

  const merged = syncRuleFor(KEY)?.merge(mine, kvStore.getItem(KEY) ?? '', base);
  kvStore.setItemRaw(KEY, merged ?? '');
  expect(
    stored()
      .map(({ color }) => color)
      .sort(),
  ).toEqual(['green', 'pink']);
});
