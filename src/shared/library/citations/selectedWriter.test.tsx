/*
 * Checks on rendered paragraphs that the end of a selection decides who is cited: the letter's
 * writer alone, or nobody by name once the words of the next paragraph are taken too.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { PageMarker } from '../PageMarker';
import { selectedWriter } from './selectedWriter';

test('a triple click on a letter in a book cites who wrote the letter, also at the end of a page', () => {
  const theme = { pageMarkerText: '', pageMarkerLine: '' };
  const { container } = render(
    <>
      <p data-citation-author="Pliny">He came to me in tears. Farewell.</p>
      <p>
        <PageMarker pageNum={385} printed theme={theme} fontSize={16} />
        <span>This letter needs no praise.</span>
      </p>
    </>,
  );
  const paragraphs = [...container.querySelectorAll('p')];
  const selected = document.createRange();
  selected.setStart(paragraphs[0] as Node, 0);
  selected.setEnd(paragraphs[1]?.lastElementChild as Node, 0);
  // The end lies before the first letter of the span, so only the page marker is taken of the
  // second paragraph.
  expect(selectedWriter(paragraphs, selected)).toBe('Pliny');
  // In an element the offset counts child nodes, not letters.
  selected.setEnd(paragraphs[1] as Node, 3);
  expect(selectedWriter(paragraphs, selected)).toBe('');
});
