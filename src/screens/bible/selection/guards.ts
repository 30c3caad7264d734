declare global {
  /** Epoch milliseconds until which a click is only the end of a long press on a word. */
  var __qmWordLongUntil: number | undefined;
  /** The same for a change into or out of drawing with ink. */
  var __qmInkGuardUntil: number | undefined;
}

export function isInking(): boolean {
  const isOn = document.documentElement.classList.contains('qm-ink-on');
  return isOn || Date.now() < (globalThis.__qmInkGuardUntil ?? 0);
}

/** Whether a click only ends something else: a stroke of ink, a long press, a selection. */
export function isClickSuppressed(): boolean {
  return isInking() || Date.now() < (globalThis.__qmWordLongUntil ?? 0) || selectedText() !== '';
}

export function selectedText(): string {
  return getSelection()?.toString().trim() ?? '';
}
