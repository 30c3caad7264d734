import { escapeHtml } from '@core/text/escapeHtml';
import type { ClipboardEvent, DragEvent } from 'react';
import { closestElement } from '@/utils/closestElement';
import { sanitizeRichText } from '@/utils/sanitizeHtml';
import { pastedInk, pastedMarker } from './pastedColors';
import { applyCommand, placeCaretAt } from './richTextEditing';

/** Text that is dragged from one editor into another is moved by Chromium. */
let isDraggingOwnText = false;

/** What was last copied in an editor. The clipboard's HTML has the whole page's styles in it. */
let copied = { text: '', html: '' };

/**
 * What is pasted or dropped into an editor comes in cleaned: from elsewhere as plain formatted text,
 * from an editor, as `own`, with all that `sanitize` leaves. An editor may have its own way to take
 * it in.
 */
export function cleanTransfers(
  sanitize: (html: string) => string,
  takeIn: (data: DataTransfer, own?: string) => void = insertAsText,
) {
  function insert(data: DataTransfer): void {
    const text = data.getData('text/plain');
    const isOwn = copied.text !== '' && withoutSpaces(text) === copied.text;
    takeIn(data, isOwn ? sanitize(copied.html) : undefined);
  }

  return {
    onCopy: rememberSelection,
    onCut: rememberSelection,
    onPaste(event: ClipboardEvent) {
      event.preventDefault();
      insert(event.clipboardData);
    },
    onDragStart() {
      isDraggingOwnText = true;
    },
    onDragEnd() {
      isDraggingOwnText = false;
    },
    onDrop(event: DragEvent<HTMLElement>) {
      if (isDraggingOwnText) return;
      event.preventDefault();
      event.currentTarget.focus();
      placeCaretAt(event.clientX, event.clientY);
      insert(event.dataTransfer);
    },
  };
}

function insertAsText(data: DataTransfer, own?: string): void {
  const clean =
    own ?? withPastedColors(sanitizeRichText(keepLines(data.getData('text/html')))).trim();
  const inserted = clean || escapeHtml(data.getData('text/plain')).replace(/\r?\n/g, '<br>');
  if (inserted) applyCommand('insertHTML', inserted);
}

function withPastedColors(html: string): string {
  const { content } = Object.assign(document.createElement('template'), { innerHTML: html });
  for (const element of content.querySelectorAll<HTMLElement>('[style], [color]')) {
    const { style } = element;
    const ink = pastedInk(style.color || (element.getAttribute('color') ?? ''));
    element.removeAttribute('color');
    Object.assign(style, {
      color: ink ?? '',
      backgroundColor: pastedMarker(style.backgroundColor) ?? '',
    });
    if (style.length === 0) element.removeAttribute('style');
  }
  const holder = document.createElement('div');
  holder.append(content);
  return holder.innerHTML;
}

function rememberSelection({ currentTarget: area }: ClipboardEvent<HTMLElement>): void {
  const selection = getSelection();
  if (!selection?.rangeCount) return;
  const range = selection.getRangeAt(0);
  const holder = document.createElement('div');
  holder.append(range.cloneContents());
  // A word of a bold sentence is bold.
  let element = closestElement(range.commonAncestorContainer);
  for (; element && element !== area; element = element.parentElement) {
    if (element.matches('div, p, ul, ol, li')) continue;
    const outer = element.cloneNode() as Element;
    outer.append(...holder.childNodes);
    holder.append(outer);
  }
  copied = { text: withoutSpaces(selection.toString()), html: holder.innerHTML };
}

function withoutSpaces(text: string): string {
  return text.replace(/\s+/g, '');
}

/**
 * The editor shows every line break of the source and knows no headings or tables, so another
 * program's HTML would come with breaks in its sentences and none between its rows.
 */
function keepLines(html: string): string {
  const isPreformatted = /<pre\b|white-space(-collapse)?:\s*pre/i.test(html);
  return (isPreformatted ? html : html.replace(/\s+/g, ' '))
    .replace(/<\/t[dh]>/gi, '$& ')
    .replace(/(<\/?)(?:h[1-6]|table|tr|blockquote|pre|d[td])\b/gi, '$1div')
    .replace(/\s*(<\/?(?:div|p|ul|ol|li)\b[^>]*>)\s*/gi, (spaced, tag) =>
      isPreformatted ? spaced : tag,
    );
}
