/*
 * Pins the rules by which a debate's text is cut, grouped and read: numbered points, emphasis,
 * running text, speeches, catalogue labels, references and citation counts. The cutting and
 * emphasis cases turn returned offsets back into words, so a shifted start or end fails as plainly
 * as a missed match. The running-text cases build a small tab around their items, because the
 * verdict on a paragraph depends on its neighbours and on the kind of tab.
 */
import type { DebateContentItem, DebateTab } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { debatePropositionText, participantList, sessionTabTitle } from './catalogText';
import { emphasisRuns } from './emphasis';
import { numberedParagraphRuns, splitParagraphLists } from './numberedPoints';
import { groupSpeechParagraphs, isBodyParagraph } from './paragraphs';
import { formatVerseKey, parseDebateRef } from './references';
import { scriptureUsage } from './scriptureUsage';

test.each([
  ['He said. 1. One. 2. Two: 3. Three\nAfter', ['He said. ', '1. One. 2. Two: 3. Three', 'After']],
  ['He said. 2. Two. 3. Three', ['He said. 2. Two. 3. Three']],
  ['2. Two. 3. Three', ['2. Two. 3. Three']],
  ['See page 1. One thing', ['See page 1. One thing']],
  ['So. I. First. II. Second', ['So. ', 'I. First. II. Second']],
])('"%s" is cut around its numbered points', (text, expected) => {
  const parts = splitParagraphLists(text).map((segment) => {
    // A list segment has no offsets of its own here, so its span runs from the start of its first
    // item to the end of its last.
    const { start = 0, end = 0 } =
      segment.type === 'text'
        ? segment
        : { start: segment.items[0]?.start, end: segment.items.at(-1)?.end };
    return text.slice(start, end).trim();
  });
  expect(parts).toEqual(expected.map((part) => part.trim()));
});

test('paragraphs numbered on from 1 form one list', () => {
  // Both ends are indexes and count as inside: items 1 to 3 hold points 1, 2 and 3. The jump to 5
  // ends the run, and the lone "1. E" makes none.
  expect(numberedParagraphRuns(['x', '1. A', '2. B', '3. C', '5. D', '1. E'])).toEqual([
    { from: 1, to: 3, start: 1 },
  ]);
  // A paragraph that already holds two points does not open a run over paragraphs.
  expect(numberedParagraphRuns(['1. A. 2. B', '3. C'])).toEqual([]);
});

// Marks inside a word, marks with blanks on their inner side and a stretch of 401 characters give
// no emphasis.
test.each([
  ['A *word* here', [' word', 'italic']],
  ['**Two words**', ['Two words', 'bold']],
  ['a*b*c', []],
  ['* no *', []],
  [`*${'x'.repeat(401)}*`, []],
])('%s', (text, [words, style]) => {
  const styled = emphasisRuns(text, 0, text.length).filter(({ italic, bold }) => italic || bold);
  expect(styled.map(({ start, end, bold }) => [text.slice(start, end), bold])).toEqual(
    words ? [[words.trim(), style === 'bold']] : [],
  );
});

const BODY = 'These are the words of a paragraph that anyone may want to quote in a lesson.';

function bodyOf(items: DebateContentItem[], kind?: 'front'): boolean[] {
  const tab: DebateTab = { kind, content: items };
  // The items carry no stored index, so their place in the tab is found by identity.
  return items.map((item) => isBodyParagraph(item, tab));
}

test('title pages, dates, signatures and headings are no running text', () => {
  // The date line appears twice. The first is a signature because another speaker follows; the
  // second has running text of the same speaker after it and counts as body.
  expect(
    bodyOf([
      { text: asPrinted('London, May 3, 1841.'), speaker: 'A' },
      { text: asPrinted('Nashville, Tenn.'), speaker: 'B' },
      { text: asPrinted('JOHN SMITH, Moderator.'), speaker: 'A' },
      { text: asPrinted('THE SECOND DAY') },
      { text: asPrinted('_____') },
      { text: asPrinted(BODY), align: 'center' },
      { text: asPrinted('A heading'), type: 'heading' },
      { text: asPrinted('London, May 3, 1841.') },
      { text: asPrinted(BODY) },
    ]),
  ).toEqual([false, false, false, false, false, false, false, true, true]);
  const title: DebateContentItem[] = [
    { text: asPrinted('A DEBATE') },
    { text: asPrinted(BODY) },
    { text: asPrinted('-----') },
    { text: asPrinted(BODY) },
    { text: asPrinted('Preface'), align: 'center' },
    { text: asPrinted(BODY) },
  ];
  // The rule is at 2 and the centred "Preface" at 4, so the title block covers 0 to 3. "Preface"
  // itself drops out for its alignment.
  expect(bodyOf(title, 'front')).toEqual([false, false, false, false, false, true]);
  // Without the rule there is no title block, and the paragraph after "A DEBATE" is running text
  // again.
  expect(
    bodyOf(
      title.filter(({ text }) => text !== '-----'),
      'front',
    )[1],
  ).toBe(true);
});

