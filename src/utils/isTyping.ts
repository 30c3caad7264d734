/** Nothing is typed into the others. */
export const INPUTS = 'input:not([type=checkbox], [type=radio], [type=range], [type=button])';
export const EDITORS = `${INPUTS}, textarea, [contenteditable]:not([contenteditable="false"])`;

/** Whether a key, or what is copied and pasted, belongs to a text that the user is writing. */
export function isTyping({ target }: Pick<Event, 'target'>): boolean {
  return target instanceof Element && target.closest(EDITORS) !== null;
}
