/**
 * Asks before something is done that can't be undone; true for the first answer. Other answers than "OK" come
 * with a question that the user may be typing into.
 */
export async function askToConfirm(title: string, text: string, answers?: string[]) {
  const host = globalThis.quillmeridianHost;
  if (!host) return confirm(text);
  const message = { title, text, buttons: answers ?? ['OK', 'Cancel'], afterTyping: !!answers };
  return (await host.invoke('show-message', message)) === 0;
}
