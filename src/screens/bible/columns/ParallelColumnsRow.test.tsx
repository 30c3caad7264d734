/*
 * Renders one row of columns and reads its cells back, once for what a column without the verse
 * says and once for the words marked as differing. All cases use verse 4 of one chapter, with
 * columns built by hand instead of loaded.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ParallelColumnsRow } from './ParallelColumnsRow';
import type { ColumnVerse } from './readColumn';
import type { Column } from './useColumnChapters';

type Status = Column['chapter']['status'];

/**
 * A null text leaves the verse out of the map, which is not the same as a verse with empty text.
 */
const column = (id: string, text: string | null, status: Status = 'ready'): Column => {
  const verses = new Map<number, ColumnVerse>(text === null ? [] : [[4, { num: 4, text }]]);
  return { id, chapter: { status, verses } };
};

function cells(columns: Column[]) {
  const { container } = render(
    <ParallelColumnsRow
      num={4}
      book="John"
      chapter={5}
      columns={columns}
      isSelected={false}
      showsDifferences
      onCompare={() => {}}
    />,
  );
  return [...container.querySelectorAll('[data-translation]')];
}

test.each([
  ['ready', '4Not in WH — compare'],
  ['loading', '4loading…'],
  ['not-available', '4could not be loaded'],
] as const)('a column that is %s says of a verse without text: %s', (status, expected) => {
  // The second cell is the one checked; its text starts with the verse number, 4.
  const [, edition] = cells([column('KJV', 'For an angel'), column('WH', null, status)]);
  expect(edition?.textContent).toBe(expected);
});

test('versions are compared with versions: the first with all others, each of those with it', () => {
  const texts = [
    column('KJV', 'an angel went down'),
    column('ASV', 'an angel of God went'),
    column('WH', null),
    column('BSB', 'went down, it says'),
  ];
  const differing = cells(texts).map((cell) =>
    [...cell.querySelectorAll('[class*=differing]')].map((it) => it.textContent).join(' '),
  );
  // "down" is marked in KJV because ASV lacks it, though BSB has it. In BSB "down," counts as the
  // same word in spite of its comma.
  expect(differing).toEqual(['an angel down', 'of God', '', 'it says']);
});
