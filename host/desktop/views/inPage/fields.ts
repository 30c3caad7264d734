import type { ViewerRect } from '@contract/webViewer';

/** Tells the page's own code, as the browser does when the user has changed a field. */
export function announceChange(field: HTMLElement): void {
  field.dispatchEvent(new Event('input', { bubbles: true, composed: true }));
  field.dispatchEvent(new Event('change', { bubbles: true }));
}

export function placeOf(field: HTMLElement): ViewerRect {
  const { x, y, width, height } = field.getBoundingClientRect();
  return { x, y, width, height };
}
