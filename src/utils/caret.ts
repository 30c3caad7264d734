/** Puts the caret into a formatted text, so many letters after its start. */
export function placeCaret(area: HTMLElement, offset: number): void {
  area.focus();
  const texts = document.createTreeWalker(area, NodeFilter.SHOW_TEXT);
  let text = texts.nextNode() as Text | null;
  let left = offset;
  while (text && left > text.length) {
    left -= text.length;
    text = texts.nextNode() as Text | null;
  }
  if (text) getSelection()?.collapse(text, left);
  else getSelection()?.collapse(area, offset > 0 ? area.childNodes.length : 0);
}

/** Where in the new text the part ends that is not in the old one. */
export function endOfChange(old: string, text: string): number {
  if (old === text) return text.length;
  let same = 0;
  const longest = Math.min(old.length, text.length);
  while (same < longest && old.at(-1 - same) === text.at(-1 - same)) same += 1;
  return text.length - same;
}
