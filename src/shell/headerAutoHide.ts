import { marks } from '@contract/marks';
import { addStyleOnce } from '@/utils/styleOnce';
import rules from './headerAutoHide.css?inline';
import { onPageScroll } from './pageScroll';

const ALWAYS_SHOWN_ABOVE = 24;
const MIN_SCROLL = 6;
/** Such as one at 200 %: there fixed headers would leave a few lines of the text. */
const LOW = 500;

const HIDDEN = 'data-qm-hdr-hidden';
const MOVABLE = 'data-qm-hdr-movable';
const OUTSIDE = 'data-qm-hdr-outside';

const lastOffsets = new WeakMap<Element, number>();

/** What scrolling to an offset does to the headers; null leaves them as they are. */
export function headerDecision(
  top: number,
  previous: number | undefined,
  isUser = true,
): 'hide' | 'show' | null {
  if (top <= ALWAYS_SHOWN_ABOVE) return 'show';
  if (previous === undefined || !isUser) return null;
  if (top > previous + MIN_SCROLL) return 'hide';
  if (top < previous - MIN_SCROLL) return 'show';
  return null;
}

/** Hides a tab's headers while the user scrolls down any part of the tab. */
export function headerAutoHide(target: Element, top: number, isUser: boolean): void {
  const tab = target.closest(`[${marks.tabContainer}]`);
  if (!tab) return;

  const decision = headerDecision(top, lastOffsets.get(target), isUser);
  lastOffsets.set(target, top);

  if (decision === 'hide' && !tab.hasAttribute(HIDDEN)) hideHeaders(tab, target);
  if (decision === 'show' && !hasGrownAtEnd(target, top)) showHeaders(tab);
}

/** The place of a header that has gone is given to what scrolls, and its end moves up with it. */
function hasGrownAtEnd({ scrollHeight, clientHeight }: Element, top: number): boolean {
  return top > ALWAYS_SHOWN_ABOVE && top + clientHeight > scrollHeight - 1;
}

export function installHeaderAutoHide(): void {
  addStyleOnce('qm-header-autohide', rules);
  onPageScroll(headerAutoHide);
  document.addEventListener('focusin', showFocusedHeader);
}

/** A hidden header stays so only while the user reads on. */
export function showHeaders(tab: Element): void {
  if (tab.hasAttribute(HIDDEN)) tab.removeAttribute(HIDDEN);
}

function showFocusedHeader({ target }: FocusEvent): void {
  const header = target instanceof Element ? target.closest(`[${marks.moduleHeader}]`) : null;
  header?.closest(`[${HIDDEN}]`)?.removeAttribute(HIDDEN);
}

/** Only the headers of now: the next page of the screen may have nothing to scroll, and shows its own. */
function hideHeaders(tab: Element, scrolling: Element): void {
  const headers = [...tab.querySelectorAll<HTMLElement>(`[${marks.moduleHeader}]`)];
  const isShown = (header: HTMLElement) => header.offsetHeight > 0;
  const movable = headers.filter(
    (header) =>
      isShown(header) && (innerHeight <= LOW || !header.closest(`[${marks.headerFixed}]`)),
  );
  // Such as those of the list from which a book was opened.
  for (const header of headers) if (!isShown(header)) header.removeAttribute(MOVABLE);
  for (const header of movable) {
    header.setAttribute(MOVABLE, '');
    const outside = !scrolling.contains(header);
    header.toggleAttribute(OUTSIDE, outside);
    if (outside) header.style.setProperty('--qm-hdr-h', `${header.offsetHeight}px`);
  }
  if (movable.length > 0 || headers.length === 0) tab.setAttribute(HIDDEN, '1');
}
