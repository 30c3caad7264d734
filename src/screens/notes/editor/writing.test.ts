/*
 * Checks the text helpers of the note editor: what is linked when text is pasted or cited, and
 * what is suggested while a link is being typed. The tables pair an input with its expected
 * result, and the single tests go through cases that build on each other. Nothing is mocked, so
 * the viewer history used here is the real one.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { expect, test } from 'vitest';
import { addViewerHistory } from '@/shared/web/viewerHistory';
import { citationText, linkReferences, pastedText } from './insertedText';
import { linkContextAt, suggestBooks, suggestNotes } from './suggestions';

// A null in the second column means that the text must come out unchanged. Near misses stand
// beside matches: "mark 3" could be plain English, while the verse in "mark 4:3" settles it.
test.each([
  ['See John 3:16 and rom. 8:28–30.', 'See [[John 3:16]] and [[rom. 8:28–30]].'],
  ['1 John 4:8; II Tim 2, 1Cor 13', '[[1 John 4:8]]; [[II Tim 2]], [[1Cor 13]]'],
  ['chapter 2 Romans 8', 'chapter 2 [[Romans 8]]'],
  ['Is 53:5 and Song of Solomon 2', '[[Is 53:5]] and [[Song of Solomon 2]]'],
  [
    'First John 4:8, Song of Songs 8:6; at first John 3 and the second Romans 8',
    '[[First John 4:8]], [[Song of Songs 8:6]]; at first [[John 3]] and the second [[Romans 8]]',
  ],
  ['Isaiah 5 and Jude 3', '[[Isaiah 5]] and [[Jude 3]]'],
  [
    'hymn numbers 5 and 6, he acts 2 parts, mark 3, but mark 4:3',
    'hymn numbers 5 and 6, he acts 2 parts, mark 3, but [[mark 4:3]]',
  ],
  ['from 30 AD, this 5, it is 5:30, I am 3, John 99, Mark 2nd', null],
  ['[[John 3:16]] [On John 3:16](https://example.org) `Rom 1:1`\n```\nActs 2\n```', null],
])('pasted: %s', (text, linked) => {
  expect(linkReferences(text)).toBe(linked ?? text);
});

test('an address and a citation become links', () => {
  expect(pastedText(' https://example.org/a\n')).toBe('<https://example.org/a>');
  // This adds to the shared history, so the address has to differ from the one above, which is
  // expected without a title.
  addViewerHistory('https://example.org/a_(b)', 'A [b]');
  expect(pastedText('https://example.org/a_(b)')).toBe(
    '[A \\[b\\]](https://example.org/a_%28b%29)',
  );
  const cited = { target: 'notes', handled: false, title: 'A [b]', url: 'https://example.org' };
  // The quoted title becomes the link, and the comma and closing quotation mark after it stay in
  // place.
  expect(citationText({ ...cited, text: '“A [b],” x.' })).toBe(
    '\n“[A \\[b\\]](https://example.org),” x.\n',
  );
  // The text doesn't quote the title, so the address follows it instead.
  expect(citationText({ ...cited, text: 'x.' })).toBe('\nx. <https://example.org>\n');
});

test.each([
  ['see [[gra', 'gra'],
  ['[[', ''],
  ['[[a]] b', undefined],
  ['[[a\nb', undefined],
  ['[[John 3:', undefined],
  [`[[${'x'.repeat(81)}`, undefined],
])('the link being typed in %j', (text, query) => {
  // Without a link the context is null, which the optional chaining turns into the `undefined` of
  // the table.
  expect(linkContextAt(text, text.length)?.query).toBe(query);
});

test('titles that begin with the query come first, and authors last', () => {
  // The stored title holds a ratio sign, and the expected link has an ordinary colon in its place.
  const notes = ['Amazing grace', 'Law', 'Grace∶ a study'].map((title) => ({ title }));
  expect(suggestNotes('gra', notes).map(({ link }) => link)).toEqual([
    '[[Grace: a study]]',
    '[[Amazing grace]]',
  ]);
  const books = [
    { id: 1, title: 'A Life', author: 'Ann Hope (editor)' },
    { id: 2, title: 'Our Hope', author: '' },
    { id: 3, title: 'Hope', author: 'B. Bell.' },
    { id: 4, title: 'Other', author: '' },
  ] as CatalogBook[];
  expect(suggestBooks('hope', books).map(({ link }) => link)).toEqual([
    '[[library: Hope, Bell]]',
    '[[library: Our Hope]]',
    '[[library: A Life, Hope]]',
  ]);
});
