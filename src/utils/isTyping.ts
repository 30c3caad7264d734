export const EDITORS = 'input, textarea, [contenteditable]:not([contenteditable="false"])';

/** Whether a key, or what is copied and pasted, belongs to a text that the user is writing. */
export function isTyping({ target }: Pick<Event, 'target'>): boolean {
  return target instanceof Element && target.closest(EDITORS) !== null;
}
