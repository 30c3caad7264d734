/*
 * Runs the transcript, live text and vocabulary helpers on small made-up inputs, without a phone
 * or a page. Most cases sit close to a limit, such as the paragraph pause or the rounding of
 * minutes. The live references are compared with a single pass over the whole text, which is the
 * result they must match.
 */
import { expect, test } from 'vitest';
import { findOsisRefs, linkDetectedRefs } from '../review/detectedRefs';
import { type LiveRefs, liveText, timeAtOffset, updateLiveRefs } from './liveText';
import {
  formatClock,
  groupTranscriptParagraphs,
  maskTimestamps,
  sermonNoteBody,
} from './transcript';
import { authorVocabulary } from './vocabulary';

const said = (...parts: [text: string, start: number, end: number][]) =>
  parts.map(([text, start, end]) => ({ text, start, end }));

// "b" follows after 0.5 s and joins. "c" comes 3 s after "b" and starts a paragraph. "d.”" begins
// 98 s into it but joins, because "c" ends no sentence; "e", 100 s in, follows one and is split
// off.
test('a pause ends a paragraph, and a long one ends with a sentence', () => {
  const segments = said(
    ['a', 0, 4],
    [' ', 4, 4],
    ['b', 4.5, 9],
    ['c', 12, 110],
    ['d.”', 110, 112],
    ['e', 112, 113],
  );
  expect(groupTranscriptParagraphs(segments).map(({ text }) => text)).toEqual([
    'a b',
    'c d.”',
    'e',
  ]);
});

test('clocks and durations', () => {
  expect([-3, 75.9, 3725].map(formatClock)).toEqual(['0:00', '1:15', '1:02:05']);
  const minutes = (duration: number) =>
    /(\d+) min/.exec(sermonNoteBody({ state: 'stopped', duration }, '', true))?.[1];
  // 20 s rounds to 0 and is raised to 1; 89 s is 1.48 minutes and 91 s is 1.52.
  expect([20, 89, 91].map(minutes)).toEqual(['1', '1', '2']);
});

test('timestamps are neither read as references nor swallowed by a link', () => {
  const text = '[0:00] So says John\n\n[1:15] and Jn 3:16\n\n[1:20] Romans 8:28';
  expect(linkDetectedRefs(text, [], maskTimestamps)).toBe(
    '[0:00] So says John\n\n[1:15] and [[John 3:16]]\n\n[1:20] [[Romans 8:28]]',
  );
});

test('references followed word by word are those of the whole text', () => {
  // The filler is 1080 characters, more than the stretch read again on each change, so John 3:16
  // must survive from earlier steps.
  const words = `Turn to John 3:16 and see. ${'So it is written. '.repeat(60)}Now Romans 8:28-30 says so.`;
  let live: LiveRefs | undefined;
  // Going up to 5 past the length makes the last slice hold the whole text.
  for (let end = 0; end < words.length + 5; end += 5)
    live = updateLiveRefs(live, words.slice(0, end));
  expect(live?.refs).toEqual(findOsisRefs(words));
  expect(live?.refs).toHaveLength(2);
});

// The last segment ends at 9. Words at 9.5 join its paragraph, while those at 11 are 2 s later,
// over the 1.6 s pause, and get their own.
test.each([
  [9.5, 'one two\n\nthree four'],
  [11, 'one two\n\nthree\n\nfour'],
])('uncertain words at %s s have their own time', (volatileStart, whole) => {
  const segments = said(['one', 0, 2], ['two', 2, 4], ['three', 8, 9]);
  const { rows, text } = liveText({
    state: 'recording',
    segments,
    volatile: 'four',
    volatileStart,
  });
  expect(text).toBe(whole);
  const times = ['one', 'two', 'three', 'four'].map((word) =>
    timeAtOffset(rows, text.indexOf(word)),
  );
  expect(times).toEqual([0, 2, 8, volatileStart]);
});

// The second spelling of Smith has the same key as the first and is dropped. "Origen" is a single
// word and so gives no surname.
test('authors give their names, then their surnames', () => {
  const authors = [
    'A. B. Smith, Jr. and Jo Sand (ed.)',
    'a.b. smith with Others',
    'Various',
    'Origen',
  ];
  expect(authorVocabulary(authors.map((author) => ({ author })))).toEqual([
    'A. B. Smith',
    'Jo Sand',
    'Origen',
    'Smith',
    'Sand',
  ]);
});
