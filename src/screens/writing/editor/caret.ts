/** Where the caret stands in a block's editor, and how it gets from one to the next. */

import { placeCaretAt } from '@/shared/editor/richTextEditing';
import { lettersIn } from '@/utils/caret';
import { closestElement } from '@/utils/closestElement';

export function caretIn(area: HTMLElement): Range | null {
  const selection = getSelection();
  const range = selection?.rangeCount ? selection.getRangeAt(0) : null;
  return range && area.contains(range.startContainer) ? range : null;
}

/** The item of a list or the cell of a table: its keys are Chromium's matter. */
export function itemAround(area: HTMLElement, { startContainer }: Range): Element | null {
  const item = closestElement(startContainer)?.closest('li, td, th') ?? null;
  return area.contains(item) ? item : null;
}

export function isAtStart(area: HTMLElement, caret: Range): boolean {
  const before = caret.cloneRange();
  before.setStart(area, 0);
  return caret.collapsed && isEmpty(before);
}

export function isAtEnd(area: HTMLElement, caret: Range): boolean {
  const after = caret.cloneRange();
  after.setEnd(area, area.childNodes.length);
  return caret.collapsed && isEmpty(after);
}

/** Plain spaces at an end of the text are not shown, and the caret can't pass them. */
function isEmpty(range: Range): boolean {
  return !/[^ \n]/.test(range.toString()) && !range.cloneContents().querySelector('img, li');
}

/** Takes what follows the caret out of the editor, and gives it as HTML. */
export function cutAfterCaret(area: HTMLElement, caret: Range): string {
  caret.deleteContents();
  const rest = caret.cloneRange();
  rest.setEnd(area, area.childNodes.length);
  const holder = document.createElement('div');
  holder.append(rest.extractContents());
  const first = document.createTreeWalker(holder).firstChild();
  if (first instanceof Text) first.data = first.data.trimStart();
  return holder.textContent.trim() || holder.querySelector('img') ? holder.innerHTML : '';
}

export function lettersOf(html: string): string {
  const reader = document.createElement('template');
  reader.innerHTML = html;
  return lettersIn(reader.content);
}

/** Chromium's caret can't leave an editor, so the arrow keys take it on from the first and last line. */
export function moveToNextEditor(areas: HTMLElement[], area: HTMLElement, key: string): boolean {
  const caret = caretIn(area);
  if (!caret?.collapsed) return false;
  const isBack = key === 'ArrowUp' || key === 'ArrowLeft';
  const line = key === 'ArrowUp' || key === 'ArrowDown' ? caret.getClientRects()[0] : undefined;
  const isAtEdge = isBack ? isAtStart(area, caret) : isAtEnd(area, caret);
  if (!isAtEdge && !(line && isOnEdgeLine(area, line, isBack))) return false;

  const next = areas[areas.indexOf(area) + (isBack ? -1 : 1)];
  if (!next) return false;
  next.focus();
  next.scrollIntoView({ block: 'nearest' });
  const { top, bottom } = next.getBoundingClientRect();
  const middle = (line?.height ?? 0) / 2;
  if (line) placeCaretAt(line.left, isBack ? bottom - middle : top + middle);
  else getSelection()?.collapse(next, isBack ? next.childNodes.length : 0);
  return true;
}

function isOnEdgeLine(area: HTMLElement, line: DOMRect, isBack: boolean): boolean {
  const { top, bottom } = area.getBoundingClientRect();
  return (isBack ? line.top - top : bottom - line.bottom) < line.height;
}
