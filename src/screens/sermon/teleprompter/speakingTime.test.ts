/*
 * Checks how words become a clock time and a verdict, and which parts of a draft become sections.
 */
import { expect, test } from 'vitest';
import { BLANK_SERMON } from '../document/sermon';
import { teleprompterSections } from './sections';
import { compareWithTarget, estimateTime, formatClock, formatDuration } from './speakingTime';

/**
 * The result is in seconds, for a single section of that many words.
 */
const minutes = (words: number, wpm: number) =>
  estimateTime([{ title: '', content: 'word '.repeat(words) }], wpm).seconds;

// 359 words at 150 a minute take 143.6 seconds. The clock drops the fraction and the shortfall is
// rounded up, so 2:23 and 27:37 make up 30 minutes.
test.each([
  [300, 150, '2:00', '28 minutes short'],
  [359, 150, '2:23', '27 min 37 sec short'],
  [3600, 120, '30:00', 'On Target'],
  [3601, 120, '30:00', '+0 seconds'],
  [2800, 100, '28:00', 'On Target'],
  [3300, 100, '33:00', '+3 minutes'],
])('%i words at %i a minute take %s: %s', (words, wpm, clock, verdict) => {
  const seconds = minutes(words, wpm);
  expect([formatClock(seconds), compareWithTarget(seconds, 30).text]).toEqual([clock, verdict]);
});

test('times are said as they are spoken', () => {
  expect([1, 45, 60, 120, 65].map(formatDuration)).toEqual([
    '1 second',
    '45 seconds',
    '1 minute',
    '2 minutes',
    '1 min 5 sec',
  ]);
});

test('a point without details is read, and so are details without a heading', () => {
  // The second point is blank in both heading and details and drops out, yet the third keeps its
  // number.
  const sermon = {
    ...BLANK_SERMON,
    mainPoints: ['a', ' ', ''],
    mainPointDetails: ['', '  ', 'c'],
    conclusion: 'd',
  };
  expect(teleprompterSections(sermon)).toEqual([
    { title: 'a', content: '' },
    { title: 'Point 3', content: 'c' },
    { title: 'Conclusion', content: 'd' },
  ]);
});
