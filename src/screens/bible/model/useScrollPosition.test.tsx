/*
 * Tests how the scroll hook reaches a verse, keeps it through new sizes and stores it. A small
 * chapter of empty rows stands in a scroller, and the tests supply the sizes and places that a
 * real layout would give. Where the moment matters, the clock and the resize observer are held
 * still, so that a test decides when time passes and when a new size is told.
 */
import { emit } from '@contract/events';
import { fireEvent, render } from '@testing-library/react';
import { useRef } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { TabVisible } from '@/kit/tabVisible';
import { bringIntoView } from './scrolling';
import { useScrollPosition } from './useScrollPosition';

/**
 * One constant object, because the hook compares targets by identity: a render with a new one
 * would scroll again.
 */
const POSITION = {
  reference: { book: 'John', chapter: 5, verse: null },
  version: 'KJV',
  target: { verse: 36, flash: false },
  requestedAt: 0,
  visit: { place: { book: 'John', chapter: 3, verse: null } },
};

/**
 * Shared by all the tests, so one that counts calls must clear it first.
 */
const store = vi.fn();

function Chapter({ verses }: { verses: number[] }) {
  const root = useRef<HTMLDivElement>(null);
  useScrollPosition(root, POSITION, true, store);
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

/** Lets the time pass, and tells the page of a new size, only when the test does. */
function holdResizes(): () => void {
  // Every observer made during the test is gathered here, whichever code made it, and a resize
  // calls them all.
  const observers = new Set<() => void>();
  vi.useFakeTimers();
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(readonly onResize: () => void) {}
      observe = () => observers.add(this.onResize);
      disconnect = () => observers.delete(this.onResize);
    },
  );
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  return () => {
    for (const onResize of observers) onResize();
  };
}

test('the verse to return to is reached though the tab was hidden before its text had come', () => {
  const { rerender, getByTestId } = render(shown(true, []));
  vi.spyOn(HTMLParagraphElement.prototype, 'getBoundingClientRect').mockReturnValue(
    new DOMRect(0, 3000, 600, 40),
  );

  // Hidden before any row exists, so the target must not count as reached. Once shown with its
  // text, the row at 3000 has to come near the top.
  rerender(shown(false, []));
  rerender(shown(true, [1, 36]));

  expect(getByTestId('scroller').scrollTop).toBeGreaterThan(2900);
});

test('a pane that opens beside the text and leads it on at once is followed', () => {
  const resize = holdResizes();
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(600);
  const width = vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(900);
  const { getByTestId } = render(shown(true, [1, 12, 36]));
  const scroller = getByTestId('scroller');
  vi.spyOn(HTMLParagraphElement.prototype, 'getBoundingClientRect').mockImplementation(function (
    this: HTMLElement,
  ) {
    // Each verse stands 100 pixels below the one before and moves with the scrolling, so verses 12
    // and 36 lie 2400 apart.
    return new DOMRect(0, Number(this.dataset.vrow) * 100 - scroller.scrollTop, 600, 40);
  });
  resize();
  vi.advanceTimersByTime(60_000);
  const atVerse36 = scroller.scrollTop;

  width.mockReturnValue(450);
  resize();
  // Led on before the 400 ms of the resize have passed. Verse 36 was the one being read, and would
  // be brought back if the hook did not notice that verse 12 now stands at the top.
  bringIntoView(scroller.firstElementChild as Element, 12);
  fireEvent.scroll(scroller);
  vi.advanceTimersByTime(1000);
  expect(scroller.scrollTop).toBe(atVerse36 - 2400);
  expect(store).toHaveBeenLastCalledWith({ book: 'John', chapter: 5, verse: 12 });
});

test('the last verse comes to the top as soon as there is room below it, however late', () => {
  const resize = holdResizes();
  let [scrolled, most] = [0, 100];
  vi.spyOn(Element.prototype, 'scrollTop', 'get').mockImplementation(() => scrolled);
  // Cuts off at the furthest point as a browser does: the wish for about 3000 ends at 100 until
  // `most` grows.
  vi.spyOn(Element.prototype, 'scrollTop', 'set').mockImplementation((wanted) => {
    scrolled = Math.min(wanted, most);
  });
  vi.spyOn(HTMLParagraphElement.prototype, 'getBoundingClientRect').mockImplementation(
    () => new DOMRect(0, 3000 - scrolled, 600, 40),
  );
  render(shown(true, [1, 36]));
  expect(scrolled).toBe(100);

  vi.advanceTimersByTime(60_000);
  most = 5000;
  // No time passes after this, so the scrolling must happen in the resize callback itself and not
  // in the delayed one.
  resize();
  expect(scrolled).toBeGreaterThan(2900);
});

test('a window that closes stores another verse only after somebody has scrolled', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { getByTestId } = render(shown(true, [1, 36]));
  // Lets the store that follows the first render run, so that nothing is pending when the save is
  // asked for.
  vi.advanceTimersByTime(1000);
  store.mockClear();
  emit('qm-save-request', { waitFor() {} });
  expect(store).not.toHaveBeenCalled();
  fireEvent.scroll(getByTestId('scroller'));
  // The clock has not moved since the scroll, so this call comes from the save request and not
  // from the timer.
  emit('qm-save-request', { waitFor() {} });
  expect(store).toHaveBeenCalledOnce();
});
