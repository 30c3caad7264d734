import { expect, test } from 'vitest';
import { excerptOf } from './excerpt';
import type { PassageRow } from './passages';
import { weighWords } from './scorePassage';

const LONG = `Mercy is shown, ${'and shown again, '.repeat(20)}to all.`;

test.each([
  ['II. We owe mercy to our neighbors. Else none is left.', 'We owe mercy to our neighbors.'],
  [
    'See ver. 4. He shows mercy, as St. James says, to all.',
    'He shows mercy, as St. James says, to all.',
  ],
  ['(a) “mercy and truth” James 2:13, Luke 6:36', ''],
  ['Mercy.—The Poor.—Of Mercy to Beasts.—A Letter.', ''],
  [`A word of the weather comes first. ${LONG}`, ''],
])('of %j a whole sentence is quoted, or nothing', (text, quoted) => {
  const passage = { text, title: '', author: '', sectionTitle: '' } as PassageRow;
  expect(
    excerptOf(
      passage,
      weighWords(['mercy'], () => 1),
      50,
    ),
  ).toBe(quoted);
});
