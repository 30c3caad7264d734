import { marks } from '@contract/marks';

/**
 * Most mice have no wheel that turns sideways: over a row that scrolls so and has no bar, the wheel
 * moves the row, until the returned function is called. At the row's end it scrolls the page again.
 */
export function scrollRowsByWheel(): () => void {
  const known = new WeakSet<Element>();
  const scope = new AbortController();
  const { signal } = scope;

  function meetRow({ target }: PointerEvent): void {
    const row = target instanceof Element && target.closest(`[${marks.sidewaysScroll}]`);
    if (!row || known.has(row)) return;
    known.add(row);
    // On the whole page a listener that may stop the wheel would slow all scrolling.
    if (getComputedStyle(row).scrollbarWidth === 'none')
      (row as HTMLElement).addEventListener('wheel', scrollRow, { signal, passive: false });
  }

  document.addEventListener('pointerover', meetRow, { signal });
  return () => scope.abort();
}

function scrollRow(event: WheelEvent): void {
  const row = event.currentTarget as HTMLElement;
  if (event.deltaX !== 0 || event.ctrlKey) return;
  const before = row.scrollLeft;
  row.scrollLeft += event.deltaY;
  if (row.scrollLeft !== before) event.preventDefault();
}
