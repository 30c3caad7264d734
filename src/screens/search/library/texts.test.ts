/*
 * Checks the helpers for answers and passages on short strings, without calling the search
 * service. The first tests follow an answer through its segments, verses, footnotes and failure
 * messages; the later ones follow a passage through cleaning, excerpt, source label and marked
 * terms. Several inputs are sized around limits in the helpers, so a changed constant there can
 * break an expectation here.
 */
import { expect, test } from 'vitest';
import type { ContextPassage, LibraryPassage } from '@/shared/search/backend/results';
import {
  answerSegments,
  extractFootnotes,
  findPassageForSource,
  isFailureAnswer,
  matchBookReference,
} from './answerText';
import {
  cleanPassageText,
  foundTerms,
  highlightTerms,
  passageExcerpt,
  searchedWords,
  sourceLabel,
} from './passageText';

const drawn = (text: string) =>
  answerSegments(text).map((it) => (it.kind === 'badge' ? it.number : [it.kind, it.text]));

// "In Acts" passes for a name of two words, so the segment keeps both. matchBookReference then
// drops words from the front until a known book is left, and cuts the range: 2:38-41 leads to
// 2:38. Neither "At Section" nor "Section" is a book, hence null.
test.each([
  ['In Acts 2:38-41', [['reference', 'In Acts 2:38-41']], 'Acts 2:38'],
  [
    'of Song of Solomon 2:1',
    [
      ['text', 'of '],
      ['reference', 'Song of Solomon 2:1'],
    ],
    'Song of Solomon 2:1',
  ],
  [
    'see 1 John 4:8',
    [
      ['text', 'see '],
      ['reference', '1 John 4:8'],
    ],
    '1 John 4:8',
  ],
  ['At Section 3:4', [['reference', 'At Section 3:4']], null],
])('%s leads to its verse', (text, segments, reference) => {
  expect(drawn(text)).toEqual(segments);
  const found = answerSegments(text).find(({ kind }) => kind === 'reference');
  expect(found && 'text' in found && matchBookReference(found.text)).toBe(reference);
});

test('marks become badges, and a reference that repeats itself stands once', () => {
  expect(drawn('John 3:16 [John 3:16] [Source 2][3]')).toEqual([
    ['reference', 'John 3:16'],
    ['text', ' '],
    2,
    3,
  ]);
  // The general form of a name holds two words at most, so this repetition is only caught because
  // longer names are listed in the pattern.
  expect(drawn('(Song of Solomon 2:1 (Song of Solomon 2:1))').map(String).join('')).toBe(
    'text,(reference,Song of Solomon 2:1text,)',
  );
});

test('citations in brackets become footnotes, one for each edition', () => {
  const text =
    'A [Ames, "Notes", 1850] b [Ames, Notes, 1850, 12] c [Ames, Notes, 45] d [unknown, Notes, n/a, 12] [1, 2, 3]';
  // The page is not part of the key, so the first two citations share number 1. In the third, 45
  // is too short for a year and becomes the page, which makes another edition.
  const { processedText, footnotes } = extractFootnotes(text);
  expect(processedText).toBe('A  [1] b  [1] c  [2] d  [3] [1, 2, 3]');
  expect(footnotes).toEqual([
    { author: 'Ames', title: 'Notes', year: '1850', page: '' },
    { author: 'Ames', title: 'Notes', year: '', page: '45' },
    { author: '', title: 'Notes', year: '', page: '12' },
  ]);
});

test('words in brackets that cite no book stay', () => {
  // Three parts and a year are not enough: the first part must begin with a capital or be
  // "unknown".
  const text = 'He [born in Cork, sang in Rome, 1790] rested.';
  expect(extractFootnotes(text)).toEqual({ processedText: text, footnotes: [] });
});

// The second answer has a failure word but also a citation; the third has 209 characters, over the
// limit of 200.
test.each([
  ['Synthesis failed: all providers failed', true],
  ['The error of the Galatians was the law [2].', false],
  [`An error ${'x'.repeat(200)}`, false],
])('whether "%.30s" is a failure: %s', (answer, isFailure) => {
  expect(isFailureAnswer(answer)).toBe(isFailure);
});

test('a passage is shown without its markup and the traces of its scan', () => {
  expect(
    cleanPassageText('a<br>b ![img-1.jpeg](img-1.jpeg) About Google Book Search\nGoogle is. c'),
  ).toBe('a b c');
});

test('an excerpt shows the first telling term between whole words', () => {
  const text = `${'before the '.repeat(40)}grace ${'after it '.repeat(40)}`;
  // "the" is a stop word, so only "grace" at 440 counts. The window runs from 300 to 580, and its
  // start moves to 304 so as not to cut "before".
  const excerpt = passageExcerpt(text, ['the', 'Grace']);
  expect(excerpt).toMatch(/^… (?:before|the) .*grace.* (?:after|it) …$/);
  expect(excerpt.length).toBeLessThan(290);
  const together = `Grace. ${text} grace and faith. ${text}`;
  // A later stretch wins only with more different terms, so the lone "Grace" at the beginning
  // loses to the two together.
  expect(passageExcerpt(together, ['grace', 'faith'])).toContain('grace and faith');
  expect(passageExcerpt(text, ['faith'])).toBe(`${text.slice(0, 280)} …`);
  expect(passageExcerpt(text.slice(0, 280), ['faith'])).toBe(text.slice(0, 280).trim());
  // With stop words alone, the excerpt falls back on them.
  expect(passageExcerpt(text, ['the'])).toMatch(/^before the/);
  expect(highlightTerms('a (b) c', ['(b'])).toEqual([
    { text: 'a ', isMarked: false },
    { text: '(b', isMarked: true },
    { text: ') c', isMarked: false },
  ]);
  expect(highlightTerms('a', ['x'.repeat(100_000)])).toEqual([{ text: 'a', isMarked: false }]);
});

test('a source is named and found by its passage, also beside another of the same book', () => {
  const passages = ['one', 'two'].map(
    (passage) => ({ title: 'Notes', author: 'Unknown', passage }) as LibraryPassage,
  );
  const source = { source: 'Unknown - Unknown', passage: 'two' } as ContextPassage;
  // Both passages have the title, which alone would give the first; the text is compared before
  // it.
  expect(findPassageForSource({ ...source, source: 'Ames - Notes' }, passages)).toBe(passages[1]);
  expect(sourceLabel(source, passages[1])).toBe('Notes');
  expect(sourceLabel(source)).toBe('Untitled source');
  expect(sourceLabel({ ...source, source: 'Unknown, Ames, , 1850,' })).toBe('Ames, 1850');
});

test('the words that only ask are marked nowhere, unless there are no others', () => {
  expect(searchedWords('Who was Barton Stone?')).toEqual(['barton', 'stone']);
  expect(searchedWords('Who is he?')).toEqual(['who', 'is', 'he']);
});

test.each([
  ['gift of the Holy Spirit', ['gift of the holy spirit']],
  ['What is the Holy Spirit’s gift?', ['the holy spirit']],
  ['baptism and gift', ['baptism', 'gift']],
  ['Who gave it, and who follows?', ['gave', 'follows', 'given']],
])('of "%s", a passage has %j marked', (question, terms) => {
  // The phrase drops its final ’s before it is compared. "baptism and gift" does not stand here as
  // typed, so its words are marked singly, and "gave" brings in "given" because the passage has
  // that form.
  const passage = 'A gift is given; the gift of the Holy Spirit follows baptism.';
  expect(foundTerms(passage, question)).toEqual(terms);
});
