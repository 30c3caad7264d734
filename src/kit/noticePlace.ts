/**
 * Gives all notices one shared container and raises it when it would cover controls that stay put.
 * The container is probed point by point for what lies beneath it, and after each lift it is
 * probed again, because the new place may cover something else.
 */
const PLACE_ID = 'qm-notices';
const CONTROLS = 'button, a, input, textarea, select, [contenteditable="true"]';
/** No control is smaller. */
const STEP = 20;
const GAP = 12;

/** Where all notices stand, above each other. */
export function noticePlace(className: string): HTMLElement {
  // The class name counts only for the call that creates the container.
  const found = document.getElementById(PLACE_ID);
  if (found) return found;
  const place = Object.assign(document.createElement('div'), { id: PLACE_ID, className });
  document.body.append(place);
  return place;
}

/** Lifts the notices off the bars at the foot of a screen. What can be scrolled away may be covered. */
export function liftOffControls(place: HTMLElement): void {
  place.style.bottom = '';
  for (let control = coveredControl(place); control; control = coveredControl(place)) {
    const { top } = control.getBoundingClientRect();
    // A control in the upper half ends the lifting, and the last height is kept. In a window 800
    // high, a control at 740 gives a bottom of 800 - 740 + 12 = 72px.
    if (top < innerHeight / 2) return;
    place.style.bottom = `${innerHeight - top + GAP}px`;
  }
}

function coveredControl(place: HTMLElement): Element | undefined {
  const { left, right, top, bottom } = place.getBoundingClientRect();
  for (let y = top; y < bottom; y += STEP) {
    for (let x = left; x < right; x += STEP) {
      // The notices themselves are passed over, and only the topmost element beneath them counts.
      const below = document.elementsFromPoint(x, y).find((element) => !place.contains(element));
      const control = below?.closest(CONTROLS);
      if (control && !canScrollAway(control)) return control;
    }
  }
}

function canScrollAway(control: Element): boolean {
  for (let box: Element | null = control; box && box !== document.body; box = box.parentElement) {
    const { position, overflowY } = getComputedStyle(box);
    // Tested before scrolling, as a pinned bar inside a scrolling box does not move away with it.
    if (position === 'sticky' || position === 'fixed') return false;
    if (/auto|scroll/.test(overflowY) && box.scrollHeight > box.clientHeight) return true;
  }
  return false;
}
