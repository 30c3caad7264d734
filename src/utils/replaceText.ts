/** Chromium's own insertion takes seconds for a text of many pages. */
const LONGEST_UNDOABLE = 20_000;

export type TextBox = HTMLTextAreaElement | HTMLInputElement;

/** Replaces the selection, or the range, as typing would: it can be undone, and is announced. */
export function replaceText(box: TextBox, text: string, { start, end } = selectedRange(box)): void {
  box.focus();
  box.setSelectionRange(start, end);
  const lines = text.replace(/\r\n?/g, '\n');
  // The command types into whatever has the focus, which a hidden tab can't take.
  const canType = document.activeElement === box && lines.length <= LONGEST_UNDOABLE;
  if (canType && document.execCommand?.('insertText', false, lines)) return;
  box.setRangeText(lines, start, end, 'end');
  box.dispatchEvent(new Event('input', { bubbles: true }));
}

/** A box that was never clicked in may have no selection: then it is the end. */
export function selectedRange({ selectionStart, selectionEnd, value }: TextBox) {
  return { start: selectionStart ?? value.length, end: selectionEnd ?? value.length };
}