test('the reader groups paragraphs by the printed speaker', () => {
  const content: DebateContentItem[] = [
    { speaker: 'A', text: asPrinted('1') },
    { speaker: 'A ', text: asPrinted('2') },
    { speaker: 'A', text: asPrinted('3'), speechStart: true },
    { type: 'note', text: asPrinted('4') },
    { number: 1, affirmative: 'A', text: asPrinted('5') },
  ];
  // "A" and "A " are one speaker, while speechStart opens a second group for the same name. The
  // note and the printed proposition stand alone and show as 0.
  expect(
    groupSpeechParagraphs(content).map((group) =>
      group.kind === 'speech' ? group.items.length : 0,
    ),
  ).toEqual([2, 1, 0, 0]);
});

test('catalogue texts', () => {
  expect(sessionTabTitle({ day: 2, date: 'Monday', content: [] })).toBe('Day 2 - Monday');
  // A day of "0" is left out of the title, even when given as a string.
  expect(sessionTabTitle({ day: '0', date: 'Monday', content: [] })).toBe('Monday');
  // Names are trimmed; empty strings, objects without a name and numbers are dropped.
  expect(participantList([{ name: ' A ' }, 'B', '', {}, 3])).toEqual(['A', 'B']);
  const debate = { id: 'deb-x', title: '' };
  expect(debatePropositionText(debate)).toBe('Not stated in the source');
  expect(debatePropositionText({ ...debate, propositions: ['x', { text: 'y' }] })).toBe(
    '(1) x (2) y',
  );
});

// The whole text must be one reference with a chapter, so trailing words or a bare "Acts" give
// null. The key of a range names its first verse only.
test.each([
  ['1 Cor 13:4-7', '1 Corinthians 13:4'],
  ['Ps. 23', 'Psalms 23'],
  ['Song of Solomon 2:4', 'Song of Solomon 2:4'],
  ['Cor 13:4', null],
  ['Acts 2:38 and more', null],
  ['Acts', null],
  ['', null],
])('the reference "%s" is %s', (text, key) => {
  const ref = parseDebateRef(text);
  expect(ref && formatVerseKey(ref)).toBe(key);
});

test('citations are summed by verse', () => {
  const usage = scriptureUsage({
    speakers: ['A', 'B'],
    cites: [
      [44, 6, 3, 5, 0, 1, 0, 0, 9],
      [44, 6, 3, 0, 0, 1, 0, 20, 29],
      [44, 6, 0, 0, 0, 2, 1, 0, 9],
      [44, 6, 4, 2, 0, 3, 1, 0, 9],
    ],
  });
  // The total counts the four citations, not the verses they cover; the second figure counts the
  // four units listed below.
  expect([usage.total, usage.distinct]).toEqual([4, 4]);
  // The range 3 to 5 adds one to each of its verses, so 6:3 and 6:4 both reach 2. The two
  // citations of 6:3 share one place, those of 6:4 have two. The whole chapter is a unit of its
  // own.
  expect(
    usage.units.map(({ key, total, places, contested }) => [key, total, places.length, contested]),
  ).toEqual([
    ['Romans 6', 1, 1, false],
    ['Romans 6:3', 2, 1, false],
    ['Romans 6:4', 2, 2, true],
    ['Romans 6:5', 1, 1, false],
  ]);
});

test('a passage that only allies cite is not contested', () => {
  const usage = scriptureUsage(
    {
      speakers: ['Walter Rosewell', 'Daniel French', 'Richard Coppin'],
      cites: [
        [39, 25, 0, 0, 0, 1, 0, 0, 9],
        [39, 25, 0, 0, 0, 2, 1, 0, 9],
        [29, 9, 2, 0, 0, 3, 1, 0, 9],
        [29, 9, 2, 0, 0, 4, 2, 0, 9],
      ],
    },
    ['Richard Coppin', 'Walter Rosewell (with Daniel French)'],
  );
  // The second participant entry names an ally in brackets, so the chapter cited by those two is
  // not contested. The result is in canonical order, though the later book was cited first.
  expect(usage.units.map(({ key, contested }) => [key, contested])).toEqual([
    ['Amos 9:2', true],
    ['Matthew 25', false],
  ]);
});
