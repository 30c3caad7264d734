/*
 * Checks which year `withWorkYears` gives to sections by their titles alone, so they have no
 * blocks.
 */
import { expect, test } from 'vitest';
import { withWorkYears } from './workYears';

const yearsOf = (slug: string, titles: string[]) =>
  withWorkYears(
    titles.map((title) => ({ title, blocks: [] })),
    slug,
  ).map(({ year }) => year);

test('each work of a volume has its own year, and its editors that of their edition', () => {
  // "The Divine Institutes" keeps the 310 of the title before it. The second notice gets 1886 for
  // itself only: "Sec. II." goes on with 380.
  expect(
    yearsOf('ante-nicene-fathers-7', [
      'Introductory Notice',
      'Lactantius',
      'The Divine Institutes',
      'Fragments of Lactantius',
      'Constitutions of the Holy Apostles',
      'Introductory Notice to Constitutions of the Holy Apostles',
      'Sec. II. Commandments to Men',
      'Early Liturgies: Elucidations',
    ]),
  ).toEqual([1886, 310, 310, null, 380, 1886, 380, 1886]);
  expect(yearsOf('the-christian-system', ['Preface'])).toEqual([undefined]);
});
