import type { RefObject } from 'react';
import { applyCommand, type EditCommand } from '@/shared/editor/richTextEditing';
import { caretOffset, lettersIn, placeCaret } from '@/utils/caret';
import { closestElement } from '@/utils/closestElement';

const LISTS: EditCommand[] = ['insertUnorderedList', 'insertOrderedList'];

/** A selection, or the caret, inside one block or one box of the chart. */
export interface SelectedText {
  area: HTMLElement;
  range: Range;
}

/**
 * What the tools do to the text that the user was in last. A menu has the focus meanwhile, and the way to
 * the tools by Tab leads past the title and other blocks, which take the selection.
 */
export function createFormatting(
  screen: RefObject<HTMLElement | null>,
  onBlock: (id: string) => void,
) {
  let last: SelectedText | null = null;
  let isPassing = false;

  function remember(): void {
    const selection = getSelection();
    if (isPassing || !selection?.rangeCount) return;
    const range = selection.getRangeAt(0).cloneRange();
    const place = closestElement(range.commonAncestorContainer);
    const area = place?.closest<HTMLElement>('[data-block-id], [data-sheet-text]');
    if (area && screen.current?.contains(area)) {
      last = { area, range };
      if (area.dataset.blockId) onBlock(area.dataset.blockId);
    } else if (isInTitle()) last = null;
  }

  /** Until the returned function is called. */
  function followSelection(): () => void {
    const scope = new AbortController();
    const options = { signal: scope.signal, capture: true };
    const followKey = ({ key }: KeyboardEvent) => {
      // What was typed last is announced only later.
      if (key === 'Tab') remember();
      isPassing = key === 'Tab' || (isPassing && key === 'Shift');
    };
    const followPointer = () => {
      isPassing = false;
    };
    document.addEventListener('selectionchange', remember, options);
    document.addEventListener('keydown', followKey, options);
    document.addEventListener('pointerdown', followPointer, options);
    return () => scope.abort();
  }

  function selected(): SelectedText | null {
    return last?.area.checkVisibility() ? last : null;
  }

  /** In the way that documents are written. */
  function format(command: EditCommand, value?: string): void {
    const text = selected();
    if (!text) return;
    if (document.activeElement !== text.area) selectAgain(text);
    const { area } = text;
    const behind = lettersIn(area).length - caretOffset(area);
    applyCommand(command, value, { asStyles: true });
    // Chromium leaves it at the beginning of a new list.
    if (LISTS.includes(command)) placeCaret(area, lettersIn(area).length - behind);
  }

  return { followSelection, selected, format };
}

export function isInTitle(): boolean {
  const focused = document.activeElement;
  return focused instanceof HTMLElement && focused.dataset.testid === 'doc-title';
}

function selectAgain({ area, range }: SelectedText): void {
  area.focus();
  getSelection()?.removeAllRanges();
  getSelection()?.addRange(range);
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
