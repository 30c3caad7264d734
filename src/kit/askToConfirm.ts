/** Asks before something is done that can't be undone; true for the first answer. */
export async function askToConfirm(
  title: string,
  text: string,
  buttons = ['OK', 'Cancel'],
): Promise<boolean> {
  const host = globalThis.quillmeridianHost;
  if (!host) return confirm(text);
  return (await host.invoke('show-message', { title, text, buttons })) === 0;
}
