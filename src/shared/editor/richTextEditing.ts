import { escapeHtml } from '@core/text/escapeHtml';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { sanitizeRichText } from '@/utils/sanitizeHtml';

export type EditCommand = 'bold' | 'italic' | 'underline' | 'hiliteColor' | 'foreColor';

const NO_COLOR = ['', 'none', 'transparent', 'initial', 'inherit'];

/** Chromium's own commands, because only they join its undo history. */
export function applyCommand(command: EditCommand | 'insertHTML', value?: string): void {
  ignoreErrors(() => document.execCommand(command, false, value));
}

/** An emptied editor still holds a line break. */
export function hasText(html: string): boolean {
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

/** Puts what was pasted or dropped in place of the selection, cleaned. */
export function insertTransfer(data: DataTransfer): void {
  const html = data.getData('text/html');
  const text = escapeHtml(data.getData('text/plain')).replace(/\r?\n/g, '<br>');
  const clean = html && sanitizeRichText(keepLines(html)).trim();
  if (clean || text) applyCommand('insertHTML', clean || text);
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

export function findHighlight(clicked: Element | null, area: HTMLElement): HTMLElement | null {
  for (let element = clicked; element && element !== area; element = element.parentElement) {
    if (!(element instanceof HTMLElement)) continue;
    if (element.localName === 'mark' || !NO_COLOR.includes(element.style.backgroundColor))
      return element;
  }
  return null;
}

export function removeHighlight(highlight: HTMLElement): void {
  const parent = highlight.parentNode;
  highlight.replaceWith(...highlight.childNodes);
  parent?.normalize();
}
