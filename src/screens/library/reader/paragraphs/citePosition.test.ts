/*
 * Checks citationForPosition with small hand-made readers: which section titles are cited as a
 * piece, which keep their page, and who is named for a note. The readers are cast through unknown,
 * so a field that the code newly reads is undefined here and not a type error.
 */
import { expect, test } from 'vitest';
import type { Reader } from '../context';
import { citationForPosition } from './citePosition';

test.each([
  ['Front Matter', null, null],
  ['Contents', null, null],
  ['Of Grace', 'Of Grace', 1],
  ['Index', null, 1],
])('%s is cited as the piece %s on page %s', (title, section, page) => {
  const reader = {
    book: { meta: { title: 'Sermons' }, sections: [] },
    section: { title },
    paragraphs: [{ text: '', pn: 0 }],
    pageMap: { byParagraph: { 0: 1 } },
  } as unknown as Reader;
  expect(citationForPosition(reader, 0)).toMatchObject({ section, page });
});

test('an editor’s note within a man’s piece is cited as that piece', () => {
  const reader = {
    book: { meta: { title: 'The Fathers', author: 'Ann Lee (editor)' }, sections: [] },
    section: { title: 'Apology', author: 'Tertullian' },
    paragraphs: [{ text: '', pn: 0, author: '' }],
    pageMap: { byParagraph: {} },
  } as unknown as Reader;
  expect(citationForPosition(reader, 0)).toMatchObject({ authors: ['Tertullian'] });
});
