/*
 * Changes the content of editable areas through the browser's editing commands, the selection and
 * the DOM. applyCommand works on whatever holds the focus and selection, so focusAtEnd or
 * placeCaretAt comes first where the caret isn't in place yet. Both ways of changing content call
 * announceChange before they touch it.
 */
import { tryTo } from '@/utils/errorReports';
import { announceChange } from '@/utils/replaceText';

export type EditCommand =
  | 'bold'
  | 'italic'
  | 'underline'
  | 'strikeThrough'
  | 'hiliteColor'
  | 'foreColor'
  | 'fontName'
  | 'fontSize'
  | 'insertUnorderedList'
  | 'insertOrderedList'
  | 'removeFormat';

const NO_COLOR = ['', 'none', 'transparent', 'initial', 'inherit'];

interface CommandOptions {
  /** Writes styles where there are elements too: "font-weight: bold" for `<b>`. */
  asStyles?: boolean;
}

export function applyCommand(
  command: EditCommand | 'insertHTML' | 'delete',
  value?: string,
  { asStyles = false }: CommandOptions = {},
): void {
  tryTo('run an editing command', () => {
    announceChange(document.activeElement);
    // This setting stays with the document between commands, so it is written anew before each
    // one.
    document.execCommand('styleWithCSS', false, String(asStyles));
    document.execCommand(command, false, value);
  });
}

/** An emptied editor still holds a line break. */
export function hasText(html: string): boolean {
  // "<p>&nbsp;</p>" leaves "" and counts as empty, and so does a lone picture, whose tag is
  // stripped.
  return html.replace(/<[^>]*>|&nbsp;/g, '').trim() !== '';
}

export function focusAtEnd(area: HTMLElement): void {
  area.focus();
  getSelection()?.selectAllChildren(area);
  getSelection()?.collapseToEnd();
}

export function placeCaretAt(x: number, y: number): void {
  const caret = document.caretPositionFromPoint?.(x, y);
  if (caret) getSelection()?.collapse(caret.offsetNode, caret.offset);
}

export function findHighlight(clicked: Element | null, area: HTMLElement): HTMLElement | null {
  for (let element = clicked; element && element !== area; element = element.parentElement) {
    if (!(element instanceof HTMLElement)) continue;
    if (element.localName === 'mark' || !NO_COLOR.includes(element.style.backgroundColor))
      return element;
  }
  return null;
}

export function removeHighlight(highlight: HTMLElement, area: HTMLElement): void {
  announceChange(area);
  const parent = highlight.parentNode;
  highlight.replaceWith(...highlight.childNodes);
  // Joins the neighbouring text nodes that unwrapping leaves behind.
  parent?.normalize();
  // Changes made by script fire no input event of their own, so listeners would miss this one.
  area.dispatchEvent(new Event('input', { bubbles: true }));
}
