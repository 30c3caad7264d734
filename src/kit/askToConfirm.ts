/** Asks before something is done that can't be undone; true for the first answer. */
export async function askToConfirm(
  title: string,
  text: string,
  buttons = ['OK', 'Cancel'],
): Promise<boolean> {
  return (await askToChoose(title, text, buttons)) === 0;
}

/** The number of the button that was pressed. Escape presses the last one. */
export async function askToChoose(title: string, text: string, buttons: string[]): Promise<number> {
  const host = globalThis.quillmeridianHost;
  // A plain browser has two buttons for all questions.
  if (!host) return confirm(text) ? 0 : 1;
  return host.invoke('show-message', { title, text, buttons });
}
