/*
 * Puts endings of one article behind others and checks that `withoutStrayEnds` cuts them off
 * again, while an ending that two articles really share stays. The titles are in alphabetical
 * order, so "Oak", the source of the strays, is read before the articles that carry them.
 */
import { expect, test } from 'vitest';
import { plainText, type Section } from '../book';
import { withoutStrayEnds } from './strayEnds';

const article = (title: string, ...lines: string[]): Section => ({
  title,
  blocks: lines.map((text) => ({ type: 'p', text })),
});

const OAK =
  "ok ('elah): A tree in whose shadow the shepherds of the hills would sit at noon, and whose leaves they gave to their goats in a dry summer (Genesis 35:4). See TEREBINTH.";

test('what an article has of the one before it is left out, and what both say stays', () => {
  // Stops before " See ", so the strays match the form of the paragraph that is remembered without
  // its reference.
  const end = (from: string) => OAK.slice(OAK.indexOf(from), OAK.indexOf(' See '));
  // "Oats" has two strays in a row, which takes a second pass. "Obal" and "Obed" share 34 letters
  // and digits, more than a phrase, but fewer than 60 and behind a comma, so they stay.
  const articles = [
    article('Oak', OAK),
    article('Oar', `or (mashoT):${end('ee in whose')}`, 'Ships of Tyre had oars.'),
    article('Oath', `oth: A word that binds.${end('eaves they')} See VOW.`),
    article('Oats', `ots: A grain.${end('he shepherds')}${end('eaves they')}`),
    article('Obal', 'o-bal: A son of Joktan, who went up with Ezra from Babylon (Ezra 8:1).'),
    article('Obed', 'o-bed: A son of Boaz, who went up with Ezra from Babylon (Ezra 8:1).'),
  ];
  const own = withoutStrayEnds(articles).map(({ blocks }) =>
    blocks.map((block) => (block.type === 'p' ? plainText(block.text) : '')),
  );
  expect(own).toEqual([
    [OAK],
    ['or (mashoT):', 'Ships of Tyre had oars.'],
    ['oth: A word that binds. See VOW.'],
    ['ots: A grain.'],
    ...articles.slice(4).map(({ blocks }) => blocks.map((block) => 'text' in block && block.text)),
  ]);
});
