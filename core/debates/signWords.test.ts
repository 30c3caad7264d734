/*
 * Checks whether words are signed as the speaker's own (undefined), as quoted by him or as told of
 * him. Printed marks and reporting phrases are judged first, and the Scripture reader is asked
 * only when they yield nothing. The reader is built from two invented sentences, so the cases
 * depend on no real Bible text. In the table the words are the whole paragraph; two later tests
 * pass only its end, to show that what stands before them counts.
 */
import { createReadOutTest } from '@content/formats/scriptureWords';
import { expect, test } from 'vitest';
import { asPrinted } from '../printed';
import { createSignWords } from './signWords';

const VERSE =
  'And the ladder shall be of silver, and each rung of it shall bear a man to the roof.';
const signWords = createSignWords(createReadOutTest(['In those days a ladder was made.', VERSE]));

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
  [
    '"The rungs are of gold" (Ladders 4:6; 3:10.) "They bear a man" (4:8, etc.).',
    'quoted by Ann Ames',
  ],
  [
    '“Of the rungs (‘of gold’) some are of silver.”—B. Brown, Ladders, in loco.',
    'quoted by Ann Ames',
  ],
  ['"The rungs are of gold" (he says), but they are not.', undefined],
  [
    'John 1. 2. And the ladder shall be made of silver, and each rung of it shall bear a man.',
    'quoted by Ann Ames',
  ],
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
  ['Which was proved thus; Each rung is of gold; Therefore the ladder is.', 'told of Ann Ames'],
  ['Against which was concluded, that it is no ladder.', 'told of Ann Ames'],
  ['The Minor being denyed, he proved it by the rungs.', 'told of Ann Ames'],
  ['Which I prove thus; Each rung is of gold.', undefined],
  ['ANN AMES.', undefined],
  ['Ames. I deny it.', undefined],
  ['Mr. Ames thinks that his ladder is sound.', undefined],
  ['Ames, the rungs are of gold.', undefined],
])('what only reads Scripture, or tells of the speaker, is signed so: %s', (text, signed) => {
  // The label "Ames" names Ann Ames by surname, so the words stay hers unless something marks them
  // as quoted or told.
  const words = asPrinted(text);
  expect(signWords('Ann Ames', { text: words, speaker: 'Ames' }, words)).toBe(signed);
});

test('what begins within a quotation is another’s, though its source follows', () => {
  // The opening mark stands only in the longer text, so the words must be found there to be seen
  // as inside a quotation.
  const words = asPrinted('Of gold."[7] (The Rungs of the Ladder, pp. 16, 17.)');
  const text = asPrinted(`She asks: "Of what are they? ${words}`);
  expect(signWords('Ann Ames', { text, speaker: 'Ames' }, words)).toBe('quoted by Ann Ames');
});

test('in a paragraph that begins as a report, all is told of him', () => {
  // These words alone hold no reporting phrase; the result comes from "He told" at the start of
  // the paragraph.
  const words = asPrinted('By gold he understood the rungs.');
  const text = asPrinted(`He told him, that it was no ladder. ${words}`);
  expect(signWords('Ann Ames', { text, speaker: 'Ames' }, words)).toBe('told of Ann Ames');
});

test('a name in its older spelling is his', () => {
  // The final "es" of the surname is matched with an optional "e", so "Tombes" also finds "Tombs".
  const words = asPrinted('Mr. Tombs asked what a ladder was.');
  expect(signWords('John Tombes', { text: words, speaker: 'John Tombes' }, words)).toBe(
    'told of John Tombes',
  );
});

test('his own words, which somebody else has printed in quotation marks, are his own', () => {
  const words = asPrinted('"The rungs are of gold."');
  // With `quoted: false` double marks are ignored and only single ones count as quoting.
  const item = { text: words, speaker: 'Ames', quoted: false };
  expect(signWords('Ann Ames', item, words)).toBeUndefined();
});
