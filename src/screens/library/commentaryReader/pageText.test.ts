/*
 * Checks how a search result finds its page and passage, and how page text is cleaned, linked and
 * marked. The cases are plain strings and small page objects, so nothing is rendered.
 */
import { expect, test } from 'vitest';
import {
  cleanPageText,
  findTargetPage,
  highlightPassage,
  linkScriptureTags,
  markTerms,
  paragraphsToMark,
  readReference,
} from './pageText';

/**
 * The pages keep their text and their number in different fields, and the first splits its
 * sentence over two paragraphs.
 */
const PAGES = [
  { title: 'On Faith', id: 'ch1', paragraphs: ['Abraham believed', { text: 'the promise' }] },
  { title: 'On Hope', section_number: '12', content: 'Abraham believed the promise' },
  { title: 'On Love', sectionId: 'section7', text: 'Charity suffereth long' },
];

// One word is no quotation, so "Charity" does not beat the named ch12. For ch99 two pages tie at 2
// of 2 long words and the first stays. A lone term gives 0.05, below the least score of 0.2, and 1
// + 0.3 + 0.05 is cut to 1. In the last case four words in a row outweigh the page that is named.
test.each([
  [
    { chunkId: 'doc:ch12:3', text: 'Charity' },
    { pageIndex: 1, score: 1 },
  ],
  [{ chunkId: 'doc:ch7' }, { pageIndex: 2, score: 1 }],
  [
    { chunkId: 'doc:ch99', text: 'Abraham and the promise' },
    { pageIndex: 0, score: 1 },
  ],
  [
    { text: 'to be', chapter: 'hope' },
    { pageIndex: 1, score: 0.3 },
  ],
  [{ text: 'to be', matchedTerms: ['Charity'] }, null],
  [
    { text: 'believed promise', chapter: 'hope', matchedTerms: ['promise'] },
    { pageIndex: 1, score: 1 },
  ],
  [
    { chunkId: 'doc:ch7', text: 'Abraham <i>believed</i>, the promise…' },
    { pageIndex: 0, score: 1 },
  ],
])('the page of %j', (target, jump) => {
  expect(findTargetPage(PAGES, target)).toEqual(jump);
});

test('only references survive the cleaning, and become links', () => {
  const cleaned = cleanPageText(
    '<b>See</b>\n\n<Scripture ref="John 3:16-18">here</scripture> &amp; on',
  );
  expect(linkScriptureTags(cleaned)).toEqual([
    { text: 'See ' },
    { text: 'here', ref: 'John 3:16-18' },
    { text: ' & on' },
  ]);
  expect(readReference('1 John 3:16-18')).toMatchObject({
    book: '1 John',
    chapter: 3,
    verse: 16,
    rangeEnd: 18,
  });
  // The two nulls differ: a chapter alone has no verse, while trailing text makes the whole
  // reference unreadable.
  expect([readReference('Ruth 2')?.verse, readReference('John 3:16 ff')]).toEqual([null, null]);
});

test('the passage is framed where most of its words stand, not at its first word', () => {
  const text = `Grace ${'and so on '.repeat(60)}grace abounded greatly to us`;
  const [before, passage] = highlightPassage(text, 'grace abounded greatly') ?? [];
  expect(before).toMatch(/^Grace and/);
  expect(passage).toMatch(/grace abounded greatly$/);
  // Of the three long words only "grace" is here, and 1 is not more than half of 3.
  expect(highlightPassage(text, 'grace without measure')).toBeNull();
});

test('a quotation is framed by itself, and in its own paragraph alone', () => {
  const quote = 'grace abounded, greatly to us';
  // The first sentence has all the words in another order and must stay outside the frame. The
  // dash has no letters, so it does not break the quotation.
  const text = 'Abounded greatly to us grace. So “grace” abounded greatly — to us all';
  expect(highlightPassage(text, quote)).toEqual([
    'Abounded greatly to us grace. So',
    '“grace” abounded greatly — to us',
    'all',
  ]);
  expect(paragraphsToMark(['Grace greatly abounded', text], quote)).toEqual(new Set([text]));
});

test('terms are taken literally, the earlier one first', () => {
  // Read as a pattern, "a.d" would also match "ABD". An empty term would match everywhere, so it
  // is dropped.
  expect(markTerms('A.D. and ABDE', ['a.d', 'a.d.', ''])).toEqual(['', 'A.D', '. and ABDE']);
});
