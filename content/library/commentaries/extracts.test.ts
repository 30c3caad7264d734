import { expect, test } from 'vitest';
import type { Block, Section } from '../book';
import { withExtractsSigned } from './extracts';

const extracts = (...texts: string[]): Section => ({
  title: 'Psalm 1',
  blocks: [
    { type: 'h2', text: 'Explanatory Notes and Quaint Sayings' },
    ...texts.map((text): Block => ({ type: 'p', text })),
  ],
});

test.each([
  ['"He thinks of men." John Calvin, 1509-1564.', 'John Calvin'],
  ["The firm ground. —Thomas Watson's Saints Spiritual Delight, 1660.", 'Thomas Watson'],
  ['His leaf was green. A. P. Stanley, D.D., in "Sinai and Palestine."', 'A. P. Stanley'],
  ['He is patient. Condensed from a Sermon by Charles Bradley. 1838.', 'Charles Bradley'],
  ['He saith, "Fear not." Augustine.', 'Augustine'],
  ['A song of love. French and Skinner.', 'French and Skinner'],
  ['They praise him. C.H.S.', 'C. H. Spurgeon'],
  ['Such was the love of David.', ''],
  ['It is a song. "Plain Commentary," 1859.', ''],
  ['Let us praise the Lord our God.', ''],
])('an extract that ends with %s is by "%s"', (text, author) => {
  const [signed] = withExtractsSigned([extracts(`Verse 1. ${text}`)]);
  expect(signed?.blocks.at(-1)?.author).toBe(author);
});

test('a long extract is signed once, a misprinted name is set right, and a surname stays one', () => {
  const right = Array.from({ length: 3 }, () => 'Verse 1. He rests. Thomas Cobbet.');
  const lines = ['Verse 2. He sleeps.', 'He wakes. Thomas Cobbett.', 'Verse 3. He sings. Cobbet.'];
  const [signed] = withExtractsSigned([extracts(...right, ...lines)]);
  const authors = signed?.blocks.slice(1).map(({ author }) => author);
  expect(authors).toEqual([...Array.from({ length: 5 }, () => 'Thomas Cobbet'), 'Cobbet']);
});

test('an outline under a byline is by whom it names, and the next one is Spurgeon’s', () => {
  const lines = ['Outlines on the Psalm, By Pastor A. B. Lee.', 'Ver. 1-8. Rest.', 'Ver. 1. Joy.'];
  const blocks = lines.map((text): Block => ({ type: 'p', text }));
  const hints: Block = { type: 'h2', text: 'Hints to Preachers' };
  const [signed] = withExtractsSigned([{ title: 'Psalm 1', blocks: [hints, ...blocks] }]);
  expect(signed?.blocks.map(({ author }) => author)).toEqual([
    undefined,
    'A. B. Lee',
    'A. B. Lee',
    undefined,
  ]);
});
