import { marks } from '@contract/marks';

export const SEARCH_FIELD = 'search input, input[type="search"]';
const CONTROL = ':is(a[href], button, [role="button"]):not(:disabled)';
const SCREEN = `[role="dialog"], [${marks.tabContainer}]`;
/** The first search in the library takes its time. */
const LONGEST_WAIT_MS = 60_000;
const LOOK_AGAIN_MS = 50;

/**
 * Until the returned function is called, the arrow down leads from the search field of every screen to
 * the first match, past all controls between them. So does Enter, where it has no search to start.
 */
export function leadToMatches(): () => void {
  const scope = new AbortController();
  // At the window, after the fields that have a use of their own for the keys.
  window.addEventListener('keydown', leadOn, { signal: scope.signal });
  return () => scope.abort();
}

function leadOn(event: KeyboardEvent): void {
  const { key, target: field, isComposing, defaultPrevented } = event;
  if (isComposing || defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
  if (!(field instanceof HTMLInputElement) || !field.matches(SEARCH_FIELD)) return;
  if (key !== 'ArrowDown' && (key !== 'Enter' || field.form)) return;
  event.preventDefault();
  const typed = field.value;
  const end = performance.now() + LONGEST_WAIT_MS;
  const look = () => {
    if (document.activeElement !== field || field.value !== typed) return;
    const match = firstMatch(field);
    if (match) match.focus();
    else if (performance.now() < end) setTimeout(look, LOOK_AGAIN_MS);
  };
  // The list on view may be a letter behind.
  requestAnimationFrame(() => requestAnimationFrame(look));
}

function firstMatch(field: HTMLElement): HTMLElement | undefined {
  // The matches of an earlier text are about to go.
  if (field.closest('[data-busy]')) return undefined;
  const lists = [...(field.closest(SCREEN)?.querySelectorAll(`[${marks.matches}]`) ?? [])];
  // What else was found, as in the library, may be there before the first match.
  if (lists.some((list) => list.querySelector('[data-busy]'))) return undefined;
  return lists
    .flatMap((list) => [...list.querySelectorAll<HTMLElement>(CONTROL)].find(isMatch) ?? [])
    .find((control) => control.checkVisibility());
}

/** What stands in the head of a list leads back, or shows more of it. */
const isMatch = (control: HTMLElement) => !control.closest('header');
