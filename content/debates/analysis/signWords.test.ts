/*
 * Tests how words are signed that only read Scripture out, quote others or tell of the speaker.
 * Each case gives the words and the signature expected, or undefined where they count as his own.
 */
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { createScriptureTest } from '../../formats/scriptureWords';
import { createSignWords } from './signWords';

const VERSE =
  'And the ladder shall be of silver, and each rung of it shall bear a man to the roof.';
/**
 * These two verses are all the Scripture that the cases know.
 */
const signWords = createSignWords(createScriptureTest(['In those days a ladder was made.', VERSE]));

test.each([
  [VERSE, 'quoted by Ann Ames'],
  [
    'See John 1. 2. And the ladder shall be of silver, and each rung of it shall bear a man.',
    'quoted by Ann Ames',
  ],
  [
    '“And the ladder shall be of silver [or gold], and each rung.” John 1:2. “In those days a ladder was made.”',
    'quoted by Ann Ames',
  ],
  ['"The rungs (meaning "steps") are of gold." (p. 9)', 'quoted by Ann Ames'],
  ['"Well," I said, "the rungs are of gold."', undefined],
  ['"The rungs are his. Therefore I said, they are of gold."', 'quoted by Ann Ames'],
  ['A ladder was made.', undefined],
  [
    'I prove it thus: the silver is faith, as in John 1. 2. the ladder shall be of silver.',
    undefined,
  ],
  ['Mr. Ames recollecting himself said the rungs were of gold.', 'told of Ann Ames'],
  ['Ames a Lawyer said, This is no ladder.', 'told of Ann Ames'],
  ['MR. ANN AMES rose amid cheers.', 'told of Ann Ames'],
  ['Here Mr. Ames refuses to answer.', 'told of Ann Ames'],
  ['Then spake Ames, saying, it is no ladder.', 'told of Ann Ames'],
  ['Mr. Ames was angry, saying, This is no ladder.', 'told of Ann Ames'],
  ['But he returned, that the rungs were of gold.', 'told of Ann Ames'],
  ['To which was replyed, that it is no ladder.', 'told of Ann Ames'],
  ['ANN AMES.', undefined],
  ['Ames. I deny it.', undefined],
  ['Mr. Ames thinks that his ladder is sound.', undefined],
  ['Ames, the rungs are of gold.', undefined],
])('what only reads Scripture, or tells of the speaker, is signed so: %s', (text, signed) => {
  // Words and paragraph are the same here, so nothing around the words can decide. The signature
  // bears the full name that is passed in, not the item's "Ames".
  const words = asPrinted(text);
  expect(signWords('Ann Ames', { text: words, speaker: 'Ames' }, words)).toBe(signed);
});

test('what begins within a quotation is another’s, though its source follows', () => {
  const words = asPrinted('Of gold."[7] (The Rungs of the Ladder, pp. 16, 17.)');
  // The opening quotation mark stands only in the paragraph, before the words, so the words alone
  // could not show that they are quoted.
  const text = asPrinted(`She asks: "Of what are they? ${words}`);
  expect(signWords('Ann Ames', { text, speaker: 'Ames' }, words)).toBe('quoted by Ann Ames');
});

test('his own words, which somebody else has printed in quotation marks, are his own', () => {
  const words = asPrinted('"The rungs are of gold."');
  // The false is what matters: in the cases above, where it is not set, words wholly in quotation
  // marks are signed as quoted.
  const item = { text: words, speaker: 'Ames', quoted: false };
  expect(signWords('Ann Ames', item, words)).toBeUndefined();
});
