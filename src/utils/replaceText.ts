/** Chromium's own insertion, which shows the caret, takes seconds for a text of many pages. */
const LONGEST_TYPED = 20_000;

export type TextBox = HTMLTextAreaElement | HTMLInputElement;

/** Replaces the selection, or the range, as typing would: it can be undone, and is announced. */
export function replaceText(box: TextBox, text: string, { start, end } = selectedRange(box)): void {
  announceChange(box);
  box.focus();
  box.setSelectionRange(start, end);
  const lines = text.replace(/\r\n?/g, '\n');
  // The command types into whatever has the focus, which a hidden tab can't take.
  const canType = document.activeElement === box && lines.length <= LONGEST_TYPED;
  if (canType && document.execCommand?.('insertText', false, lines)) return;
  box.setRangeText(lines, start, end, 'end');
  box.dispatchEvent(new Event('input', { bubbles: true }));
}

/** A box that was never clicked in may have no selection: then it is the end. */
export function selectedRange({ selectionStart, selectionEnd, value }: TextBox) {
  return { start: selectionStart ?? value.length, end: selectionEnd ?? value.length };
}

/** Chromium does so for what the user types, and not for what the program inserts. */
export function announceChange(editor: Element | null): void {
  editor?.dispatchEvent(new Event('beforeinput', { bubbles: true }));
}
