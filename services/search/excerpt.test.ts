/*
 * Pins down which sentences excerptOf may quote from a passage when "mercy" is the word searched
 * for. The table covers a passage by itself; the last test adds the passage before it, which can
 * show that the words belong to somebody else. An empty string means that nothing is fit to quote.
 */
import { expect, test } from 'vitest';
import { excerptOf } from './excerpt';
import type { PassageRow } from './passages';
import { weighWords } from './scorePassage';

/**
 * A single sentence of 363 characters, far beyond the limit of 52 used below.
 */
const LONG = `Mercy is shown, ${'and shown again, '.repeat(20)}to all.`;

/**
 * The cast lets a passage have just these fields. `pn` matters when a previous passage is given.
 */
const passageOf = (text: string, pn = 1) =>
  ({ text, pn, title: '', author: '', sectionTitle: '' }) as PassageRow;
const words = weighWords(['mercy'], () => 1);

// The rows cover abbreviations that do not end a sentence, openings that lean on what came before,
// quotation marks and brackets that cross sentences, and objections that the author only reports.
// "He shows mercy to all." is quoted together with the sentence before it.
test.each([
  ['II. We owe mercy to our neighbors. Else none is left.', 'We owe mercy to our neighbors.'],
  [
    'God shows mercy (ver. 4), as St. James says, to all.',
    'God shows mercy (ver. 4), as St. James says, to all.',
  ],
  ['(a) “mercy and truth” James 2:13, Luke 6:36', ''],
  ['And—or, “Moreover,” for God; noting that mercy has no end.', ''],
  ['What this mercy was, will be seen below.', ''],
  [
    'When did this mercy cease? They ended it in spring.',
    'When did this mercy cease? They ended it in spring.',
  ],
  [
    'God is good to us all. He shows mercy to all.',
    'God is good to us all. He shows mercy to all.',
  ],
  ['This was more fully said of mercy. It is God who shows mercy.', 'It is God who shows mercy.'],
  ['If mercy were possible, they shall deceive, etc.', ''],
  ['Mercy.—The Poor.—Of Mercy to Beasts.—A Letter.', ''],
  [
    'Is mercy for all? He says, “No. Mercy is for the few.” Not so: mercy has no end.',
    'Not so: mercy has no end.',
  ],
  ['as he says it, that mercy is for the few.” But mercy has no end.', 'But mercy has no end.'],
  ['“Mercy is for the very few.” So he says.', ''],
  ['“Mercy is for the very few” (2 Tim. 1:7, and see 9).', ''],
  ['“Mercy is for the very few”; Tit. 3:5.', ''],
  [
    'Paul says, “Mercy is for the few” (Tit. 3:5).',
    'Paul says, “Mercy is for the few” (Tit. 3:5).',
  ],
  [
    'Mercy is free [so it reads. Mercy is not free] in one copy. Mercy has no end for us.',
    'Mercy has no end for us.',
  ],
  ['Mercy in the Bib. Worterb.) is free. Mercy has no end for us.', 'Mercy has no end for us.'],
  ['Objection sixth. Mercy is a great folly for us all.', ''],
  ['They object, Mercy is folly. Answer. Mercy has no end for us.', 'Mercy has no end for us.'],
  [`A word of the weather comes first. ${LONG}`, ''],
])('of %j a whole sentence is quoted, or nothing', (text, quoted) => {
  // The longest expected excerpt, the one with "(ver. 4)", has exactly 52 characters, so a lower
  // limit would no longer suit the table.
  expect(excerptOf(passageOf(text), words, { longest: 52 })).toBe(quoted);
});

test('words that another passage gives to somebody else are not quoted as the author’s', () => {
  const passage = passageOf('Mercy is for the very few.', 2);
  const excerptAfter = (previous: PassageRow) =>
    excerptOf(passage, words, { longest: 52, previous });
  // The colon at the end of the previous passage hands these words to the bishop, although its
  // `pn` is another.
  expect(excerptAfter(passageOf('Yet the bishop says:'))).toBe('');
  // Here the quotation mark is still open when the previous passage ends.
  expect(excerptAfter(passageOf('He adds, “Woe to all.', 2))).toBe('');
  expect(excerptAfter(passageOf('Object. 2. It is no virtue.', 2))).toBe('');
  // The counterpart: an ordinary sentence before it leaves the passage free to be quoted whole.
  expect(excerptAfter(passageOf('Mercy is taught here.'))).toBe(passage.text);
});
