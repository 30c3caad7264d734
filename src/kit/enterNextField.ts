import type { KeyboardEvent } from 'react';

const NO_TEXT = '[type="date"], [type="checkbox"], [type="radio"], [type="range"], [type="file"]';
const FIELDS = `input:not(${NO_TEXT}, [aria-hidden], [readonly], :disabled), textarea:not([readonly])`;

/**
 * For what holds fields that no button saves. Enter leads from a line to the field after it: to who
 * writes on it would seem to do so, and the next words would be glued to the line.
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
