/*
 * Checks which words `findQuotation` picks out, comparing the text between its offsets and not the
 * offsets themselves.
 */
import { expect, test } from 'vitest';
import { findQuotation } from './findQuotation';

/**
 * Stands ahead of the words so that their match does not begin at 0.
 */
const before = 'He said it before. ';
const words = 'Repent, and be baptized every one of you -- 12 of 80 -- in the name of Jesus Christ';
const paragraph = `${before}${words}, for the remission of sins. So he said.`;

/**
 * Cuts from the text that the offsets count in, and passes null on when nothing is found. Without
 * a `whole`, both texts are the same.
 */
const find = (quotation: string, text = paragraph, whole = text) => {
  const match = findQuotation(text, () => whole, quotation);
  return match && (match.isInWhole ? whole : text).slice(match.start, match.end);
};

// `slice(15)` drops "Repent, and be " and `slice(0, -7)` drops " Christ", so these cases also
// check where the match begins and ends.
test.each([
  ['with other punctuation', 'repent and be baptized every one of you', words.split(' --')[0]],
  ['over a page marker', 'baptized every one of you in the name of Jesus Christ', words.slice(15)],
  [
    'by its first words, up to its last telling one',
    'Repent, and be baptized every one of you, each and all of you, for the remission of sins',
    `${words}, for the remission of sins`,
  ],
  ['by three long words, when it is short', 'Repent baptized every Jesus', words.slice(0, -7)],
  ['as it stands, however short', 'So he said.', 'So he said.'],
  ['not at all when it is too short', 'Repent and be', null],
  ['not at all when it is another', 'Go ye into all the world and preach the gospel', null],
])('a quotation is found %s', (_, quotation, found) => {
  expect(find(quotation)).toBe(found);
});

test('a quotation that runs on is found in the speech around the paragraph', () => {
  const next = 'And they that gladly received his word were baptized the same day.';
  // Starts with the paragraph's last sentence and goes on into the next one, so the paragraph
  // alone holds just its beginning.
  const quotation = 'So he said. And they that gladly received his word were';
  expect(find(quotation, paragraph, `${paragraph} ${next}`)).toBe(quotation);
});
