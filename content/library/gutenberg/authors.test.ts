import { expect, test } from 'vitest';
import type { Section } from '../book';
import { withAuthors } from './authors';
import type { GutenbergRow } from './rows/row';

const ROW = { file: 0, slug: 'oil', title: 'Oil', author: 'Ann Lee', editors: 'Al Ames' };

function authorsOf(sections: [title: string, ...lines: string[]][], row = {}) {
  const given = sections.map(([title, ...lines]): Section => {
    return { title, blocks: lines.map((text) => ({ type: 'p', text })) };
  });
  const found = withAuthors(given, { ...ROW, ...row } as GutenbergRow);
  return found.map(({ title, author }) => [title, author]);
}

test('a piece is by whom its byline names', () => {
  const sections: Parameters<typeof authorsOf>[0] = [
    ['Front Matter', 'By Ann Lee'],
    ['Wicks', 'By Rev. A. J. GORDON, D. D.', 'Trim them.'],
    ['Lamps, by Rev. S. L. Tyrrell', 'Fill them.'],
    ['Reaping', 'By the Wayside'],
    ['Flames', 'By Ann Lee'],
    ['The Editor’s Preface', 'For all.'],
    ['Translator’s Note', 'For some.'],
  ];
  expect(authorsOf(sections)).toEqual([
    ['Front Matter', undefined],
    ['Wicks', 'A. J. Gordon'],
    ['Lamps', 'S. L. Tyrrell'],
    ['Reaping', undefined],
    ['Flames', undefined],
    ['The Editor’s Preface', 'Al Ames'],
    ['Translator’s Note', ''],
  ]);
});

test('a great sermon has the full name of its preacher, and a title of its own', () => {
  const note = 'John Henry Newman was born in London in 1801.';
  const row = { slug: 'worlds-great-sermons-vol-4' };
  expect(authorsOf([['Newman: Oil: A Sermon', 'Biographical Note', note]], row)).toEqual([
    ['Oil: A Sermon', 'John Henry Newman'],
  ]);
});
