/*
 * Checks that a misspelled word leads to the intended one in a small vocabulary, that unrelated
 * words lead to none, and that frequency settles a tie.
 */
import { expect, test } from 'vitest';
import { nearestWord } from './nearestWord';

const WORDS =
  `believe receive baptism baptist jerusalem righteousness righteous shepherd nebuchadnezzar
  zacchaeus bartimaeus prophecy prophet temple example armour money portion philistines ecclesiastes
  isaiah uzziah nicodemus samaritan sacrifice forgive forgiveness eunuch enoch pontius pontus`.split(
    /\s+/,
  );

test.each([
  ['beleive', 'believe'],
  ['baptisim', 'baptism'],
  ['jerusalum', 'jerusalem'],
  ['rightousness', 'righteousness'],
  ['shephard', 'shepherd'],
  ['nebucadnezer', 'nebuchadnezzar'],
  ['zakeus', 'zacchaeus'],
  ['isaih', 'isaiah'],
  ['philistins', 'philistines'],
  ['sacrafice', 'sacrifice'],
  ['forgivness', 'forgiveness'],
  ['eunich', 'eunuch'],
  ['pontious', 'pontius'],
  ['internet', null],
  ['dinosaur', null],
  ['xyzzy', null],
  ['arm', null],
])('"%s" means %s', (typed, word) => {
  // Without counts each word weighs the same, so the errors alone decide. "arm" begins "armour",
  // but a word of three letters is allowed only 0.5 errors.
  expect(nearestWord(typed, WORDS)?.word ?? null).toBe(word);
});

test('of two that are equally near, the more common one is meant', () => {
  const counts = new Map([
    ['land', 1700],
    ['lend', 9],
  ]);
  // Both are 0.5 errors away. The counts take about 0.48 off "land" and 0.15 off "lend", which
  // would win by its place in the list if the costs were equal.
  expect(nearestWord('lund', ['lend', 'land'], (word) => counts.get(word) ?? 0)?.word).toBe('land');
});
