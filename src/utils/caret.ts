/** The caret of fields and formatted texts, as a place in the text's letters. */
import { INPUTS } from './isTyping';
import { selectedRange, type TextBox } from './replaceText';

/** Each counts as a letter, or the caret could not stand on an empty line. */
const BREAKS = 'br, img, p, div, li, td, th, h1, h2, h3, h4, h5, h6, blockquote, pre';

export function isTextBox(editor: Node): editor is TextBox {
  if (editor instanceof HTMLInputElement) return editor.matches(INPUTS);
  return editor instanceof HTMLTextAreaElement;
}

/** The letters among which the caret has its place. */
export function lettersIn(editor: Node): string {
  return isTextBox(editor) ? editor.value : nodesIn(editor).map(lettersOf).join('');
}

/** The end of the text, where the caret does not stand in it. */
export function caretOffset(editor: Element): number {
  if (isTextBox(editor)) return selectedRange(editor).end;
  const before = document.createRange();
  before.selectNodeContents(editor);
  const selection = getSelection();
  const selected = selection?.rangeCount ? selection.getRangeAt(0) : null;
  if (selected && editor.contains(selected.endContainer))
    before.setEnd(selected.endContainer, selected.endOffset);
  const breaks = [...editor.querySelectorAll(BREAKS)];
  const passed = breaks.filter((element) => before.comparePoint(element, 0) === 0);
  return before.toString().length + passed.length;
}

export function placeCaret(editor: HTMLElement, offset: number): void {
  editor.focus();
  // Fields for numbers and addresses don't let it be placed.
  if (isTextBox(editor)) {
    if (editor.selectionEnd !== null) editor.setSelectionRange(offset, offset);
    return;
  }
  const place = document.createRange();
  place.selectNodeContents(editor);
  place.collapse();
  let left = offset;
  for (const node of nodesIn(editor)) {
    const { length } = lettersOf(node);
    if (node instanceof Text && left <= length) {
      place.setStart(node, left);
      break;
    }
    if (left === 0 && node instanceof Element && node.matches('br, img')) {
      place.setStartBefore(node);
      break;
    }
    left = Math.max(0, left - length);
  }
  getSelection()?.collapse(place.startContainer, place.startOffset);
}

/** Where the caret stays when its text changes around it, as others write there. */
export function caretAfterChange(old: string, text: string, offset: number): number {
  // What is typed into a text that has only now come goes to its end.
  if (!old) return text.length;
  if (text.startsWith(old.slice(0, offset))) return offset;
  const rest = old.slice(offset);
  const [line = ''] = old.slice(0, offset).split('\n').slice(-1);
  const isAtSameEnd = text.endsWith(rest);
  if (isAtSameEnd && (rest.trim() || text.endsWith(line + rest))) return text.length - rest.length;
  const found = line ? text.indexOf(line) : -1;
  if (found >= 0) return found + line.length;
  return isAtSameEnd ? text.length - rest.length : endOfChange(old, text);
}

/** Where in the new text the part ends that is not in the old one. */
export function endOfChange(old: string, text: string): number {
  if (old === text) return text.length;
  let same = 0;
  const longest = Math.min(old.length, text.length);
  while (same < longest && old.at(-1 - same) === text.at(-1 - same)) same += 1;
  return text.length - same;
}

function nodesIn(editor: Node): Node[] {
  const walker = document.createTreeWalker(editor, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
  const nodes: Node[] = [];
  while (walker.nextNode()) nodes.push(walker.currentNode);
  return nodes;
}

function lettersOf(node: Node): string {
  if (node instanceof Text) return node.data;
  return node instanceof Element && node.matches(BREAKS) ? '\n' : '';
}
