import { isPhoneWidth } from './phoneWidth';

/**
 * The ref of a panel that opens beside a screen, far from its button in the order of the Tab key: who
 * has opened it by key goes on in it, and then at that button. The caret of others stays in their text,
 * unless the panel covers it, as on a phone.
 */
export function takeKeyboard(panel: HTMLElement | null): (() => void) | undefined {
  const opener = document.activeElement;
  if (!panel || !(opener instanceof HTMLElement)) return;
  if (!isPhoneWidth() && !opener.matches('button:focus-visible')) return;
  panel.focus();
  return () => {
    if (!panel.contains(document.activeElement)) return;
    // In a narrow window the panel has hidden the button, until it is gone itself.
    queueMicrotask(() => opener.focus({ preventScroll: true }));
  };
}
