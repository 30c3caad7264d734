/*
 * Tests how passagesOf cuts a long paragraph, and which writer, kind and page its pieces get.
 * piecesOf wraps one paragraph in a book with a single section and returns the passages in order.
 * The lengths of the samples are chosen around the limits in passagesOf, so a change to either can
 * move the cuts.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import type { PageMap } from '@core/books/text/printedPages';
import { expect, test } from 'vitest';
import type { IsScripture } from '../../formats/scriptureWords';
import { passagesOf } from './passagesOf';

/**
 * Forty sentences of 25 characters with their space, less the last space, make 999. Alone it stays
 * whole, since a cut at 925 would leave only 74. Twice over it has 1999 and is cut at 925, which
 * leaves 1074.
 */
const LONG = 'The oil burns in a lamp. '.repeat(40).trim();

test.each([
  ['his own words', `${LONG} ${LONG}`, ['Ann Lee', 'Ann Lee']],
  ['a quotation that has ended', `Amos said, “Light it.” ${LONG} ${LONG}`, ['Ann Lee', 'Ann Lee']],
  [
    'a quotation among his words',
    `${LONG} “${LONG.slice(0, 300)}” ${LONG.slice(0, 400)}`,
    ['Ann Lee', 'Ann Lee'],
  ],
  ['nothing but a quotation at the end', `${LONG} “${LONG}”`, ['Ann Lee', '']],
  ['nothing but a quotation in single marks at the end', `${LONG} ‘${LONG}’`, ['Ann Lee', '']],
  [
    'a quotation in the midst of it',
    `${LONG.slice(0, 800)} “${LONG.slice(0, 300)}” ${LONG}`,
    ['Ann Lee', 'Ann Lee'],
  ],
  ['a quotation that goes on', `Amos said, “${LONG} ${LONG} ${LONG}”`, ['', '']],
  ['speech without marks in one sentence', `Amos said, ${LONG} ${LONG}`, ['Ann Lee', 'Ann Lee']],
])('the pieces of a long paragraph, with %s, have their own authors', (_, paragraph, authors) => {
  expect(piecesOf(paragraph).map((it) => it.author)).toEqual(authors);
});

test('a long paragraph is cut where its author speaks, not within words of others without marks', () => {
  const verse = 'And the light shineth in the lamp of the house.';
  const isScripture = (words: string) => words.trim() === verse;
  const others = `${verse} ${verse} Here, says Owen, it is dark. Amos is out.`;
  // The 899 characters end with a full sentence, so the words of others begin at 900, which is not
  // yet over the limit. Later starts among them are over it and must be refused until “But Owen is
  // wrong.”
  const [first, second] = piecesOf(
    `${LONG.slice(0, 899)} ${others} But Owen is wrong. ${LONG}`,
    'Oil',
    null,
    isScripture,
  );
  expect(first?.text.slice(900)).toBe(others);
  expect(second?.author).toBe('Ann Lee');
});

test.each(['St.', 'Bro.', 'N.'])('no piece of a long paragraph begins after “%s”', (title) => {
  const name = `He met ${title} Amos at the lamp. `;
  const starts = piecesOf(name.repeat(80)).map(({ text }) => text.slice(0, 6));
  // With a single piece, the check below would pass without a cut.
  expect(starts.length).toBeGreaterThan(1);
  expect(new Set(starts)).toEqual(new Set(['He met']));
});

test('the search finds no table of contents', () => {
  // With 240 words the paragraph is not too short, so it is the section's title that makes it a
  // line, and a line is not cut.
  expect(piecesOf(LONG, 'Contents').map(({ kind }) => kind)).toEqual(['line']);
});

test('the pieces of a paragraph that ends on the next page may stand on either', () => {
  const pages = { byParagraph: { 0: 8 }, lastPages: { 0: 9 } };
  expect(piecesOf(`${LONG} ${LONG}`, 'Oil', pages).map(({ page }) => page)).toEqual(['8–9', '8–9']);
});

/**
 * An argument left undefined takes the default of passagesOf. The paragraph goes into the XML
 * unescaped.
 */
function piecesOf(
  paragraph: string,
  title = 'Oil',
  pageMap?: PageMap | null,
  isScripture?: IsScripture,
) {
  const book = { id: 1, title: 'Lamps', author: 'Ann Lee', xmlUrl: '/lamps.xml', categories: [] };
  const xml = `<book><content><section title="${title}"><p>${paragraph}</p></section></content></book>`;
  const { sections } = passagesOf(
    book as unknown as CatalogBook,
    xml,
    new Set(),
    pageMap,
    isScripture,
  );
  return sections.flatMap(({ passages }) => passages);
}
