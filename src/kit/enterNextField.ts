import { marks } from '@contract/marks';

const NO_TEXT = ['date', 'checkbox', 'radio', 'range', 'file', 'color']
  .map((type) => `[type="${type}"]`)
  .join();
const FIELDS = `input:not(${NO_TEXT}, [aria-hidden], [readonly], :disabled), textarea:not([aria-hidden], [readonly], :disabled)`;
const FORMS = `form, [role="dialog"], [${marks.form}]`;

/**
 * In every form and dialog Enter leads from a line to the next field, until the returned function is
 * called. Otherwise the key would save a form that is half filled in, or do nothing, and whoever types
 * on would put the next words into the same line. In the last line it does what the form does with it.
 */
export function enterNextField(): () => void {
  const scope = new AbortController();
  // At the window, after the fields that have a use of their own for the key.
  window.addEventListener('keydown', leadOn, { signal: scope.signal });
  return () => scope.abort();
}

function leadOn(event: KeyboardEvent): void {
  const { key, target, isComposing, defaultPrevented } = event;
  if (key !== 'Enter' || isComposing || defaultPrevented) return;
  if (!(target instanceof HTMLInputElement) || !target.matches(FIELDS)) return;
  if (target.hasAttribute(marks.enterSaves)) return;
  const isAfter = (field: Element) =>
    (target.compareDocumentPosition(field) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;
  const form = target.closest(FORMS);
  const fields = form?.getAttribute(marks.form) || FIELDS;
  const next = [...(form?.querySelectorAll<HTMLInputElement>(fields) ?? [])].find(isAfter);
  if (!next) return;
  event.preventDefault();
  next.focus();
  // What is typed is meant to be the number, not to stand before the usual one.
  if (next.type === 'number') next.select();
}
