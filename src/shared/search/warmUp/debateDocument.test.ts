/*
 * Pins down how debateDocument turns a loaded debate into one document. The first test gives every
 * text its own wording, so the expected content shows both the order of the parts and what is left
 * out. The second covers debates that yield no document, no chapters or no year.
 */
import type { LoadedDebate } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { debateDocument } from './debateDocument';

/**
 * Supplies the basic fields, so that each test names only those it is about.
 */
const debate = (fields: Partial<LoadedDebate>): LoadedDebate => {
  return { id: 'deb-x', title: 'X', _loaded: true, ...fields };
};

test('sessions and letters become chapters, and all else follows them', () => {
  // Day 3 has an empty content list as well as speeches; the list counts, so "Not this." must
  // appear nowhere.
  const found = debateDocument(
    debate({
      participants: [{ name: 'Hall' }, 'Price'],
      date: '1837-1839',
      sessions: [
        {
          day: 2,
          summary: 'In short.',
          speeches: [{ paragraphs: [asPrinted('One.'), { text: asPrinted('Two.') }] }],
        },
        { day: 3, content: [], speeches: [{ paragraphs: [asPrinted('Not this.')] }] },
        { content: [{ text: asPrinted('Three.') }, {}] },
        { title: 'To the Reader', content: [{ text: asPrinted('Four.') }] },
      ],
      letters: [{ letterNumber: 7, content: [{ text: asPrinted('Five.') }] }],
      transcript: [{ content: [{ text: asPrinted('Six.') }] }],
      keyQuotes: [{ quote: asPrinted('Seven.') }],
    }),
  );
  // Of the range "1837-1839" the first year is taken. The transcript and the key quote stand in
  // the content, but get no chapter below.
  expect(found).toMatchObject({
    id: 'debate-deb-x',
    author: 'Hall vs Price',
    category: 'Debates',
    year: 1837,
    content: 'In short.\n\nOne.\n\nTwo.\n\nThree.\n\nFour.\n\nFive.\n\nSix.\n\nSeven.\n\n',
  });
  // A session with neither day nor title leaves a gap of two blanks in "Day  -".
  expect(found?.chapters).toEqual([
    { title: 'Day 2 -', content: 'In short.\n\nOne.\n\nTwo.\n\n' },
    { title: 'Day  -', content: 'Three.\n\n' },
    { title: 'To the Reader', content: 'Four.\n\n' },
    { title: 'Letter 7', content: 'Five.\n\n' },
  ]);
});

test('a debate without text is no document, and a day is no year', () => {
  // A text of blanks alone counts as no text.
  expect(
    debateDocument(debate({ letters: [{ content: [{ text: asPrinted(' ') }] }] })),
  ).toBeUndefined();
  const keyQuotes = [{ quote: asPrinted('So be it.') }];
  // Neither date begins with its year, and null is expected although four digits stand at the end.
  // Key quotes alone are enough for a document, but make no chapter.
  for (const date of [undefined, 'May 9-12, 1950', '14 January 1650'])
    expect(debateDocument(debate({ date, keyQuotes }))).toMatchObject({ year: null, chapters: [] });
});
