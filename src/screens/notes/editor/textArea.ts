/** Chromium's own insertion takes seconds for a text of many pages. */
const LONGEST_UNDOABLE = 20_000;

/** Replaces the selection, or the range, as typing would: it can be undone, and is announced. */
export function replaceText(
  area: HTMLTextAreaElement,
  text: string,
  { start, end } = { start: area.selectionStart, end: area.selectionEnd },
): void {
  area.focus();
  area.setSelectionRange(start, end);
  const lines = text.replace(/\r\n?/g, '\n');
  // The command types into whatever has the focus, which a hidden tab can't take.
  const canType = document.activeElement === area && lines.length <= LONGEST_UNDOABLE;
  if (canType && document.execCommand?.('insertText', false, lines)) return;
  area.setRangeText(lines, start, end, 'end');
  area.dispatchEvent(new Event('input', { bubbles: true }));
}

export function colorSelection(area: HTMLTextAreaElement, color: string): void {
  const selected = area.value.slice(area.selectionStart, area.selectionEnd);
  if (selected) replaceText(area, `<span style="color: ${color}">${selected}</span>`);
}
