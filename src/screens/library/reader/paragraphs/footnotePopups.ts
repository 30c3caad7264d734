/** CSS shows a footnote's pop-up; this holds it open and keeps it within sight. */

const EDGE = 8;

/** The marker at an event, unless the event happened inside its pop-up. */
export function markerAt({ target }: { target: EventTarget | null }): HTMLElement | null {
  if (!(target instanceof Element) || target.closest('.fn-popup')) return null;
  return target.closest('.fn-marker');
}

export function toggleFootnote(marker: HTMLElement): void {
  if (marker.classList.toggle('fn-open')) placePopup(marker);
}

/** Above the marker where there is room, and inside the edges of the reading area. */
export function placePopup(marker: HTMLElement): void {
  const popup = marker.querySelector<HTMLElement>('.fn-popup');
  if (!popup) return;
  const view = visibleBoxAround(marker);
  const { top, bottom } = marker.getBoundingClientRect();
  const [above, below] = [top - view.top - 2 * EDGE, view.bottom - bottom - 2 * EDGE];

  popup.removeAttribute('style');
  popup.style.maxWidth = `${Math.min(340, view.right - view.left - 2 * EDGE)}px`;
  const isBelow = popup.scrollHeight > above && below > above;
  popup.classList.toggle('fn-below', isBelow);
  popup.style.maxHeight = `${isBelow ? below : above}px`;

  const { left, right } = popup.getBoundingClientRect();
  const shift = Math.max(Math.min(0, view.right - EDGE - right), view.left + EDGE - left);
  popup.style.marginLeft = `${shift}px`;
}

function visibleBoxAround(element: Element) {
  let scroller = element.parentElement;
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowY)) {
    scroller = scroller.parentElement;
  }
  if (!scroller) return { left: 0, top: 0, right: innerWidth, bottom: innerHeight };
  const { left, top, bottom } = scroller.getBoundingClientRect();
  return { left, top, right: left + scroller.clientWidth, bottom: Math.min(bottom, innerHeight) };
}
