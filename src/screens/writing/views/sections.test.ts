/*
 * Checks how blocks become sections and what is drawn from them: first sentences, lists of verses,
 * and lines split at their blanks. The sections are built from real blocks, while the blanks are
 * given by text alone or by blankAt with a place.
 */
import { expect, test } from 'vitest';
import type { BlockKind } from '@/shared/documents/writing/choices';
import { newWritingBlock } from '@/shared/documents/writing/document';
import { blankAt } from '../editor/blanks';
import { firstSentence, splitAtBlanks, toSections, versesOf } from './sections';

const sectionsOf = (...blocks: [BlockKind, string][]) =>
  toSections(blocks.map(([kind, html]) => newWritingBlock(kind, html)));

// The paragraph with a mere line break adds no entry, and an empty heading with nothing under it
// adds no section.
test('headings begin sections, what comes before them has none, and lists keep their words apart', () => {
  const sections = sectionsOf(
    ['paragraph', 'First'],
    ['heading', '<b>Grace</b>'],
    ['claim', '<ul><li>one</li><li>two</li></ul>'],
    ['paragraph', '<br>'],
  );
  const shown = sections.map(({ title, items }) => [title, ...items.map(({ text }) => text)]);
  expect(shown).toEqual([
    ['', 'First'],
    ['Grace', 'one two'],
  ]);
  expect(sectionsOf(['heading', ''], ['paragraph', ' '])).toEqual([]);
});

// "He wept." is not enough alone and takes the next sentence along; neither the colon nor the
// digits of a reference end a sentence.
test.each([
  ['He wept. Then he went into the tomb. And more.', 'He wept. Then he went into the tomb.'],
  [
    'We are buried with him, as in Romans 6:4. He goes on.',
    'We are buried with him, as in Romans 6:4.',
  ],
  ['No end', 'No end'],
])('the first sentence of %j is %j', (text, first) => {
  expect(firstSentence(text)).toBe(first);
});

// The spaces around a struck word shrink to one.
test('struck words are not handed out', () => {
  const [section] = sectionsOf(['paragraph', 'He had <s>seven</s> sons, <s>all</s> two of them.']);
  expect(section?.items[0]).toMatchObject({
    text: 'He had sons, two of them.',
    html: 'He had sons, two of them.',
  });
});

// "18" stays with the chapter before it, and the repeated Romans passage appears once.
test('the verses of a section are listed once, those of its title last', () => {
  const [section] = sectionsOf(
    ['heading', 'On Rom. 10:17'],
    [
      'paragraph',
      'In Romans 6:3-4, 1 John 3:16, 18; Song of Solomon 2:1; Romans 6:3-4; First John 1:7.',
    ],
  );
  expect(section && versesOf(section)).toEqual([
    'Romans 6:3-4',
    '1 John 3:16, 18',
    'Song of Solomon 2:1',
    'First John 1:7',
    'Rom. 10:17',
  ]);
});

// The name within the reference stays readable, but a blank for the numbers themselves does hide
// them.
test.each([
  ['Ruth', ['', 'Ruth', ' gleaned (Ruth 2:16)']],
  ['2:16', ['Ruth gleaned (Ruth ', '2:16', ')']],
])('%j is blank where it is not needed to look a verse up', (text, parts) => {
  expect(splitAtBlanks('Ruth gleaned (Ruth 2:16)', [{ text }])).toEqual(parts);
});

// The longer blank wins although it comes second, its brackets are taken literally, and
// "disgraceful" is left whole.
test('a blank without a place is blank everywhere, and a longer one wins', () => {
  const blanks = ['grace', 'grace (and) truth'].map((text) => ({ text }));
  expect(splitAtBlanks('By grace, grace (and) truth, disgraceful', blanks)).toEqual([
    'By ',
    'grace',
    ', ',
    'grace (and) truth',
    ', disgraceful',
  ]);
});

const HOLY = 'Holy, holy, holy, is the Lord (Isaiah 6:3)';

test.each([
  [HOLY, 'Holy, holy, ___, is the Lord (Isaiah 6:3)'],
  ['So he says: “Holy, holy, holy”', 'So he says: “Holy, holy, ___”'],
  ['They say “holy”: holy, holy, holy, is he', 'They say “holy”: holy, holy, ___, is he'],
  ['He is Lord', 'He is Lord'],
])('a blank belongs to its place, also when the text is now %j', (text, shown) => {
  // The third "holy", at place 12. It is found again after the words before it have changed, and a
  // text without the word gets no blank.
  const blank = blankAt(HOLY, 'holy', HOLY.lastIndexOf('holy'));
  const parts = splitAtBlanks(text, [blank]);
  expect(parts.map((part, i) => (i % 2 ? '___' : part)).join('')).toBe(shown);
});

test('a line has the blanks that stand in it', () => {
  const text = 'grace and truth grace and peace';
  // Place 10 lies between the two, at 0 and 16; the blank goes to the nearer, at 16.
  const blank = blankAt(text, 'grace', 10);
  expect(splitAtBlanks(text, [blank], 'grace and truth', 0)).toEqual(['grace and truth']);
  // The empty first part keeps blanks at odd places.
  expect(splitAtBlanks(text, [blank], 'grace and peace', 16)).toEqual(['', 'grace', ' and peace']);
});
