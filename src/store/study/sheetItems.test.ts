/*
 * Checks how a sheet item is labelled, quoted, opened, exported and carried into a new version of
 * its book. Nothing is saved here: items come from paraSheetItem and webSheetItem, or are bare
 * objects cast to their type, so incomplete and unknown kinds can be passed too. The paragraph
 * built at the top is shared by several tests, which spread it and do not change it.
 */
import type { NewSheetItem, SheetItem, StudySheet } from '@contract/studySheet';
import { paragraphHash } from '@core/books/anchors';
import { expect, test } from 'vitest';
import { sheetItemTarget, webSheetItem } from './sheetItems';
import { paraSheetItem, reanchorSheets } from './sheetParagraphs';
import { sheetItemCitation, sheetItemLabel, sheetToText } from './sheetText';

const URL = 'https://a.example/faith';
/**
 * Tags, a line break and a double space are there on purpose. Once cleaned, both the content and
 * the quote read "Of true faith", so the item gets no quote of its own.
 */
const paragraph = paraSheetItem({
  bookId: 7,
  bookHash: 'v1',
  bookTitle: 'Sermons',
  author: 'Ames',
  paraIdx: 4,
  paragraph: { content: ' Of<i>true</i>\nfaith', hp: 2 },
  quote: 'Of true  faith',
});
const sheetOf = (items: object[], edges: object[] = []) =>
  ({ id: 's', title: 'Faith', items, edges }) as StudySheet;

// Each row holds an item, its label and its citation. Entities are read only once, so "&amp;lt;"
// ends as "&lt;" and not as "<". The note from Coppin has its title in its snapshot already and
// does not get it a second time.
test.each([
  [paragraph, 'Sermons', '“Of true faith” — Ames, Sermons'],
  [
    { kind: 'para', sectionTitle: 'IV', text: '“But we must,” cries another. Assuredly.' },
    'Library — IV',
    '“‘But we must,’ cries another. Assuredly.”',
  ],
  [{ kind: 'person', summary: 'A preacher' }, 'Person', 'Person — A preacher'],
  [{ kind: 'note', title: 'Hope', snapshot: 'is sure' }, 'Hope', 'Hope: is sure'],
  [
    { kind: 'note', title: 'Coppin, ¶7', snapshot: '“No.” — Coppin, ¶7.' },
    'Coppin, ¶7',
    '“No.” — Coppin, ¶7.',
  ],
  [{ kind: 'text', html: '<p>a&nbsp; <b>b</b></p><br><br>&amp;lt;' }, 'Commentary', 'a b\n\n&lt;'],
  [
    webSheetItem({ meta: { url: URL, title: 'On faith' }, quote: 'so\nit is ' }),
    'On faith',
    `“so it is” — On faith, ${URL}`,
  ],
  [{ kind: 'of a later version' }, 'Item', ''],
])('label and citation %#', (item, label, citation) => {
  expect(sheetItemLabel(item as NewSheetItem)).toBe(label);
  expect(sheetItemCitation(item as NewSheetItem)).toBe(citation);
});

test.each([
  [
    paragraph,
    {
      module: 'LIBRARY',
      data: { openBookId: '7', sectionIdx: 0, paraIdx: 4, bv: 'v1', snippet: 'Of true faith' },
    },
  ],
  [webSheetItem({ url: URL }), { module: 'WEB VIEWER', data: { url: URL, _alwaysNew: true } }],
  [{ kind: 'web', url: 'javascript:alert(1)' }, null],
  [{ kind: 'note', nav: {} }, null],
])('where an item opens %#', (item, target) => {
  // The strict comparison also fails on a key that is there but undefined, so a paragraph without
  // a number must yield no pn at all.
  expect(sheetItemTarget(item as NewSheetItem)).toStrictEqual(target);
});

test('a page’s own word for its address and picture is not taken on trust', () => {
  const item = webSheetItem({
    meta: { url: 'data:text/html,x', image: '//a.example/x', authors: 'Ames' },
  });
  // The title is empty because it falls back to the address, which was refused. Authors given as a
  // string are dropped, since only an array is taken.
  expect(item).toMatchObject({ url: '', title: '', image: '', authors: [] });
});

test('the export indents every line and leaves out links that lead nowhere', () => {
  const items = [
    { id: 'a', kind: 'text', html: 'one<br>two' },
    { id: 'b', kind: 'person', name: 'Ames' },
  ];
  // The second link points to an id that no item has, so it must not appear in the text.
  const edges = ['b', 'gone'].map((to) => ({ from: 'a', to, type: 'supports' }));
  expect(sheetToText(sheetOf(items, edges))).toBe(
    'Faith\n\n1. Commentary\n   one\n   two\n   → supports 2. Ames\n2. Ames',
  );
});

test('a paragraph is anchored by the hash of its plain words', () => {
  // The hashes are written out because items store them: a function with other results would no
  // longer match what is saved.
  expect(['', 'a'].map((text) => paragraphHash(text))).toEqual(['811c9dc5', 'e40c292c']);
  expect(paragraph).toMatchObject({ hp: 2, ph: paragraphHash('Of true faith') });
  expect(paragraph).not.toHaveProperty('quote');
});

test('paragraphs follow their book into its new version; other sheets stay as they are', () => {
  const item = { ...paragraph, id: 'p', addedAt: '2024-05-31T00:00:00Z', bookId: 7 } as SheetItem;
  const before = [sheetOf([{ ...item, bookId: '8' }]), sheetOf([item])];
  const anchor = { sectionIdx: 1, paraIdx: 9, bv: 'v2', pn: 30, mig: { check: true } };
  const { sheets, changed } = reanchorSheets(
    before,
    (bookId) => (bookId === '7' ? { into: '12' } : null),
    ({ hp, created }) => (hp === 2 && created === Date.parse(item.addedAt) ? anchor : null),
  );
  // Only the sheet with book 7 counts as changed. The other must be the very same object, not an
  // equal copy.
  expect([changed, sheets[0] === before[0]]).toEqual([1, true]);
  // The new number 30 replaces the old hp, and the book's id stays a number, although the library
  // gave "12" as a string.
  expect(sheets[1]?.items).toEqual([{ ...item, ...anchor, hp: undefined, bookId: 12 }]);
});
