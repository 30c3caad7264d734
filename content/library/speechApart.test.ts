import { expect, test } from 'vitest';
import type { Block } from './book';
import { withSpeechApart } from './speechApart';

/** What is told, and what is said, comes again and again. */
const authorsOf = (...texts: string[]) => {
  const blocks = texts.map((text): Block => ({ type: 'p', text }));
  const [section] = withSpeechApart([
    { title: 'Of Amos Ray', blocks: Array(12).fill(blocks).flat() },
  ]);
  return section?.blocks.slice(0, texts.length).map(({ author }) => author);
};
const TOLD = 'Amos Ray was born at Ayr, where his father had sold lamps and oil for many years.';
const OWN = 'Next came Jannæus, of whom, as we have seen, history tells us little.';

test('a life without quotation marks names nobody where somebody may be speaking', () => {
  const spoken = [
    'He answered, I have lit it.',
    'There are two lamps here; and who lit these? These are they that burn.',
    'The oil is spent; let us buy some.',
  ];
  const told = [`${TOLD} Our Lord saw it.`, OWN, 'He said, “I have lit it,” and went his way.'];
  expect(authorsOf(TOLD, ...spoken, ...told)).toEqual([
    undefined,
    ...spoken.map(() => ''),
    ...told.map(() => undefined),
  ]);
});

test.each([
  ['has quotation marks', [TOLD, 'He answered, “I have lit it.”', 'Who lit it?']],
  ['speaks to its readers', [`I tell you: ${TOLD}`, 'He answered, I have lit it.', 'Do you see?']],
  ['only tells', [TOLD, 'Who lit it?']],
])('a book that %s keeps its author', (_, texts) => {
  expect(authorsOf(...texts)).toEqual(texts.map(() => undefined));
});
