import type { KeyboardEvent } from 'react';

const NO_TEXT = '[type="date"], [type="checkbox"], [type="radio"], [type="range"], [type="file"]';
const FIELDS = `input:not(${NO_TEXT}, [aria-hidden], [readonly], :disabled), textarea:not([readonly])`;

/**
 * The `onKeyDown` of a form that saves by itself: Enter leads from a line to the next field. Otherwise
 * the key would do nothing there, and whoever types on would put the next words into the same line.
 */
export function enterNextField(event: KeyboardEvent<HTMLElement>, fields = FIELDS): void {
  const { key, target, currentTarget, nativeEvent } = event;
  if (key !== 'Enter' || nativeEvent.isComposing || event.defaultPrevented) return;
  if (!(target instanceof HTMLInputElement)) return;
  const isAfter = (field: Element) =>
    (target.compareDocumentPosition(field) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;
  const next = [...currentTarget.querySelectorAll<HTMLElement>(fields)].find(isAfter);
  if (!next) return;
  event.preventDefault();
  next.focus();
}
