import { render } from '@testing-library/react';
import { useRef } from 'react';
import { expect, test, vi } from 'vitest';
import { TabVisible } from '@/kit/tabVisible';
import { useScrollPosition } from './useScrollPosition';

const POSITION = {
  reference: { book: 'John', chapter: 5, verse: null },
  version: 'KJV',
  target: { verse: 36, flash: false },
  requestedAt: 0,
  visit: { place: { book: 'John', chapter: 3, verse: null } },
};

function Chapter({ verses }: { verses: number[] }) {
  const root = useRef<HTMLDivElement>(null);
  useScrollPosition(root, POSITION, true);
  return (
    <div data-testid="scroller" style={{ overflowY: 'auto' }}>
      <div ref={root}>
        {verses.map((verse) => (
          <p key={verse} data-vrow={verse} />
        ))}
      </div>
    </div>
  );
}

const shown = (isVisible: boolean, verses: number[]) => (
  <TabVisible value={isVisible}>
    <Chapter verses={verses} />
  </TabVisible>
);

test('the verse to return to is reached though the tab was hidden before its text had come', () => {
  const { rerender, getByTestId } = render(shown(true, []));
  vi.spyOn(HTMLParagraphElement.prototype, 'getBoundingClientRect').mockReturnValue(
    new DOMRect(0, 3000, 600, 40),
  );

  rerender(shown(false, []));
  rerender(shown(true, [1, 36]));

  expect(getByTestId('scroller').scrollTop).toBeGreaterThan(2900);
});
