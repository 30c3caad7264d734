/*
 * Checks a memory drill from the choice of blanks to the grade. The blanks are drawn at random, so
 * the tests compare how many key words and other words were taken, never which places.
 */
import { expect, test } from 'vitest';
import {
  bareForm,
  blanksAskedFor,
  drawBlanks,
  gradeFor,
  MEMORY_LEVELS,
  scoreAnswers,
  wordsOf,
} from './drill';

const ROMANS = 'So then faith cometh by hearing, and hearing by the word of God.';

/** How many key words and how many others each level blanks. */
test.each([
  ['1 Word Missing', ROMANS, 1, 0],
  ['3 Words Missing', ROMANS, 2, 1],
  ['5 Words Missing', ROMANS, 3, 2],
  ['Half Verse', ROMANS, 3, 4],
  ['Full Verse', ROMANS, 3, 4],
  ['1 Word Missing', 'Pray without ceasing.', 1, 0],
  ['5 Words Missing', 'Pray without ceasing.', 1, 2],
  ['3 Words Missing', 'The Lord, the Spirit and the Word of God', 3, 0],
])('%s of "%s" blanks %i key words and %i others', (name, text, keyWords, others) => {
  const level = MEMORY_LEVELS.find((it) => it.name === name);
  const words = text.split(' ');
  const count = blanksAskedFor(level as (typeof MEMORY_LEVELS)[0], words.length);
  // Key words get half the count, rounded up, and other words of four letters or more the rest.
  // ROMANS has 3 key words and 4 such others, so "Half Verse" asks for 7 of 13 words and "Full
  // Verse" for 13, yet both end at 7. Where the others run out, as in "The Lord, the Spirit and
  // the Word of God", further key words fill the gap.
  const blanks = drawBlanks(text, count);
  const isKeyWord = (at: number) => /^(faith|word|god|pray|lord|spirit)\W*$/i.test(words[at] ?? '');
  const drawnKeyWords = blanks.filter(isKeyWord).length;
  expect([drawnKeyWords, blanks.length - drawnKeyWords]).toEqual([keyWords, others]);
  expect(blanks).toEqual([...new Set(blanks)].sort((a, b) => a - b));
  // Three letters is the least, because key words such as "God" are exempt from the minimum of
  // four.
  expect(blanks.every((at) => bareForm(words[at] ?? '').length > 2)).toBe(true);
});

test.each([
  [['god', 'Gods', 'HOPE'], 100, 'A+'],
  [['god.', "God's", ' hope '], 100, 'A+'],
  [['good', 'Gods', 'hope'], 67, 'D'],
  [['', '', ''], 0, 'F'],
])('the answers %j earn %i %% and %s', (answers, score, grade) => {
  // Spreading the array gives an object keyed 0, 1, 2, which is how answers are looked up by
  // place. Two right of three is 66.7, rounded to 67.
  const result = scoreAnswers({ ...answers }, ['God.', "God's", '(hope'], [0, 1, 2]);
  expect([result, gradeFor(result).grade]).toEqual([score, grade]);
});

test('a verse without blanks is known, and 90 per cent are an A-', () => {
  expect(scoreAnswers({}, ['So', 'be', 'it'], [])).toBe(100);
  expect([90, 89].map((score) => gradeFor(score).grade)).toEqual(['A-', 'B+']);
});

test('every word of every version can be typed', () => {
  // The split comes after a dash, so "him," and "who—" keep their marks until bareForm strips
  // them. The "æ" has to become "ae" first, since bareForm would drop it.
  const words = wordsOf('unto Cæsar—him, who—“My Father”—was');
  const typed = ['unto', 'Caesar', 'him', 'who', 'My', 'Father', 'was'];
  expect(words.map(bareForm)).toEqual(typed);
  expect(scoreAnswers({ ...typed }, words, [...words.keys()])).toBe(100);
});
