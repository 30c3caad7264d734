/** Asks before something is done that can't be undone; true for "OK". */
export async function askToConfirm(title: string, text: string): Promise<boolean> {
  const host = globalThis.quillmeridianHost;
  if (!host) return confirm(text);
  return (await host.invoke('show-message', { title, text, buttons: ['OK', 'Cancel'] })) === 0;
}
