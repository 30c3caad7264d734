/*
 * Pins down how the sections of a book file become the reader's list, and how a place is found
 * again in it. The first tests run buildReaderSections over small sections and mostly compare one
 * line for each, its title and paragraph texts joined by slashes. The volume tests first have
 * normalizeVolume cut a book of one section. The last group looks up paragraphs by number, by
 * words and by position in lists whose places differ from those of the file.
 */
import { describe, expect, test } from 'vitest';
import { findTargetParagraph, placeOfFileSection } from './findParagraph';
import { normalizeVolume, titleCase } from './normalizeVolume';
import { times } from './parse/testFiles';
import { buildReaderSections, sectionText } from './readerSections';
import type { ReaderBook, SourceParagraph, SourceSection } from './types';

const section = (title: string, ...paragraphs: SourceParagraph[]) => ({ title, paragraphs });
const outline = (sections: SourceSection[], meta = {}) =>
  buildReaderSections({ meta, sections }).map(({ title, paragraphs }) =>
    [title, ...paragraphs.map(({ text }) => text)].join(' / '),
  );

test('leading sections of nothing but their titles become a title page', () => {
  // The first section only repeats its title in small letters and the second has no text, so both
  // count as empty. "Introduction" is not shown as a line of the title page.
  const sections = [section('A Book', 'a book'), section('Introduction'), section('One', 'Text')];
  expect(outline(sections, { title: 'T', author: 'A', year: 1850 })).toEqual([
    'TITLE PAGE / T / by A / Published 1850 / A Book',
    'One / Text',
  ]);
  // With no title or author in the meta, one empty section is too few for a title page; it takes
  // two.
  expect(outline(sections.slice(1))).toEqual(['Introduction', 'One / Text']);
});

test('numbered sections are chapters at first and after front matter, else sub-headers', () => {
  // "Preface" is the first chapter, so "2. B" and the book name "Mark." fold into it. "Front
  // Matter" resets that, and "3. C" stands alone again.
  const titles = ['1. A', 'Preface', '2. B', 'Mark.', 'Front Matter', '3. C'];
  expect(outline(titles.map((title) => section(title, title, 'x')))).toEqual([
    '1. A / x',
    'Preface / x / 2. B / x / Mark. / x',
    'Front Matter / x',
    '3. C / x',
  ]);
});

// A repeated text must be the end of the title and longer than half of it. "of the covenants" has
// 16 of 27 characters and goes; "covenants" has 9 and stays.
test.each([
  ['Chapter V. Of the Covenants', 'CHAPTER V.\nOF THE COVENANTS.', true],
  ['Chapter V. Of the Covenants', 'Of the Covenants.°', true],
  ['Chapter V. Of the Covenants', 'Covenants', false],
  ['Abraham', 'a’-bra-ham:', false],
  ['Matthew 1', 'Matthew 1:1', false],
])('the title "%s" is repeated by "%s": %s', (title, first, isRepeated) => {
  const [, own] = outline([section('Preface', 'x'), section(title, first, 'x')]);
  expect(own).toBe([title, ...(isRepeated ? [] : [first]), 'x'].join(' / '));
});

test('a part label and a short line become a divider and a title', () => {
  // The label may carry heading marks and small numerals; the divider shows it as "PART II."
  const opening = (line: string) => [section('One', 'x'), section('Two', '## Part ii', line, 'y')];
  expect(outline(opening('Of Faith'))).toEqual(['One / x', 'PART II.', 'Of Faith / y']);
  // The line is 299 characters long after trimming, past the limit for a title, so the section is
  // not split.
  expect(outline(opening('long '.repeat(60)))).toHaveLength(2);
});

test.each([
  [4, ['Sermons']],
  [5, ['Sermons', 'ON GRACE', ...times(4, () => 'Sermons')]],
])('a long section with %i sermon numbers is %j', (count, titles) => {
  // Two lines for each sermon, after 200 others, put the section over the length at which it may
  // be split. Only the first sermon has a heading in capitals; the others take the section's
  // title.
  const sermons = times(count, (i) => [`No. ${i + 1}`, i === 0 ? 'ON GRACE' : 'x']).flat();
  const sections = buildReaderSections([section('Sermons', ...times(200, () => 'x'), ...sermons)]);
  expect(sections.map(({ title }) => title)).toEqual(titles);
});

