/*
 * Tests how navigation requests change the state of the Greek reader, and how stepping between
 * chapters behaves at the ends of books. Most cases run requests through startState or
 * applyRequest and compare the outcome as one line of text made by picture. The list of views is
 * passed in each time, since what a request can open depends on the views on offer.
 */
import type { NavData } from '@contract/navigation';
import { expect, test } from 'vitest';
import { stepInGreek } from './reader/ReaderBar';
import { applyRequest, type GreekState, type GreekView, moveTo, startState } from './state';

const VIEWS: GreekView[] = ['reader', 'workspace', 'breakdown'];

/**
 * Puts view, place and verse in one string, with the status of a notice at the end if there is
 * one, as in 'reader: John 1:1, other'.
 */
function picture({ view, place, verse, notice }: GreekState): string {
  const target = `${view}: ${place.book} ${place.chapter}:${verse}`;
  return notice ? `${target}, ${notice.status}` : target;
}

// Covers, in turn: no request; a short book name with a chapter past the end, brought back to 21;
// a book outside the New Testament, which leaves the start in place with a notice; a view on
// offer; an unknown view, which gives the reader; and the action that opens the breakdown.
test.each([
  [null, 'reader: John 1:1'],
  [{ book: 'Jn', chapter: 30 }, 'reader: John 21:1'],
  [{ book: 'Genesis', chapter: 1 }, 'reader: John 1:1, other'],
  [{ book: 'Romans', chapter: 8, verse: 28, view: 'workspace' }, 'workspace: Romans 8:28'],
  [{ book: 'Romans', chapter: 8, view: 'elsewhere' }, 'reader: Romans 8:1'],
  [
    { book: 'Romans', chapter: 8, verse: 28, action: 'sentenceBreakdown' },
    'breakdown: Romans 8:28',
  ],
])('opened with %o it shows "%s"', (request, expected) => {
  expect(picture(startState(request, VIEWS))).toBe(expected);
});

test('later requests move the reader or leave a notice, and change its view for a breakdown only', () => {
  const requests: NavData[] = [
    { book: 'Acts', chapter: 2, view: 'workspace' },
    { book: 'Nowhere', chapter: 1 },
    { verse: 4 },
    { book: 'Mark', chapter: 1, verse: 3, view: 'breakdown' },
    { book: 'John', chapter: 8, verse: 51, _ts: 7 },
  ];
  // Each request is applied to the state the one before it left. That is why the notice survives {
  // verse: 4 }, which names no place, and why John 8:51 still opens in the breakdown although it
  // asks for no view.
  let state = startState(null, VIEWS);
  const pictures = requests.map((request) => {
    state = applyRequest(state, request, VIEWS);
    return picture(state);
  });
  expect(pictures).toEqual([
    'reader: Acts 2:1',
    'reader: Acts 2:1, invalid',
    'reader: Acts 2:1, invalid',
    'breakdown: Mark 1:3',
    'breakdown: John 8:51',
  ]);
  // The time comes from _ts in the request; without one it would be the current clock, which a
  // test could not foresee.
  expect(state.breakdownTarget).toEqual({ verse: 51, ts: 7 });
  const refused = applyRequest(state, { book: 'Genesis', chapter: 12 }, VIEWS);
  // A move clears the notice and goes to verse 1, but keeps the view.
  expect(picture(moveTo(refused, { book: 'John', chapter: 9 }))).toBe('breakdown: John 9:1');
});

test('a place that is asked for is shown, also where the lexicon was left open', () => {
  const views: GreekView[] = ['reader', 'lexicon'];
  // A lemma without a place opens the lexicon and leaves the place at John 1:1.
  const left = applyRequest(startState(null, views), { lemma: 'λόγος' }, views);
  expect(picture(left)).toBe('lexicon: John 1:1');
  const asked = { book: 'Romans', chapter: 8, verse: 28 };
  // The lexicon gives way to the reader since it could not show the verse; with a lemma in the
  // same request, as in the next line, it stays.
  expect(picture(applyRequest(left, asked, views))).toBe('reader: Romans 8:28');
  expect(picture(applyRequest(left, { ...asked, lemma: 'θεός' }, views))).toContain('lexicon');
});

test('where there is no breakdown, the interlinear opens at its verse', () => {
  // The breakdown is asked for but not in the list, so the view falls back to the reader while the
  // verse is kept.
  const request = { book: 'Romans', chapter: 8, verse: 28, view: 'breakdown' };
  expect(picture(startState(request, ['reader']))).toBe('reader: Romans 8:28');
});

test('a step leads over the ends of books, and not out of the New Testament', () => {
  expect(stepInGreek({ book: 'Mark', chapter: 1 }, -1)).toEqual({ book: 'Matthew', chapter: 28 });
  expect(stepInGreek({ book: 'Matthew', chapter: 28 }, 1)).toEqual({ book: 'Mark', chapter: 1 });
  expect(stepInGreek({ book: 'Matthew', chapter: 1 }, -1)).toBeUndefined();
  expect(stepInGreek({ book: 'Revelation', chapter: 22 }, 1)).toBeUndefined();
});
