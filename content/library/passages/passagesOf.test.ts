import type { CatalogBook } from '@contract/libraryCatalog';
import { expect, test } from 'vitest';
import { passagesOf } from './passagesOf';

const LONG = 'The oil burns in a lamp. '.repeat(40).trim();

test.each([
  ['his own words', `${LONG} ${LONG}`, 'Ann Lee'],
  ['words below a quotation that has ended', `Amos said, “Light it.” ${LONG} ${LONG}`, 'Ann Lee'],
  ['a quotation that begins there', `${LONG} “${LONG}”`, 'Ann Lee'],
  ['a quotation that goes on', `Amos said, “${LONG} ${LONG}”`, ''],
  ['announced words without marks', `Amos spoke as follows: ${LONG} ${LONG}`, ''],
])('the later piece of a long paragraph, with %s, is by "%s"', (_, paragraph, author) => {
  const book = { id: 1, title: 'Lamps', author: 'Ann Lee', xmlUrl: '/lamps.xml', categories: [] };
  const xml = `<book><content><section title="Oil"><p>${paragraph}</p></section></content></book>`;
  const { sections } = passagesOf(book as unknown as CatalogBook, xml, new Set());
  const authors = sections.flatMap(({ passages }) => passages.map((it) => it.author));
  expect(authors).toEqual(['Ann Lee', author]);
});