describe('a volume of one section', () => {
  const volume = (...texts: SourceParagraph[]): ReaderBook => ({
    meta: { title: 'T' },
    sections: [section('All', ...texts, ...times(10, () => 'prose'))],
  });

  test('is cut at named sections that are not indented', () => {
    const book = normalizeVolume(volume({ text: 'FOREWORD' }, { text: 'Preface' }));
    expect(book.sections?.map(({ title }) => title)).toEqual(['FOREWORD', 'Preface']);
    // One indented line leaves too little to cut at, and the very same object comes back.
    const indented = volume({ text: 'FOREWORD', indent: 1 }, { text: 'Preface' });
    expect(normalizeVolume(indented)).toBe(indented);
  });

  test('is cut at the headings of its own contents, and its introduction stays readable', () => {
    const introduction = 'From the publisher. '.repeat(12).trim();
    // The page in the contents gives the first chapter its startPage, 12. "THE END" is not listed
    // there and takes its page, 20, from the marker in its own line.
    const contents = 'CONTENTS\nTHE CHURCH ........ 12';
    const book = volume(introduction, contents, 'THE CHURCH\nBy J. Doe', '«« PAGE:20 »» THE END');
    const sections = buildReaderSections(normalizeVolume(book));
    expect(sections).toMatchObject([
      { title: "Publisher's Introduction", paragraphs: [{ text: introduction }, {}] },
      { title: 'The Church', startPage: 12, author: 'J. Doe' },
      { title: 'The End', startPage: 20 },
    ]);
    expect(sectionText(sections[2] ?? {})).toContain('prose');
    expect(titleCase('THE WAY--OF LIFE')).toBe('The Way—of Life');
  });
});

describe('finding a paragraph', () => {
  // The same sentence stands at pn 1 and pn 4, with a tag and an accent that the excerpts below
  // lack.
  const twice = 'Grace, and <em>péace</em>.';
  const file: SourceSection[] = [
    { ...section('Half Title'), xmlIdx: 0 },
    { ...section('Imprint'), xmlIdx: 1 },
    { ...section('One', { text: 'One', pn: 0 }, { text: twice, pn: 1 }), xmlIdx: 2, pn0: 0 },
    { ...section('1. A point', { text: 'The point', pn: 2 }), xmlIdx: 3, pn0: 2 },
    {
      ...section('Two', { text: 'He rose again', notes: ['On the third day.'], pn: 3 }),
      xmlIdx: 4,
      pn0: 3,
    },
    { ...section('Three', { text: twice, pn: 4 }), xmlIdx: 5, pn0: 4 },
  ];
  // The two empty sections become one title page, and "1. A point" folds into "One". The list is
  // thus title page, One, Two, Three, and "Two" has index 2 here but xmlIdx 4.
  const sections = buildReaderSections(file);

  // Of the two equal sentences the one nearer to `pn` is found: 99 leads to the later, 2 to the
  // earlier. Words that are not there fall back to the number. Paragraph 0 was dropped as a
  // repeated title, and its number leads to the paragraph after it.
  test.each([
    [{ pn: 2 }, [1, 2], 'pn'],
    [{ pn: 0 }, [1, 0], 'pn'],
    [{ pn: 99, snippet: 'grace &amp; and peace' }, [3, 0], 'snippet'],
    [{ pn: 2, snippet: 'Grace and peace' }, [1, 0], 'snippet'],
    [{ pn: 2, snippet: 'stands nowhere' }, [1, 2], 'pn'],
    [{ sectionIdx: 2, paraIdx: 0 }, [2, 0], 'para'],
    [{ sectionIdx: 4, paraIdx: 0, snippet: 'He rose again' }, [2, 0], 'para'],
    [{ snippet: 'He rose On the third day. again' }, [2, 0], 'snippet'],
    [{ snippet: 'He rose On the thi' }, [2, 0], 'snippet'],
  ])('%j is at %j', (target, at, how) => {
    expect(findTargetParagraph(sections, target)).toEqual({ at, how });
  });

  // An excerpt across two paragraphs belongs to the one that holds more of its words: "the door.
  // The priests sprinkled" has two in the first and three in the second. If its words are not
  // found, the given position is used.
  test.each([
    ['of the herd. The peace-offering was brought', [0, 0], 'snippet'],
    ['brought to the door. The priests', [0, 0], 'snippet'],
    ['the door. The priests sprinkled', [0, 1], 'snippet'],
    ['The peace-offering was never brought', [0, 0], 'para'],
  ])('an excerpt that runs over a heading or a paragraph, %j, is at %j', (snippet, at, how) => {
    const texts = [
      'The peace-offering was brought to the door.',
      'The priests sprinkled the blood.',
    ];
    const paragraphs = texts.map((text, pn) => ({ text, pn }));
    const book = buildReaderSections([{ ...section('A gift of the herd', ...paragraphs), pn0: 0 }]);
    expect(findTargetParagraph(book, { sectionIdx: 0, paraIdx: 0, snippet })).toEqual({ at, how });
  });

  test('a number past the end with words that are not there finds nothing', () => {
    expect(findTargetParagraph(sections, { pn: 99, snippet: 'stands nowhere' })).toBeNull();
  });

  test('a section of the file is found after merging and folding', () => {
    // File section 3 is found at [1, 2], its first own paragraph, not at the sub-header before it.
    // An index past the end gives null.
    const places = [2, 3, 4, 9].map((index) => placeOfFileSection(file, sections, index));
    expect(places).toEqual([[1, 0], [1, 2], [2, 0], null]);
  });
});
