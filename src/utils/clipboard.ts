import { logFailure } from './errorReports';

export const COPY_FAILED = 'Could not copy';

/** True only when the text is on the clipboard. The HTML goes along where the platform takes it. */
export async function copyToClipboard(text: string, html?: string): Promise<boolean> {
  if (html && (await succeeds(() => navigator.clipboard.write([richItem(text, html)]))))
    return true;
  return (await succeeds(() => navigator.clipboard.writeText(text))) || copyByCommand(text);
}

function richItem(text: string, html: string): ClipboardItem {
  return new ClipboardItem({
    'text/plain': new Blob([text], { type: 'text/plain' }),
    'text/html': new Blob([html], { type: 'text/html' }),
  });
}

async function succeeds(write: () => Promise<void>): Promise<boolean> {
  try {
    await write();
    return true;
  } catch (error) {
    logFailure('copy to the clipboard', error);
    return false;
  }
}

function copyByCommand(text: string): boolean {
  const focused = document.activeElement as HTMLElement | null;
  const field = Object.assign(document.createElement('textarea'), { value: text });
  field.style.cssText = 'position: fixed; left: -9999px';
  // A dialog takes the focus back from anything outside it.
  (focused?.closest('[role="dialog"], [role="menu"]') ?? document.body).append(field);
  // The page's own copy handlers would put the selection's text in its place.
  field.addEventListener('copy', (event) => event.stopPropagation());
  field.select();
  const isCopied = document.execCommand?.('copy') ?? false;
  field.remove();
  focused?.focus({ preventScroll: true });
  return isCopied;
}
