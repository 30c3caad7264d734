import { marks } from '@contract/marks';

const CHOICE = '[aria-pressed], [aria-selected], [aria-checked], [aria-current]';
/** How far the ends of a row fade, as page.css has it. */
const FADE_PX = 32;

/**
 * What is chosen at the end of a row that scrolls sideways, or reached there with the keys, comes wholly
 * into sight, until the returned function is called. The page itself stays.
 */
export function showChosenInRow(): () => void {
  const scope = new AbortController();
  for (const [event, shown] of Object.entries({ click: CHOICE, focusin: ':focus-visible' }))
    document.addEventListener(
      event,
      ({ target }) => target instanceof Element && glideIntoRow(target.closest(shown)),
      { signal: scope.signal },
    );
  return () => scope.abort();
}

function glideIntoRow(choice: Element | null): void {
  const row = choice?.closest(`[${marks.sidewaysScroll}]`);
  if (!choice || !row) return;
  const [view, box] = [row.getBoundingClientRect(), choice.getBoundingClientRect()];
  const hiddenLeft = Math.max(0, view.left + FADE_PX - box.left);
  const hiddenRight = Math.max(0, box.right + FADE_PX - view.right);
  // At once, the second press of a double click would hit what stands beside it.
  if (hiddenLeft || hiddenRight)
    row.scrollBy({ left: hiddenLeft ? -hiddenLeft : hiddenRight, behavior: 'smooth' });
}
