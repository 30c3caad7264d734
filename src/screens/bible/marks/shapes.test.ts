/*
 * Tests how marks find their words again in another version and which paths are drawn for them.
 * Word boxes come from a small made-up grid instead of a page, so the expected coordinates can be
 * worked out by hand. The cases go from relocating a phrase, through outlines and marks that lost
 * their words, to where arrows end.
 */
import type { WordAnchor } from '@core/bible/words';
import { expect, test } from 'vitest';
import { type WordMark, wordMarkStore } from '@/store/wordMarks';
import { firstArrowHead } from '../selection/anchors';
import { relocateAnchor } from './relocate';
import { shapesOf } from './shapes';

const at = (startWord: number, endWord = startWord, verseNum = 1) => ({
  verseNum,
  startWord,
  endWord,
});

// Anchors count words from 0, so `all {is} vanity.` is 5 to 7. In the fifth case two words are
// looked for and found in the single word 4, as the hyphen reads like a space. A phrase of signs
// alone has nothing to compare and keeps its anchor.
test.each([
  ['stays where it still reads the same', at(5, 7), 'all is vanity', at(5, 7)],
  ['follows its wording', at(9, 11), 'All is vanity.', at(5, 7)],
  ['of one word goes to the nearest', at(6), 'vanity', at(7)],
  ['of one word goes to the nearest before it', at(1), 'vanity', at(0)],
  ['is found where the version joins two words', at(0, 1), 'the Preacher', at(4)],
  ['without a phrase stays', at(2), '…', at(2)],
  ['is never put at a guess', at(5, 7), 'all is futile', undefined],
])('a mark %s', (_, anchor, phrase, expected) => {
  const words = 'Vanity of vanities, saith the-Preacher; all {is} vanity.'.split(' ');
  expect(relocateAnchor(words, anchor, phrase)).toEqual(expected);
});

test('a damaged mark is left out', () => {
  const mark = { id: 'a', createdAt: 0, type: 'box', anchor: at(2), color: 'red' } as const;
  expect(wordMarkStore.isSound(mark)).toBe(true);
  // `as never` gets the wrong value past the type check, as stored data could hold it.
  expect(wordMarkStore.isSound({ ...mark, phrase: 7 as never })).toBe(false);
  expect(wordMarkStore.isSound({ ...mark, anchor: null as never })).toBe(false);
});

const verses = ['a b c d e f', 'g h'].map((text, index) => ({
  num: index + 1,
  number: index + 1,
  text,
}));

/** Four words of 10 by 10 pixels to a line. */
const boxesOf = ({ verseNum, startWord, endWord }: WordAnchor) =>
  Array.from({ length: verses[verseNum - 1]?.text.split(' ').length ?? 0 }, (_, word) => ({
    x: (word % 4) * 20,
    y: (verseNum - 1) * 40 + Math.floor(word / 4) * 20,
    w: 10,
    h: 10,
  })).slice(startWord, endWord + 1);

/**
 * Ids follow the order of the marks, and a mark's own fields win over the defaults.
 */
function shapes(version: string, ...marks: object[]) {
  const whole = marks.map((mark, id) => ({ id: String(id), color: 'red', madeIn: 'kjv', ...mark }));
  return shapesOf(whole as WordMark[], { version, verses, boxesOf });
}

// Words 2 to 4 are two on the first line, from x 40 to 70, and one on the second, from 0 to 10.
// The lines end at y 10 and 30, so the underlines lie at 11 and 31. The circle goes around all of
// them: its centre is 35,15 and its radii are 35 + 5 and 15 + 3.
test.each([
  ['underline', 'M40 11h30M0 31h10'],
  ['double-underline', 'M40 11h30M40 14h30M0 31h10M0 34h10'],
  ['circle', 'M-5 15a40 18 0 0 1 80 0a40 18 0 0 1 -80 0z'],
])('over a line break, a %s', (type, path) => {
  expect(shapes('kjv', { type, anchor: at(2, 4) }).strokes).toMatchObject([{ path }]);
});

test('a mark stays on its words in its own version, and is missed once a verse in others', () => {
  const marks = [at(0), at(1), at(0, 0, 2), at(0, 0, 9)].map((anchor) => ({
    type: 'box',
    anchor,
    phrase: 'half a wor',
  }));
  // The phrase does not match the words, which does no harm in the mark's own version. The fourth
  // mark names a verse 9 that does not exist, so it is neither drawn nor missed.
  expect(shapes('kjv', ...marks)).toMatchObject({ strokes: { length: 3 }, missing: [] });
  // Marks 0 and 1 share verse 1, and only the first of them is reported.
  expect(shapes('asv', ...marks)).toMatchObject({
    strokes: [],
    missing: [
      { mark: { id: '0' }, box: { y: 0 } },
      { mark: { id: '2' }, box: { y: 40 } },
    ],
  });
});

// The head goes to the word after the marked ones, from the end of a verse to the start of the
// next, and from the end of the last verse back to that verse's first word.
test.each([
  [at(1, 2), at(3)],
  [at(5), at(0, 0, 2)],
  [at(1, 1, 2), at(0, 0, 2)],
])('a new arrow from %j is drawn, to %j', (from, to) => {
  expect(firstArrowHead(from, verses)).toEqual(to);
  expect(shapes('kjv', { type: 'arrow', from, to }).strokes).toHaveLength(1);
});

// The arrow starts below word 1, at 25,10, and its head lies 50 to the right and 45 down. On the
// narrow paper the head is held 12 short of the edge, at 58.
test.each([
  [500, { x: 75, y: 55 }],
  [70, { x: 58, y: 55 }],
])(
  'on paper %i wide, an arrow to a verse that is not printed ends in the open',
  (rightEdge, head) => {
    const arrow = {
      id: 'a',
      type: 'arrow',
      color: 'red',
      madeIn: 'kjv',
      from: at(1),
      to: at(0, 0, 2),
    };
    // Verse 2 has no boxes here, as if it were not on the paper.
    const oneVerse = (anchor: WordAnchor) => (anchor.verseNum === 1 ? boxesOf(anchor) : []);
    const drawn = (chapter: object) =>
      shapesOf([arrow as WordMark], { version: 'kjv', verses, boxesOf: oneVerse, ...chapter })
        .strokes;
    expect(drawn({ rightEdge })).toMatchObject([{ head }]);
    // Without a right edge the same arrow is not drawn at all.
    expect(drawn({})).toEqual([]);
  },
);
