import type { ViewerPicker } from '@contract/webViewer';
import { announceChange, placeOf } from './fields';
import { report } from './reports';
import { onSiteCall } from './siteCalls';

const KINDS = ['date', 'datetime-local', 'month', 'week', 'time', 'color'];
/** The button at the end of a date field, with the space around it. */
const BUTTON_WIDTH = 30;

/** The field whose calendar, clock or colours the workbench shows. */
let open: HTMLInputElement | undefined;

export function watchPickers(): void {
  window.addEventListener(
    'click',
    (event) => {
      const field = fieldOf(event);
      if (field && isOnButton(field, event)) show(field, event);
    },
    true,
  );
  window.addEventListener(
    'keydown',
    (event) => {
      const field = fieldOf(event);
      const opens = event.key === 'F4' || (event.altKey && event.key === 'ArrowDown');
      if (field && opens) show(field, event);
    },
    true,
  );
  onSiteCall('view-picker', (event) => {
    const field = fieldOf(event);
    if (field) show(field, event);
  });
}

function fieldOf(event: Event): HTMLInputElement | undefined {
  const [target] = event.composedPath();
  const isField = target instanceof HTMLInputElement && KINDS.includes(target.type);
  return isField && !target.disabled && !target.readOnly ? target : undefined;
}

function isOnButton(field: HTMLInputElement, { clientX }: MouseEvent): boolean {
  if (field.type === 'color') return true;
  const { left, right } = field.getBoundingClientRect();
  const isLeftToRight = getComputedStyle(field).direction === 'ltr';
  return isLeftToRight ? clientX > right - BUTTON_WIDTH : clientX < left + BUTTON_WIDTH;
}

function show(field: HTMLInputElement, event: Event): void {
  event.preventDefault();
  open = field;
  const { type, value, min, max, step } = field;
  const picker: ViewerPicker = { rect: placeOf(field), type, value, min, max, step };
  report({ type: 'picker', picker });
}

export function pick(value: string): void {
  if (!open?.isConnected || value === open.value) return;
  open.value = value;
  announceChange(open);
}
