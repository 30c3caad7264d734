import { applyCommand, type EditCommand } from '@/shared/editor/richTextEditing';
import { closestElement } from '@/utils/closestElement';

/** A selection inside one block, or one box of the chart, kept while a menu has the focus. */
export interface SelectedText {
  area: HTMLElement;
  range: Range;
}

/** Null when nothing is selected, or not in one block. */
export function selectedText(): SelectedText | null {
  const selection = getSelection();
  if (!selection?.rangeCount || selection.isCollapsed) return null;
  const range = selection.getRangeAt(0).cloneRange();
  const area = editorAround(range.commonAncestorContainer);
  return area && { area, range };
}

export function editorAround(node: Node): HTMLElement | null {
  return closestElement(node)?.closest<HTMLElement>('[data-block-id], [data-sheet-text]') ?? null;
}

export function selectAgain({ area, range }: SelectedText): void {
  area.focus();
  getSelection()?.removeAllRanges();
  getSelection()?.addRange(range);
}

/** Formats what is selected, in the way that documents are written. */
export function format(command: EditCommand, value?: string): void {
  applyCommand(command, value, { asStyles: true });
}

export function resizeText(selected: SelectedText, pixels: number): void {
  setTextSize(selected.range, pixels);
  selectAgain(selected);
  selected.area.dispatchEvent(new InputEvent('input', { bubbles: true }));
}

/** Chromium's own command knows seven sizes only. */
function setTextSize(range: Range, pixels: number): void {
  const sized = textNodesIn(range).map((text) => {
    const { parentElement } = text;
    const span =
      parentElement?.localName === 'span' && parentElement.childNodes.length === 1
        ? parentElement
        : document.createElement('span');
    if (span !== parentElement) {
      text.replaceWith(span);
      span.append(text);
    }
    span.style.fontSize = `${pixels}px`;
    return span;
  });
  const [first, last] = [sized[0], sized.at(-1)];
  if (!first || !last) return;
  range.setStartBefore(first);
  range.setEndAfter(last);
}

/** Cut at the ends of the range. */
function textNodesIn(range: Range): Text[] {
  const { startContainer, startOffset, endContainer, endOffset } = range;
  if (endContainer instanceof Text && endOffset < endContainer.length)
    endContainer.splitText(endOffset);
  if (startContainer instanceof Text && startOffset > 0) {
    const rest = startContainer.splitText(startOffset);
    range.setStart(rest, 0);
    if (startContainer === endContainer) range.setEnd(rest, rest.length);
  }
  const around = range.commonAncestorContainer;
  if (around instanceof Text) return around.length > 0 ? [around] : [];
  const walker = document.createTreeWalker(around, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  for (let text = walker.nextNode() as Text | null; text; text = walker.nextNode() as Text | null)
    if (text.length > 0 && touches(range, text)) texts.push(text);
  return texts;
}

/** A text that the range only borders on is none of it. */
function touches(range: Range, text: Text): boolean {
  return range.comparePoint(text, 0) === 0 && range.comparePoint(text, text.length) === 0;
}
