import type { ViewerRect } from '@contract/webViewer';
import { report } from './reports';

const WITHOUT_TEXT = [
  'button',
  'checkbox',
  'color',
  'file',
  'image',
  'radio',
  'range',
  'reset',
  'submit',
];

/** The element with the focus, inside shadow trees too. */
export function focusedElement(): Element | null {
  let element = document.activeElement;
  while (element?.shadowRoot?.activeElement) element = element.shadowRoot.activeElement;
  return element;
}

export function isTextField(element: Element | null): boolean {
  if (element instanceof HTMLInputElement) return !WITHOUT_TEXT.includes(element.type);
  if (element instanceof HTMLTextAreaElement) return true;
  return element instanceof HTMLElement && element.isContentEditable;
}

/** Tells the host where the user is typing: input methods open there. */
export function watchCaret(): void {
  let last = '';
  let isWaiting = false;

  const update = () => {
    isWaiting = false;
    const rect = caretRect();
    const text = JSON.stringify(rect);
    if (text !== last) report({ type: 'caret', rect });
    last = text;
  };
  const schedule = () => {
    if (!isWaiting) requestAnimationFrame(update);
    isWaiting = true;
  };
  for (const type of ['focusin', 'focusout', 'input', 'blur']) {
    window.addEventListener(type, schedule, true);
  }
  document.addEventListener('selectionchange', schedule);
}

function caretRect(): ViewerRect | null {
  const element = focusedElement();
  if (!element || !isTextField(element) || !document.hasFocus()) return null;
  const selection = getSelection();
  const isPlainField = 'value' in element;
  const [caret] = selection?.rangeCount ? selection.getRangeAt(0).getClientRects() : [];
  const { x, y, width, height } = isPlainField || !caret ? element.getBoundingClientRect() : caret;
  return { x, y, width, height };
}

export function selectedText(): string {
  const element = focusedElement();
  if (element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement) {
    const { value, selectionStart, selectionEnd } = element;
    if (element.type === 'password') return '';
    if (selectionStart !== selectionEnd) return value.slice(selectionStart ?? 0, selectionEnd ?? 0);
  }
  return String(getSelection() ?? '');
}

/** Offers the text to the page's own code first; false when that did not take it. */
export function paste(text: string, html?: string): boolean {
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', text);
  if (html) clipboardData.setData('text/html', html);
  const options = { clipboardData, bubbles: true, cancelable: true, composed: true };
  return !(focusedElement() ?? document).dispatchEvent(new ClipboardEvent('paste', options));
}
