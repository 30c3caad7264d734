/** Tells the user what they must know before they go on. */
export async function showAlert(title: string, text: string): Promise<void> {
  const host = globalThis.quillmeridianHost;
  if (host) await host.invoke('show-message', { title, text, buttons: ['OK'] });
  else alert(text);
}
