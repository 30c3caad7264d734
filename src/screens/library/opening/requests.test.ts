/*
 * Checks, on tables of sample requests, how navigation data becomes a reader plan, a compact-mode
 * window and a list of verses. Each window is computed from the target of the plan just made, so a
 * row of the first table follows one request through both steps.
 */
import { expect, test } from 'vitest';
import { type LibraryRequest, phoneWindowFor, readerPlanFor, versesOf } from './requests';

test.each<[LibraryRequest, object, object | null]>([
  [{ paraIdx: 0, quote: 'A', snippet: 'B' }, { target: { snippet: 'A' }, highlight: '' }, null],
  [{ sectionIdx: 0, quote: 'A', snippet: 'B' }, { target: null, highlight: 'B' }, null],
  [{ sectionIdx: '2', pn: '', snippet: 'B' }, { section: 2, target: null }, { snippet: 'B' }],
  [{ pn: '12', paraIdx: 1.5 }, { target: { pn: 12, paraIdx: null } }, { pn: 12, sectionIdx: null }],
])('the plan and the window of %j', (data, plan, window) => {
  expect(readerPlanFor(data)).toMatchObject(plan);
  // Wrapped in an object so that a row's null is compared in the same way as a window.
  expect({ window: phoneWindowFor(readerPlanFor(data).target, data) }).toMatchObject({ window });
});

// The last row cites four places and keeps three. "See" stays because two capitalised words may
// form a book name.
test.each<[LibraryRequest, string[]]>([
  [
    { snippet: '1 John 4.8', reference: 'Song of Solomon 2:1' },
    ['1 John 4.8', 'Song of Solomon 2:1'],
  ],
  [{ snippet: 'John 3', verseRef: 'John 3:16-18' }, []],
  [
    { quote: 'See Rom. 8:28 and John 3:16; also 1 Cor 13:4, Jude 3:1' },
    ['See Rom 8:28', 'John 3:16', '1 Cor 13:4'],
  ],
])('the verses of %j', (data, verses) => {
  expect(versesOf(data)).toEqual(verses);
});
